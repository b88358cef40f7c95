/*
 * Edits the stored name in a text input, with a preview that follows the typing. AfterShow loads
 * the shown form of the name, OnTextChanged decides whether the button can be pressed and rewrites
 * the preview, and ContinueButtonClick stores the text and closes. They share the record through
 * Name(), which looks it up on first need.
 */
#include "projects/minor/wendrake/screens/WindowEditUsernameRescue.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataString.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextInput.h"
#include "online/players/PlayerNames.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EnterKey.h"

namespace Morvik::UI::RESQUE {

// Subscribes in the same step that finds the record, so repeated calls don't add the handler
// again. While there is no record, name_ stays null and the next call looks once more.
DataString* WindowEditUsernameRescue::Name() {
  if (!name_) {
    name_ = GetData<DataString>(ReferenceType::Strings, farmNameStringsDataId);
    if (name_) name_->OnChangedItem.Add(this, &WindowEditUsernameRescue::UpdateName);
  }
  return name_;
}

void WindowEditUsernameRescue::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(continueButton, this, &WindowEditUsernameRescue::ContinueButtonClick);
  EnterKey::Clicks(inputField, continueButton);
}

void WindowEditUsernameRescue::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  inputField->SetText(PlayerNames::Shown(Name()->Value()));
  // Called directly so that button and preview fit from the start: the text just loaded equals the
  // stored name, which keeps the button off until it is edited.
  OnTextChanged(inputField->Text());
  inputField->SetFocused(true);
}

// Compares with the shown form of the name, the same that AfterShow puts in. Against the raw
// value, an untouched text could count as new.
void WindowEditUsernameRescue::OnTextChanged(const std::string&) {
  const std::string& text = inputField->Text();
  UTExtensions::SafeSetInteractable(continueButton,
                                    !text.empty() && text != PlayerNames::Shown(Name()->Value()));
  UpdateName();
}

// Trims spaces at both ends and keeps those inside: "  my farm " gives first = 2 and end = 9, so 7
// characters remain. With nothing but spaces first is npos, and the input becomes empty.
void WindowEditUsernameRescue::ClearSpaces() {
  const std::string& text = inputField->Text();
  const size_t first = text.find_first_not_of(' ');
  const size_t end = text.find_last_not_of(' ') + 1;
  inputField->SetText(first == std::string::npos ? std::string() : text.substr(first, end - first));
}

// Takes the name from the input, not from the record, so the preview shows what is typed before it
// is stored.
void WindowEditUsernameRescue::UpdateName() {
  ExtensionMethods::SafeSetText(farmNameTextElement,
                                ExtensionMethods::Translate(farmTextKey) + " " + inputField->Text());
}

void WindowEditUsernameRescue::ContinueButtonClick() {
  engine::Log::Error("Changed name to " + inputField->Text());
  Name()->Set(inputField->Text());
  Close();
}

void WindowEditUsernameRescue::Describe(engine::Type& type) {
  type.Field("inputField", &WindowEditUsernameRescue::inputField);
  type.Field("farmNameTextElement", &WindowEditUsernameRescue::farmNameTextElement);
  type.Field("farmTextKey", &WindowEditUsernameRescue::farmTextKey);
  type.Field("continueButton", &WindowEditUsernameRescue::continueButton);
  type.Field("farmNameStringsDataId", &WindowEditUsernameRescue::farmNameStringsDataId);
  type.Method("OnTextChanged", &WindowEditUsernameRescue::OnTextChanged);
  type.Method("ClearSpaces", &WindowEditUsernameRescue::ClearSpaces);
}
ENGINE_TYPE(WindowEditUsernameRescue)

}  // namespace Morvik::UI::RESQUE
