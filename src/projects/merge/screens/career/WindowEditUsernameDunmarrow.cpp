/*
 * Lets the player type a new name, stores it, and closes around the animations of a view.
 * AfterShow fills the field with the stored name, and each change of the text goes through
 * OnTextChanged, which cleans it and decides whether it can be confirmed. ContinueButtonClick
 * writes the name and closes; the exit button requests another page instead. Closing has two
 * stages: ProcessClose starts the animation, and OnViewComplete finishes the job when it ends.
 */
#include "projects/merge/screens/career/WindowEditUsernameDunmarrow.h"

#include "core/debug/DebugTools.h"
#include "data/values/DataString.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextInput.h"
#include "media/tweens/TweenExtensions.h"
#include "online/players/PlayerNames.h"
#include "projects/merge/screens/career/PlayerName.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EnterKey.h"

namespace Morvik {

void WindowEditUsernameDunmarrow::WhenStarted() {
  Window::WhenStarted();
  if (continueButton) continueButton->clicked.Add(this, &WindowEditUsernameDunmarrow::TweenContinueButton);
  if (exitButton) exitButton->clicked.Add(this, &WindowEditUsernameDunmarrow::OnTweenExitButton);
  EnterKey::Clicks(inputField, continueButton);
  if (view) view->OnAnimationCompleted.Add(this, &WindowEditUsernameDunmarrow::OnViewComplete);
}

std::string WindowEditUsernameDunmarrow::StoredName() {
  auto* name = dataLoginString.GetData<DataString>();
  return name ? PlayerNames::Shown(name->Value()) : "";
}

void WindowEditUsernameDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // A page given by the caller takes precedence over returnToPage when the player exits.
  forcedReturnPage_ = parameters.Get<Page>(1);
  if (inputField) {
    inputField->SetText(StoredName());
    // Called directly, so that the button and its font match the stored name from the start.
    OnTextChanged(inputField->Text());
    inputField->SetFocused(true);
  }
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void WindowEditUsernameDunmarrow::OnTextChanged(const std::string&) {
  if (!inputField) return;
  // Comes before the comparison, so that a name differing only by spaces doesn't count as new.
  FixUsername();
  // With "Ann" stored, "Ann" and an empty field keep the button off, while "Anna" turns it on.
  const bool isNew = !inputField->Text().empty() && inputField->Text() != StoredName();
  if (continueButton) continueButton->interactable = isNew;
  engine::Font* font = isNew ? enabledButtonFont : disabledButtonFont;
  // A font that isn't set leaves the caption with the one it has.
  if (buttonCaption && font) buttonCaption->SetFont(font);
}

void WindowEditUsernameDunmarrow::FixUsername() {
  const std::string clean = PlayerName::Clean(inputField->Text());
  // Sets the text only if cleaning changed it. Should SetText report back to OnTextChanged, the
  // round ends once the text is clean.
  if (clean != inputField->Text()) inputField->SetText(clean);
}

void WindowEditUsernameDunmarrow::TweenContinueButton() {
  TweenExtensions::TweenScale(continueButton->transform,
                              {this, &WindowEditUsernameDunmarrow::ContinueButtonClick});
}

void WindowEditUsernameDunmarrow::ContinueButtonClick() {
  DebugTools::Warning(this, DebugSubject::PROG, "Changed name to {0}", inputField->Text());
  if (auto* name = dataLoginString.GetData<DataString>()) {
    // Set comes before Send, so that the record already holds the new name when it is sent.
    name->Set(inputField->Text());
    name->Send();
  }
  // Closes even when there is no record to write to.
  Close();
}

void WindowEditUsernameDunmarrow::OnTweenExitButton() {
  TweenExtensions::TweenScale(exitButton->transform, {this, &WindowEditUsernameDunmarrow::OnExitButton});
}

void WindowEditUsernameDunmarrow::OnExitButton() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {forcedReturnPage_ != Page::None ? forcedReturnPage_ : returnToPage});
}

void WindowEditUsernameDunmarrow::ProcessClose(const Params& parameters) {
  // Without a view there is no animation to wait for, so the window closes at once.
  if (!view) return Window::ProcessClose(parameters);
  // Saved before the animation starts, because OnViewComplete needs the parameters for the
  // postponed close.
  savedParams_ = parameters;
  // If the animation can't be started, no completion would follow and the window would stay open,
  // so it closes directly.
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Close)) Window::ProcessClose(parameters);
}

void WindowEditUsernameDunmarrow::OnViewComplete(UTView* completed, UIAnimationEvent event) {
  // Events of other views are ignored. The window's own view exists here, since WhenStarted
  // subscribes only if it does.
  if (!completed || completed->ID() != view->ID()) return;
  if (event == UIAnimationEvent::Close) {
    Window::ProcessClose(savedParams_);
  } else if (event == UIAnimationEvent::Open) {
    // The opening animation passes into Hold, which plays while the window waits for input.
    view->PlayAnimation(UIAnimationEvent::Hold);
  }
}

void WindowEditUsernameDunmarrow::Describe(engine::Type& type) {
  type.Field("inputField", &WindowEditUsernameDunmarrow::inputField);
  type.Field("exitButton", &WindowEditUsernameDunmarrow::exitButton);
  type.Field("continueButton", &WindowEditUsernameDunmarrow::continueButton);
  type.Field("enabledButtonFont", &WindowEditUsernameDunmarrow::enabledButtonFont);
  type.Field("disabledButtonFont", &WindowEditUsernameDunmarrow::disabledButtonFont);
  type.Field("buttonCaption", &WindowEditUsernameDunmarrow::buttonCaption);
  type.Field("returnToPage", &WindowEditUsernameDunmarrow::returnToPage);
  type.Field("dataLoginString", &WindowEditUsernameDunmarrow::dataLoginString);
  type.Field("view", &WindowEditUsernameDunmarrow::view);
  // Registered by name for the input field, which has no handler attached in WhenStarted.
  type.Method("OnTextChanged", &WindowEditUsernameDunmarrow::OnTextChanged);
}
ENGINE_TYPE(WindowEditUsernameDunmarrow)

}  // namespace Morvik
