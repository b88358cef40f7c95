// The connector in a room: events, networked objects, and players who leave.

#include "online/connector/ConnectorPUN2.h"
#include "combat/interaction/InteractionEvent.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/outside/rooms/NetworkView.h"
#include "engine/outside/rooms/RoomService.h"
#include "online/connector/NetEvent.h"
#include "online/connector/PUN2Extensions.h"
#include "online/players/IPlayer.h"
#include "units/bots/IAIDispacther.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::Participant;

namespace {

// Codes above it are no game's.
constexpr uint8_t lastEventCode = 200;

// The match is over for him, so no bot plays on in his place, and the results name him as he was.
bool HasFinished(IPlayer* player) {
  IGameManager* game = OptionalServices::GameManager();
  // Either he is complete himself or the end of the match has begun for everyone. Without a game
  // manager only the first counts.
  return player->IsComplete() || (game && game->EndCoroutineStarted());
}

}  // namespace

void ConnectorPUN2::SendNetEvent(NetEvent netEvent, const Params& data) {
  // Alerts are sent like the others but not logged here.
  if (netEvent != NetEvent::Alert) LogEvent("SendEvent: {0}=>{1}", netEvent, data, "green");
  // The last argument includes the sender among the receivers; SendNetEventToOthers passes false
  // and is otherwise alike.
  Rooms().RaiseEvent(static_cast<uint8_t>(netEvent), data, true);
}

void ConnectorPUN2::SendNetEventToOthers(NetEvent netEvent, const Params& data) {
  LogEvent("SendEvent: {0}=>{1}", netEvent, data, "green");
  Rooms().RaiseEvent(static_cast<uint8_t>(netEvent), data, false);
}

void ConnectorPUN2::OnEvent(uint8_t code, const Params& content, Participant* sender) {
  // Code 200 itself still passes, 201 is dropped before it is cast to a NetEvent.
  if (code > lastEventCode) return;
  const auto netEvent = static_cast<NetEvent>(code);
  // Set only while this event is handled: SenderIsMaster and SenderOwns read it instead of taking
  // a parameter.
  sender_ = sender;
  if (MayRaise(netEvent, content)) {
    engine::Log::Guard(this, [&] { ProcessOnEvent(netEvent, content); });
    // Listeners come after the connector's own handling, and hear only of events that MayRaise has
    // let through.
    eventReceived.CallGuarded(netEvent, content);
  } else {
    DebugTools::Warning(this, DebugSubject::DEV1, "{0} is refused: {1} may not raise it", netEvent, sender);
  }
  // Cleared again, so that outside an event both sender checks answer false.
  sender_ = nullptr;
}

// Decides by the kind of event who may raise it: the room's master, the owner of the object
// concerned, or anyone. A new kind falls under the default and is accepted from anyone, so one
// that needs a limit needs a case here.
bool ConnectorPUN2::MayRaise(NetEvent netEvent, const Params& parameters) {
  switch (netEvent) {
    case NetEvent::PlayersLoaded:
    case NetEvent::PlayerConnected:
    case NetEvent::LoadLevelRequest:
    case NetEvent::SpawnObject:
    case NetEvent::Alert:
      return SenderIsMaster();
    case NetEvent::InteractiveAction: {
      const auto event = InteractionEvent::Read(parameters);
      // A Complete is accepted from everyone; any other action only from the owner of the acting
      // object.
      return event.action == InteractionAction::Complete || SenderOwns(event.actor);
    }
    case NetEvent::PlayerEscaped:
    case NetEvent::QuestObjectComplete:
      // The int32_t among the parameters is taken as the view id of the object that the event is
      // about.
      return SenderOwns(parameters.Get<int32_t>());
    default:
      return true;
  }
}

// False also without a sender or a room, so master events are refused then.
bool ConnectorPUN2::SenderIsMaster() { return sender_ && CurrentRoom() && CurrentRoom()->master == sender_; }

bool ConnectorPUN2::SenderOwns(int32_t viewId) {
  engine::NetworkView* view = Find(viewId);
  // An id whose view doesn't exist, for instance because the object is gone, counts as not owned,
  // and the event is refused.
  return sender_ && view && sender_ == view->Owner();
}

void ConnectorPUN2::ProcessOnEvent(NetEvent netEvent, const Params& parameters) {
  LogEvent("ProcessOnEvent: {0}=>{1}", netEvent, parameters, "cyan");
}

void ConnectorPUN2::LogEvent(std::string_view format, NetEvent netEvent, const Params& parameters,
                             std::string_view color) {
  // Comes first, so that the parameters aren't turned into text when nobody will read it.
  if (!debug) return;
  DebugTools::Log(this, DebugSubject::DEV1, ExtensionMethods::Color(format, color), netEvent,
                  ExtensionMethods::ToStringDebug(parameters));
}

// The service's own table is the cache: it holds just the views that exist, and ends with the room.
engine::NetworkView* ConnectorPUN2::Find(int32_t viewId) { return Rooms().FindView(viewId); }

engine::SceneObject* ConnectorPUN2::DoInstantiate(const std::string& path, bool scene,
                                                  const Params& parameters) {
  // The object is made at the origin without rotation; a place of its own has to come from
  // elsewhere, such as the parameters.
  engine::SceneObject* made =
      Rooms().Instantiate(path, {}, engine::Quaternion::Identity(), parameters, scene);
  // The failure is only logged, so the caller has to expect null.
  if (!made) DebugTools::Error(this, DebugSubject::DEV1, "Go is null: {0}", path);
  return made;
}

void ConnectorPUN2::OnInstantiated(engine::NetworkView* view, Participant* maker) {
  DebugTools::Log(this, DebugSubject::DEV1, "OnInstantiated: {0}=>{1}", maker,
                  ExtensionMethods::ToStringDebug(view->InstantiationData()));
}

// Gives a participant's own data only if its id can be his. A participant with id "7" needs data
// with id "7", and "8" is refused. When the service gives him no id, any id in the data will do,
// but data without one is refused in every case.
Dictionary* ConnectorPUN2::DataOf(Participant* participant) {
  Dictionary* data = PUN2Extensions::GetValue<Dictionary>(participant->properties, "data");
  const std::string id = PUN2Extensions::GetValue<std::string>(data, "id");
  if (!id.empty() && (participant->id.empty() || participant->id == id)) return data;
  DebugTools::Warning(this, DebugSubject::DEV1, "The data of {0} is refused: {1}", participant,
                      id.empty() ? "it has no id" : "its id is not his");
  return nullptr;
}

// His record stays: a bot plays on in his place.
void ConnectorPUN2::OnPlayerLeftRoom(Participant* otherPlayer) {
  Dictionary* data = DataOf(otherPlayer);
  // Players are kept under the id in their data. If the data is refused or the id unknown, no
  // record is touched and only the log below remains.
  if (const Ref<IPlayer>* known = data ? players.find(data->Get<std::string>("id")) : nullptr) {
    IPlayer* player = *known;
    // "Ann" becomes "Ann(AI)", unless she had finished: then the name stays as it was.
    if (!HasFinished(player)) player->SetName(player->Name() + "(AI)");
    if (auto* bots = OptionalServices::AIDispacther()) bots->AddBot(player);
    // Else the others would wait for him for ever.
    if (IsMaster() && !player->Loaded()) SendNetEvent(NetEvent::PlayerLoaded, {player->Id(), 1});
  }
  if (debug) {
    DebugTools::Log(this, DebugSubject::DEV1, "OnPlayerLeftRoom: {0} => {1}/{2}", otherPlayer, PlayersCount(),
                    MaxPlayersCount());
  }
}

}  // namespace Morvik
