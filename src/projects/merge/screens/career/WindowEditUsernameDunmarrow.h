#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Font;
class TextGraphic;
class TextInput;
}  // namespace engine

namespace Morvik {

// The player chooses another name.
class WindowEditUsernameDunmarrow : public Window {
 public:
  Ref<engine::TextInput> inputField;
  Ref<engine::Button> exitButton;
  Ref<engine::Button> continueButton;
  Ref<engine::Font> enabledButtonFont;
  Ref<engine::Font> disabledButtonFont;
  Ref<engine::TextGraphic> buttonCaption;
  Page returnToPage = Page::None;  // unless the request names another
  ReferenceGetter dataLoginString{ReferenceType::Strings, "strings.login"};
  Ref<UTView> view;

  // For the change of the input.
  void OnTextChanged(const std::string& text);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;

 private:
  std::string StoredName();
  void FixUsername();
  void TweenContinueButton();
  void ContinueButtonClick();
  void OnTweenExitButton();
  void OnExitButton();
  void OnViewComplete(UTView* completed, UIAnimationEvent event);

  Page forcedReturnPage_ = Page::None;
  Params savedParams_;  // of a close that waits for its animation
};

}  // namespace Morvik
