// The device bridge of a desktop build: there is nobody to report to.
#include "platform/run/device.hpp"

#include "platform/run/engine.hpp"

namespace {
bool consent = false;
}

bool IsPhoneOrTablet() { return Platform() == "ios" || Platform() == "android"; }
bool DeviceLetsStart() { return true; }
bool ConsentGiven() { return consent || !IsPhoneOrTablet(); }
void SetConsent(bool given) { consent = given; }
std::string PersonalDataText() { return "Personal Data Info"; }
void DeletePersonalData() {}
void ShowDevicePage(DevicePage) {}
