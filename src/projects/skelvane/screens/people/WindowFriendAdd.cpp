/*
 * Turns the text of one input field into a friend request. Each edit switches the send button on
 * or off, and sending publishes the text through Friends, then takes the same path as the close
 * button, which empties the field and closes the window. AfterShow sets the button once more from
 * whatever the field holds at that moment.
 */
#include "projects/skelvane/screens/people/WindowFriendAdd.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextInput.h"
#include "online/friends/Friends.h"
#include "online/friends/FriendsActionType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EnterKey.h"

namespace Morvik {

void WindowFriendAdd::WhenCreated() {
  Window::WhenCreated();
  inputFieldFriendName->changed.Add(this, [this](const std::string& text) { UpdateButtonState(text); });
  EnterKey::Clicks(inputFieldFriendName, buttonSendRequest);
  UTExtensions::SafeSetPress(buttonSendRequest, this, &WindowFriendAdd::OnSendRequest);
  UTExtensions::SafeSetPress(buttonClosePanel, this, &WindowFriendAdd::OnClosePanel);
}

void WindowFriendAdd::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  UpdateButtonState(inputFieldFriendName->Text());  // Escape leaves the text in the field
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  inputFieldFriendName->SetFocused(true);
}

void WindowFriendAdd::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Close);
}

void WindowFriendAdd::UpdateButtonState(const std::string& text) {
  UTExtensions::SafeSetInteractable(buttonSendRequest, !text.empty());
}

void WindowFriendAdd::OnSendRequest() {
  if (!onScreen) return;
  // The text has to be read before OnClosePanel runs, because that call empties the field.
  Friends::Publish({FriendsActionType::PlayerAddFriendRequest, inputFieldFriendName->Text()});
  OnClosePanel();
}

void WindowFriendAdd::OnClosePanel() {
  // The field is emptied even if the window is already off the screen; only the call to Close
  // depends on onScreen.
  inputFieldFriendName->SetText("");
  if (onScreen) Close();
}

void WindowFriendAdd::Describe(engine::Type& type) {
  type.Field("inputFieldFriendName", &WindowFriendAdd::inputFieldFriendName);
  type.Field("buttonSendRequest", &WindowFriendAdd::buttonSendRequest);
  type.Field("buttonClosePanel", &WindowFriendAdd::buttonClosePanel);
  type.Field("view", &WindowFriendAdd::view);
}
ENGINE_TYPE(WindowFriendAdd)

}  // namespace Morvik
