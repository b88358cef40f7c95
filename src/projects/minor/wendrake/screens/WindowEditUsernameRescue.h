#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
class TextInput;
}  // namespace engine

namespace Morvik {
class DataString;
}

namespace Morvik::UI::RESQUE {

// The player names his farm.
class WindowEditUsernameRescue : public Window {
 public:
  Ref<engine::TextInput> inputField;
  Ref<engine::TextGraphic> farmNameTextElement;  // as it will read
  std::string farmTextKey = "text_farm";
  Ref<engine::Button> continueButton;  // for a name that is new
  std::string farmNameStringsDataId = "strings.farmName";

  // For the input.
  void OnTextChanged(const std::string& text);
  void ClearSpaces();
  void UpdateName();
  void ContinueButtonClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  DataString* Name();

  Link<DataString> name_;
};

}  // namespace Morvik::UI::RESQUE
