// System dialogs: questions, profiles, game mode, options. Each is a class with its scene file, in
// shared/dialogs/<name>/, and its window wnd_<name>; it is loaded when it is first asked for.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "platform/data/value.hpp"
#include "platform/run/device.hpp"
#include "platform/scene/module.hpp"
#include "platform/scene/scene.hpp"

class SystemDialog : public Module {
 public:
  virtual void Open(const std::string& type) = 0;  // fills the window, also when it is open already
  virtual void ButtonMouseDown(const std::string& button, const Value& value) = 0;
  virtual void Close();                               // also what the back key does
  virtual Point Place() const { return {512, 384}; }  // of its middle, on the field

  // Sliders: the knob stays on its track, from 0 to SLIDER_WIDTH, whatever way the handle is dragged.
  static constexpr double SLIDER_WIDTH = 226;
  void ScrollDown(const std::string& slider);
  void ScrollDrag(const std::string& slider);
  void ScrollDrop(const std::string& slider);

 protected:
  std::string Short() const { return Name().substr(std::string_view("dialog_").size()); }
  void SetFrame(double width, double height);
  static void SetLabel(const std::string& label, const std::string& text);  // of a button, as large as fits
  void PlaceSlider(const std::string& slider, double x);
  void Light(const std::string& check, bool on);             // of a switch
  virtual void SliderMoved(const std::string&, double) {}    // its new place
  virtual void SliderIsDragged(const std::string&, bool) {}  // begins, ends

 private:
  void MoveKnob(const std::string& slider, double x);
  std::string Knob(const std::string& slider) const {
    return "spr_dialog_" + Short() + "_" + slider + "_scroll_slider";
  }
  std::string Handle(const std::string& slider) const { return "dialog_" + Short() + "_" + slider + "_scroll_slider"; }
  std::string dragged_;
};
// static const DialogClass<Options> options("options");
template <class T>
struct DialogClass {
  explicit DialogClass(std::string_view name)
      : module("shared/dialogs/dialog_" + std::string(name) + "/dialog_" + std::string(name)) {}
  ModuleClass<T> module;
};

// Opens a dialog ("profile", "options", "common" ...) with what it is about ("new", "quit", "corrupt" ...).
void DialogWindowShow(std::string_view dialog, std::string_view type = "", bool from_pointer = false);
void DialogWindowHide(std::string_view dialog);
void ShowDialogButtons(std::string_view dialog, bool left, bool center, bool right);

// A question of the message box: the text str_dialog_common_<type>, and what its buttons do. Each closes the box first.
struct QuestionButton {
  std::string text;  // str_common_<text>; "" for no button
  std::function<void()> then;
};
void DefineQuestion(std::string_view type, QuestionButton left, QuestionButton center, QuestionButton right);
// The back key leaves a question of yes and no without an answer, unless it must have one.
void DefineQuestion(std::string_view type, std::function<void()> yes, std::function<void()> no, bool must = false);
void FillQuestion(std::string_view type, std::vector<std::string> words);  // {0} and {1} in its text

void ShowPage(DevicePage page);  // or says that it doesn't open

// What one dialog asks of another.
void BeginStory(std::string_view progress_type);       // leaves the menu for the story's chapter
void StartStoryAgain(std::string_view progress_type);  // its old progress goes, whether it was ever won stays
void RefreshProfileList();
void RefreshOptions();
bool OptionsTurnWideScreen();  // at this moment
