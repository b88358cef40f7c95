/*
 * Brings several game clients into one match within a single process. Join creates a client,
 * connects it to the store and the carrier that all of them share, prepares its profile and sends
 * it to battle. Begin comes after the joins, fills the free places with bots and waits until the
 * match runs. Run moves the carrier and all clients on together, frame by frame.
 */
#include "benchmarks/projects/skelvane/HuntRoom.h"

#include <stdexcept>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Device.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/rooms/RoomService.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/network/ConnectorSkelvanePUN2.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

using engine::Client;

void HuntRoom::Join(const std::string& character, int64_t level) {
  // The seed is read before the client is added and the device id after it, so the first client
  // gets seed 0 and "device1".
  Client& client = *clients.emplace_back(std::make_unique<Client>(
      engine::ClientSettings{.project = "skelvane", .development = false, .seed = clients.size()}));
  client.Of<engine::Device>().SetId("device" + std::to_string(clients.size()));
  // Backend and rooms are connected before the boot scene loads, so they are there when the game
  // starts up.
  client.Of<engine::Backend>().line.Connect(store_);
  client.Of<engine::RoomService>().dial = carrier.Dialer();
  client.scenes.Load("boot");
  client.Run(6);
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.firstStart")->Set(true);
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.battles")->Set(12);
  ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main")->SetCompleted();
  // The mansion stays as the sole battle map on offer, so all clients end up on the same one.
  for (DataSceneSkelvane* map :
       ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Scenes)->ItemsOf<DataSceneSkelvane>())
    map->Reference()->isAvailable = map->ReferenceId() == "scenes.battle.mansion" || !map->IsBattle();
  auto* characters = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  characters->SetCurrent(characters->GetItem<DataUnitSkelvane>(character));
  // Zero, the default, leaves the level as the profile has it.
  if (level > 0) characters->GetItem<DataUnitSkelvane>(character)->SetLevel(level);
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
  client.Run(1);
  BehaviourBase::UI()->Reaction(Message::ToBattle, {});
  // Until here just the new client ran. From now on it depends on the room, so the carrier and the
  // other clients move along, for 1.5 seconds.
  Run(75);
}

// Needs at least one joined client, since the first acts as master. With five joined no bot is
// added, with two there are three. The loop ends only because each SendConnected raises the count
// of players.
void HuntRoom::Begin() {
  constexpr int32_t places = 5;
  {
    Client::Scope master(*clients.front());
    auto* connector = As<ConnectorSkelvanePUN2>(BehaviourBase::Connector());
    while (connector->PlayersCount() < places)
      connector->SendConnected(As<AIDispatcherSkelvane>(BehaviourBase::AIDispacther())->GetPlayer());
  }
  // Fifteen seconds of game time for the match to start.
  Run(750);
  for (const auto& client : clients) {
    Client::Scope scope(*client);
    // Fails loudly, as a benchmark would otherwise measure a lobby.
    if (BehaviourBase::UI()->CurrentPage() != Page::GameMode)
      throw std::runtime_error("The match has not begun");
  }
}

// Each step gives the carrier and every client the same 0.02 seconds, in the order of joining, so
// no client gets ahead of the others.
void HuntRoom::Run(int32_t frames) {
  for (int32_t i = 0; i < frames; i++) {
    carrier.Step(frameTime);
    for (const auto& client : clients) client->Frame(frameTime);
  }
}

}  // namespace Morvik
