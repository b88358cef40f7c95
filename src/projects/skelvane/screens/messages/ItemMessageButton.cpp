/*
 * Turns a record into a button that sends the record's message on a tap. UpdateData copies the id
 * and the message type, so the tap no longer needs the record; afterwards OnClose tells the owner
 * to fold up.
 */
#include "projects/skelvane/screens/messages/ItemMessageButton.h"

#include <algorithm>
#include <cstdint>

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/screens/messages/ReferenceMessage.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void ItemMessageButton::WhenStarted() {
  UTExtensions::SafeSetPress(button, this, &ItemMessageButton::OnButtonClick);
}

void ItemMessageButton::Initialize(const Params& parameters) {
  // Negative numbers count as 0.
  if (view) view->index = std::max(0, parameters.Get<int32_t>());
  UpdateData(parameters.Get<ReferenceMessage>());
}

void ItemMessageButton::UpdateData(ReferenceMessage* message) {
  // Without a record the button keeps what it had.
  if (!message) return;
  sendedStringOnClick = message->Id();
  messageOnClick = message->messageTypeOnClick;
  ExtensionMethods::SafeSetGOstate(captionText, message->hasButtonCaption);
  const std::string name = ExtensionMethods::Translate(message->GetString({"name"}));
  // Both texts get the same name. Only the caption is switched by the record, so the other can
  // still explain a button that shows just its icon.
  for (engine::TextGraphic* text : {captionText.Get(), nameText.Get()})
    ExtensionMethods::SafeSetText(text, name);
  ExtensionMethods::SafeSetSprite(messageIcon, message->GetIcon());
  if (messageIcon) messageIcon->SetEnabled(message->hasButtonIcon);
  if (messageBG) messageBG->SetEnabled(message->hasButtonBG);
}

void ItemMessageButton::OnButtonClick() {
  // Without a unit of his own the player still sends the message, but with no sender.
  engine::Transform* sender = LocalUnit::Current() ? GameManager()->CurrentTransform() : nullptr;
  ExtensionsBase::Reaction(StaticType::UI, messageOnClick, {sendedStringOnClick, sender});
  // This comes last: PanelMessages answers it with Show, which destroys its buttons, this one
  // included, if the player's team has changed.
  OnClose(false);
}

void ItemMessageButton::Describe(engine::Type& type) {
  type.Field("messageIcon", &ItemMessageButton::messageIcon);
  type.Field("messageBG", &ItemMessageButton::messageBG);
  type.Field("button", &ItemMessageButton::button);
  type.Field("captionText", &ItemMessageButton::captionText);
  type.Field("nameText", &ItemMessageButton::nameText);
  type.Field("sendedStringOnClick", &ItemMessageButton::sendedStringOnClick);
  type.Field("messageOnClick", &ItemMessageButton::messageOnClick);
  type.Field("view", &ItemMessageButton::view);
}
ENGINE_TYPE(ItemMessageButton)

}  // namespace Morvik
