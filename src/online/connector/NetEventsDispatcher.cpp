/*
 * Carries match events between the game's rules and the room. Outgoing ones pass through
 * WithPlayersAsIds to the connector; incoming ones arrive through its eventReceived and leave as
 * NetMessageReceive messages. Receiving needs a ConnectorPUN2 at the start, while sending looks up
 * the connector at each call.
 */
#include "online/connector/NetEventsDispatcher.h"

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "online/connector/ConnectorPUN2.h"
#include "online/connector/NetEvent.h"
#include "online/sync/INetPlayer.h"

namespace Morvik {

namespace {

// Other values keep their place and content: a player with the id 7 followed by 3 is sent as 7, 3.
Params WithPlayersAsIds(const Params& parameters) {
  Params sent;
  for (const Value& value : parameters) {
    INetPlayer* player = As<INetPlayer>(value.Get<engine::Object>());
    sent.Add(player ? Value(player->PlayerID()) : value);
  }
  return sent;
}

// Searches the scenes at each call and gives null when no player has the id.
INetPlayer* PlayerWith(int32_t id) {
  const std::vector<INetPlayer*> all = engine::Client::Current().scenes.All<INetPlayer>(true);
  const auto found = std::ranges::find(all, id, &INetPlayer::PlayerID);
  return found == all.end() ? nullptr : *found;
}

}  // namespace

void NetEventsDispatcher::WhenStarted() {
  connector_ = OptionalServices::Connector<ConnectorPUN2>();
  if (!connector_) return;
  connector_->eventReceived.Add(this, &NetEventsDispatcher::OnEventReceived);
  connector_->AddSubscriber(this);
}

void NetEventsDispatcher::Reaction(Message message, const Params&) {
  if (message == Message::Disconnect && connector_) connector_->Disconnect();
}

void NetEventsDispatcher::RaiseEvent(NetEvent netEvent, const Params& parameters) {
  if (IConnector* connector = Connector())
    connector->SendNetEventToOthers(netEvent, WithPlayersAsIds(parameters));
}

void NetEventsDispatcher::RaiseEventAll(NetEvent netEvent, const Params& parameters) {
  if (IConnector* connector = Connector()) connector->SendNetEvent(netEvent, WithPlayersAsIds(parameters));
}

void NetEventsDispatcher::OnEventReceived(NetEvent netEvent, const Params& parameters) {
  // The sender is known only while the event is being handled, so this check can't be put off.
  if (netEvent == NetEvent::GamePhase && !connector_->SenderIsMaster()) {
    return DebugTools::Warning(this, DebugSubject::DEV1, "{0} is refused: {1} may not raise it", netEvent,
                               connector_->EventSender());
  }
  // The event comes first, then its payload: PlayerInstatiated with 7 becomes the event, 7 and the
  // player found, who may be null.
  Params message{netEvent};
  message.Append(parameters);
  if (netEvent == NetEvent::PlayerInstatiated) message.Add(PlayerWith(parameters.Get<int32_t>()));
  Event(Message::NetMessageReceive, message);
}

ENGINE_TYPE(NetEventsDispatcher)

}  // namespace Morvik
