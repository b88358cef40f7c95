/*
 * Shows the player's profile and lets him change his name. UpdateData fills the page from the
 * stored id, the stored name and the current rank. Each edit of the field goes through
 * OnTextChanged, which cleans the text and sets the buttons by IsChangeable; ContinueButtonClick
 * stores the text, and OnReturnName puts the stored name back. The rank part also refreshes alone
 * on a RankUp message, and the copy button has its own short chain of animations on copiedView.
 */
#include "projects/skelvane/screens/growth/WindowUnitStateSkelvane.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"
#include "data/values/DataString.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/device/Device.h"
#include "engine/graphics/Font.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextInput.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/screens/frame/ClosingThroughView.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void WindowUnitStateSkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(buttonContinue, this, &WindowUnitStateSkelvane::ContinueButtonClick);
  UTExtensions::SafeSetPress(buttonCancel, this, &WindowUnitStateSkelvane::OnReturnName);
  UTExtensions::SafeSetPress(buttonCopyUserID, this, &WindowUnitStateSkelvane::OnCopyIDToBuffer);
  UTExtensions::SafeSetComplete(copiedView, this, &WindowUnitStateSkelvane::OnViewEventsEnd);
  UTExtensions::SafeAnimate(copiedView, UIAnimationEvent::Close);
  // Without this subscription Reaction wouldn't hear RankUp from the rank system, and the progress
  // would stay old while the window is open.
  ExtensionsBase::AddSubscriber(StaticType::RankSystem, this);
  const bool isAndroid = engine::Client::Current().Of<engine::Device>().platform == engine::Platform::Android;
  ExtensionMethods::SafeSetGOstate(buttonGameCenter, !isAndroid);
  ExtensionMethods::SafeSetGOstate(buttonGooglePlay, isAndroid);
}

void WindowUnitStateSkelvane::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  UpdateData();
  // Puts away a notice that was still showing when the window was last left.
  UTExtensions::SafeAnimate(copiedView, UIAnimationEvent::Close);
}

void WindowUnitStateSkelvane::ProcessClose(const Params& parameters) {
  CloseAfter(view, UIAnimationEvent::Actuate, parameters);
}

void WindowUnitStateSkelvane::Reaction(Message message, const Params& parameters) {
  WindowSkelvane::Reaction(message, parameters);
  // Only the progress is refreshed, because UpdateData would also reset the field and lose a name
  // that is being typed.
  if (message == Message::RankUp) UpdateUserProgress();
}

void WindowUnitStateSkelvane::UpdateData() {
  if (auto* id = userIDString.GetData<DataString>()) ExtensionMethods::SafeSetText(userIDText, id->Value());
  OnReturnName();
  UpdateUserProgress();
}

void WindowUnitStateSkelvane::UpdateUserProgress() {
  IRank* rank = RankSystem()->Current();
  if (!rank) return;
  ExtensionMethods::SafeSetText(textUserLevel, engine::ToText(rank->Level() + 1));
  // The points are cut, not rounded, so that 199.7 of 200 doesn't read as a full bar before the
  // rank is reached. The slider takes the exact share.
  ExtensionMethods::SafeSetText(
      textUserProgressVals,
      engine::Text::Format("{0} / {1}", std::trunc(rank->Expa()->current), rank->Expa()->max));
  ExtensionMethods::SafeSetValue(sliderUserProgress, rank->Expa()->Percent());
}

// The name

std::string WindowUnitStateSkelvane::ShownName() {
  auto* name = userNameString.GetData<DataString>();
  return name ? PlayerNames::Shown(name->Value()) : "";
}

// Compares with the name as shown, not as stored, since the field is filled with the shown form.
// The minimum is at least 1, so an empty name is refused even if userNameMinCharacters is 0. With
// the default 3, a name of length 2 is refused.
bool WindowUnitStateSkelvane::IsChangeable() {
  const std::string& name = inputField->Text();
  return name != ShownName() &&
         static_cast<int32_t>(engine::Text::Length(name)) >= std::max(userNameMinCharacters, 1);
}

void WindowUnitStateSkelvane::OnTextChanged() {
  // Goes first, so that the test below judges the cleaned text.
  CheckUsername();
  const bool changeable = IsChangeable();
  for (engine::Button* button : {buttonContinue, buttonCancel}) {
    if (!button) continue;
    button->interactable = changeable;
    ExtensionMethods::SafeSetAlpha(button->object->Get<engine::Group>(), changeable ? 1 : 0.3f);
  }
  if (buttonCaption) buttonCaption->SetFont(changeable ? enabledButtonFont : disabledButtonFont);
}

// A name has one line.
void WindowUnitStateSkelvane::CheckUsername() {
  const std::string name =
      engine::Text::Replace(engine::Text::Replace(inputField->Text(), "<br>", " "), "\n", " ");
  // Writing only on a difference ends the recursion: if SetText raises `changed`, the second pass
  // finds nothing left to replace.
  if (name != inputField->Text()) inputField->SetText(name);
}

void WindowUnitStateSkelvane::ClearSpaces() {
  inputField->SetText(engine::Text::Trim(inputField->Text(), " "));
}

void WindowUnitStateSkelvane::ContinueButtonClick() {
  auto* name = userNameString.GetData<DataString>();
  // Tests again instead of relying on the button's state, and does nothing if there is no record
  // to write to.
  if (!name || !IsChangeable()) return;
  DebugTools::Warning(DebugSubject::DEV1, "Changed name to {0}", inputField->Text());
  name->Set(inputField->Text());
  // Reloads the field from the record. The field then equals ShownName, so both buttons go back to
  // disabled.
  UpdateData();
}

void WindowUnitStateSkelvane::OnReturnName() {
  inputField->SetText(ShownName());
  // Called directly, so that the buttons are right even if SetText doesn't raise `changed`, for
  // example when the text is the same.
  OnTextChanged();
}

// The id

void WindowUnitStateSkelvane::OnCopyIDToBuffer() {
  auto* id = userIDString.GetData<DataString>();
  // The stored id comes first, then the text on the page, then an empty string.
  engine::Client::Current().Of<engine::Device>().SetClipboard(id           ? id->Value()
                                                              : userIDText ? userIDText->Text()
                                                                           : "");
  UTExtensions::SafeAnimate(copiedView, UIAnimationEvent::Click);
}

void WindowUnitStateSkelvane::OnViewEventsEnd(UTView* ended, UIAnimationEvent event) {
  // The notice plays Click after a copy and Actuate after that; the end of any other animation
  // starts nothing.
  if (event == UIAnimationEvent::Click) ended->PlayAnimation(UIAnimationEvent::Actuate);
}

void WindowUnitStateSkelvane::Check(engine::Faults& faults) {
  // The methods for the name use inputField without a null test, so its absence is reported here.
  if (!inputField) faults.push_back("The profile needs an inputField");
  CheckActuate(faults);
}

void WindowUnitStateSkelvane::Describe(engine::Type& type) {
  type.Field("textUserLevel", &WindowUnitStateSkelvane::textUserLevel);
  type.Field("textUserProgressVals", &WindowUnitStateSkelvane::textUserProgressVals);
  type.Field("sliderUserProgress", &WindowUnitStateSkelvane::sliderUserProgress);
  type.Field("buttonGameCenter", &WindowUnitStateSkelvane::buttonGameCenter);
  type.Field("buttonGooglePlay", &WindowUnitStateSkelvane::buttonGooglePlay);
  type.Field("userIDText", &WindowUnitStateSkelvane::userIDText);
  type.Field("buttonCopyUserID", &WindowUnitStateSkelvane::buttonCopyUserID);
  type.Field("copiedView", &WindowUnitStateSkelvane::copiedView);
  type.Field("inputField", &WindowUnitStateSkelvane::inputField);
  type.Field("userNameMinCharacters", &WindowUnitStateSkelvane::userNameMinCharacters);
  type.Field("buttonContinue", &WindowUnitStateSkelvane::buttonContinue);
  type.Field("buttonCancel", &WindowUnitStateSkelvane::buttonCancel);
  type.Field("buttonCaption", &WindowUnitStateSkelvane::buttonCaption);
  type.Field("enabledButtonFont", &WindowUnitStateSkelvane::enabledButtonFont);
  type.Field("disabledButtonFont", &WindowUnitStateSkelvane::disabledButtonFont);
  type.Field("userNameString", &WindowUnitStateSkelvane::userNameString);
  type.Field("userIDString", &WindowUnitStateSkelvane::userIDString);
  // The field's `changed` is to reach OnTextChanged through this name, so a new name here needs
  // the same change where it is bound.
  type.Method("OnTextChanged", &WindowUnitStateSkelvane::OnTextChanged);
  type.Method("ClearSpaces", &WindowUnitStateSkelvane::ClearSpaces);
  type.Rule<&WindowUnitStateSkelvane::Check>();
}
ENGINE_TYPE(WindowUnitStateSkelvane)

}  // namespace Morvik
