// The screen did not take a change of its mode, or became full by itself.
#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/frame.hpp"
#include "shared/start_checks.hpp"

namespace {
constexpr FrameRules FRAME{
    .corner = PAPER_FRAME.corner, .border = {0, 120}, .fixed = {400, 0}, .least = {0, 184}, .most = {0, 500}};

class ScreenNotice : public SystemDialog {
 public:
  void Open(const std::string& kind) override {
    Set("txt_dialog_togglescreen", {.text = kind == "wide" ? "str_dialog_widescreen" : "str_dialog_fullscreen"});
    FitFrame(Name(), "txt_dialog_togglescreen", FRAME);
  }
  void ButtonMouseDown(const std::string&, const Value&) override { Close(); }
  void Close() override {
    SystemDialog::Close();
    GoOnWithStartChecks();
  }
};
const DialogClass<ScreenNotice> notice("togglescreen");
}  // namespace
