/*
 * Shows and hides the panel of a match that is about to begin, led by messages from the UI and the
 * network dispatcher. JoinRoom opens it, PrepareToStartBattle reveals the timer with its number,
 * and StartBattle closes both.
 */
#include "screens/messages/PanelWaiting.h"

#include <cstdint>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"

namespace Morvik {

void PanelWaiting::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::NetEventsDispatcher, this);
  // Hidden only after subscribing, as it is a message that brings the panel back.
  Hide();
}

void PanelWaiting::Hide() {
  object->SetActive(false);
  // The timer is switched off by itself, so the next JoinRoom opens the panel without the old
  // countdown.
  ExtensionMethods::SafeSetGOstate(timerPanel, false);
}

void PanelWaiting::Reaction(Message message, const Params& parameters) {
  // Both messages lead to a fresh count from the connector, so nothing is added up here.
  if ((message == Message::Connected || message == Message::Disconnected) && OptionalServices::Connector())
    ExtensionMethods::SafeSetText(count, engine::ToText(Connector()->PlayersCount()));
  if (message == Message::JoinRoom) object->SetActive(true);
  // What follows reads a NetEvent, which is looked for in network messages only.
  if (message != Message::NetMessageReceive) return;

  const NetEvent event = parameters.Get<NetEvent>();
  if (event == NetEvent::StartBattle) Hide();
  if (event == NetEvent::PrepareToStartBattle) {
    ExtensionMethods::SafeSetGOstate(timerPanel, true);
    // Each such event overwrites the number; no clock runs here between them.
    ExtensionMethods::SafeSetText(timer, engine::ToText(parameters.Get<int32_t>()));
  }
}

void PanelWaiting::Describe(engine::Type& type) {
  type.Field("count", &PanelWaiting::count);
  type.Field("timer", &PanelWaiting::timer);
  type.Field("timerPanel", &PanelWaiting::timerPanel);
}
ENGINE_TYPE(PanelWaiting)

}  // namespace Morvik
