// The player's consent, asked on phones and tablets before the first picture. Only the button goes on; the back key
// doesn't.
#include <algorithm>

#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/events.hpp"

namespace {
constexpr double WIDTH = 890, BORDER = 150, LEAST = 540, MOST = 768;

class ConsentDialog : public SystemDialog {
 public:
  void Open(const std::string&) override {
    Set("spr_dialog_gdpr_back", {.alp = 1});
    SetFrame(WIDTH, std::clamp(DrawSize("txt_dialog_gdpr").h + BORDER, LEAST, MOST));
  }

  void ButtonMouseDown(const std::string& button, const Value&) override {
    if (button == "privacypolicy") return ShowPage(DevicePage::privacy);
    if (button == "termsofuse") return ShowPage(DevicePage::terms);
    SetConsent(true);
    CallEventHandler("consent_given");
    Set("spr_dialog_gdpr_back", {.alp = 0});
    DialogWindowHide("gdpr");
  }

  void Close() override {}
  Point Place() const override { return {512, 334}; }  // the frame may be as high as the field
};
const DialogClass<ConsentDialog> consent("gdpr");
}  // namespace
