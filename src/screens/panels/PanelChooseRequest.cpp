/*
 * Shows the request of another player and sends the answer on. The panel hides itself when created
 * and waits for messageOnShow, which brings the player kept in friend_. A button first plays its
 * tween, whose end calls OnAccept or OnReject; Answer then sends the matching message with the
 * same player and closes the panel. isOpen_ tells a panel in use from one that is still playing
 * its close animation.
 */
#include "screens/panels/PanelChooseRequest.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "online/players/IPlayer.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// An empty pair of tags behind each bracket keeps it from opening one, and isn't seen.
std::string WithTagsBroken(const std::string& text) {
  std::string broken;
  // Only the opening bracket is replaced, by eight characters, so a name with one of them grows by
  // seven. The rest is copied byte by byte, which keeps characters of several bytes whole.
  for (const char character : text) broken += character == '<' ? "<<b></b>" : std::string(1, character);
  return broken;
}

}  // namespace

void PanelChooseRequest::WhenCreated() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetComplete(viewPanel, this, &PanelChooseRequest::OnViewEnds);
  UTExtensions::SafeSetComplete(buttonAccept, this, &PanelChooseRequest::TweenAcceptButton);
  UTExtensions::SafeSetComplete(buttonReject, this, &PanelChooseRequest::TweenRejectButton);
  // The panel subscribes before it goes inactive, as the message that opens it comes while it is
  // hidden.
  object->SetActive(false);
}

void PanelChooseRequest::Reaction(Message message, const Params& parameters) {
  // messageOnShow is a field, so each panel can wait for a message of its own.
  if (message != messageOnShow) return;
  friend_ = parameters.Get<IPlayer>();
  UpdateItem();
  Show(true);
}

void PanelChooseRequest::UpdateItem() {
  // Without a player or a label the text stays as it was.
  if (!friend_ || !textMessage) return;
  const std::string name = friend_->Name();  // what somebody else has typed
  // The brackets are broken up only for a label that reads markup; a plain one would show the
  // added tags as text.
  textMessage->SetText(engine::Text::Format(ExtensionMethods::Translate(messageKey),
                                            textMessage->HasMarkup() ? WithTagsBroken(name) : name));
}

void PanelChooseRequest::Show(bool state) {
  isOpen_ = state;
  // To open, the object must be active before its animations start. To close, it stays active
  // while viewPanel plays, and OnViewEnds switches it off; without a viewPanel there is no end to
  // wait for, so it goes inactive at once.
  if (state || !viewPanel) object->SetActive(state);
  if (state) UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(viewPanel, state ? UIAnimationEvent::Open : UIAnimationEvent::Close);
}

void PanelChooseRequest::TweenAcceptButton() {
  TweenExtensions::TweenScale(buttonAccept->transform, {this, &PanelChooseRequest::OnAccept});
}

void PanelChooseRequest::TweenRejectButton() {
  TweenExtensions::TweenScale(buttonReject->transform, {this, &PanelChooseRequest::OnReject});
}

void PanelChooseRequest::Answer(Message message) {
  // If both buttons are pressed in quick succession, both tweens arrive here: the first answer
  // closes the panel and the second returns, so one request gets one answer.
  if (!isOpen_) return;  // its buttons can still be pressed while it closes
  // With noMessage nothing is sent, but the panel closes all the same.
  if (message != noMessage) ExtensionsBase::Reaction(StaticType::UI, message, {friend_});
  Show(false);
}

void PanelChooseRequest::OnViewEnds(UTView* view, UIAnimationEvent event) {
  // The next request may have come while it was closing.
  if (event == UIAnimationEvent::Close && view == viewPanel.Get() && !isOpen_) object->SetActive(false);
}

void PanelChooseRequest::Describe(engine::Type& type) {
  type.Field("textMessage", &PanelChooseRequest::textMessage);
  type.Field("buttonAccept", &PanelChooseRequest::buttonAccept);
  type.Field("buttonReject", &PanelChooseRequest::buttonReject);
  type.Field("messageKey", &PanelChooseRequest::messageKey);
  type.Field("messageOnAccept", &PanelChooseRequest::messageOnAccept);
  type.Field("messageOnReject", &PanelChooseRequest::messageOnReject);
  type.Field("messageOnShow", &PanelChooseRequest::messageOnShow);
  type.Field("viewPanel", &PanelChooseRequest::viewPanel);
}
ENGINE_TYPE(PanelChooseRequest)

}  // namespace Morvik
