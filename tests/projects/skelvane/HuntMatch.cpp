/*
 * Plays a whole match in one process, with a client for each character of the setup and bots in
 * the places left over. The constructor adds the clients and, if asked to, takes them through
 * lobby, map and spawning in that order. Game, Connector and Unit answer for whichever client is
 * selected, so work on the others goes through On, OnAll or OnEach. Time moves by Run in normal
 * frames or by SkipUntil in long ones, and both hold the bots still unless they are meant to
 * think.
 */
#include "tests/projects/skelvane/HuntMatch.h"

#include <algorithm>
#include <ranges>

#include "combat/health/IDamageProcessor.h"
#include "core/messages/Message.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "engine/physics/Body.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/IUI.h"
#include "units/bots/IAI.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

std::map<std::string, std::string> HuntMatch::WithoutFigures() {
  std::map<std::string, std::string> files;
  for (const char* name :
       {"Mona", "Irons", "Zevezad", "Tessa", "Tenzin", "Garik", "Lucky", "Bjorn", "Agatha"})
    files[std::string("Models/Meshes/") + name + ".obj"] = "v 0 0 0\nv 1 0 0\nv 0 1 0\nf 1 2 3\n";
  return files;
}

HuntMatch::HuntMatch(HuntMatchSetup setup) : setup_(std::move(setup)) {
  // merge keeps what is there already, so a model that the test supplies under one of these names
  // wins.
  if (setup_.map.empty()) setup_.files.merge(WithoutFigures());
  for (const std::string& character : setup_.characters) AddClient(character);
  // Set after the clients are added, so their logins run before the delay applies.
  SetDelay(setup_.delay);
  if (!setup_.starts) return;
  EnterLobby();
  FillLobby();
  LoadMap();
  Spawn();
}

void HuntMatch::AddClient(const std::string& character) {
  const size_t number = clients_.size();
  // Numbers below "places" give each client of each match a seed of its own: were places 5, match
  // seed 2 would yield 10, 11, 12 and so on. The device id gives each client its own account in
  // the store they share.
  HuntClient& client = network.Add(HuntSetup{.client = {.content = setup_.map.empty() ? "skelvane-field" : "",
                                                        .files = setup_.files,
                                                        .seed = setup_.seed * places + number},
                                             .store = store_,
                                             .device = "device" + std::to_string(number)});
  clients_.push_back(&client);
  client.Choose(character);
  // Game() is used without On here and below, which relies on the client just added being the
  // selected one.
  Game()->battles.GetData<DataLong>()->Set(setup_.battles);
  // Nothing may come between the player and the hub.
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.rateUs")->Set(true);
  const std::string map = setup_.map.empty() ? "scenes.battle.mansion" : setup_.map;
  // Just one battle map stays available, so the match cannot be played on another. Scenes that are
  // no battles are left alone.
  for (DataSceneSkelvane* scene : client.Profile()->scenes->ItemsOf<DataSceneSkelvane>()) {
    if (scene->IsBattle()) scene->Reference()->isAvailable = scene->ReferenceId() == map;
  }
  if (setup_.prepare) setup_.prepare(client);
  // Added in the order of the clients, so that the number of a client is also the number of its
  // player.
  ids_.push_back(Game()->MyPlayer()->Id());
}

// The way into the match

void HuntMatch::EnterLobby() {
  // The clients enter one after another: the first waits for 1 player in the room, the second for
  // 2.
  OnAll([&](int32_t number) {
    BehaviourBase::UI()->Reaction(Message::ToBattle, {});
    RunUntil("the client is in the room", [&] { return Connector()->PlayersCount() == number + 1; });
    Run(setup_.delay + 0.1);  // until the lobby lists the room as it is now
  });
}

void HuntMatch::AddBot() {
  Connector()->SendConnected(As<AIDispatcherSkelvane>(BehaviourBase::AIDispacther())->GetPlayer());
}

void HuntMatch::FillLobby() {
  // Drops bots of an earlier lobby and keeps the clients' ids at the front.
  ids_.resize(clients_.size());
  OnAll([&](int32_t) {
    while (Connector()->IsMaster() && Connector()->PlayersCount() < places) AddBot();
  });
  RunUntil("the lobby is full", [&] { return OnEach([] { return Connector()->PlayersCount() == places; }); });
  OnAll([&](int32_t) {
    for (auto [id, player] : Connector()->Players()) {
      // Each client lists the same players, so known ids are passed over. Bots come behind the
      // clients: with two clients, the first bot is player 2.
      if (std::ranges::count(ids_, id) == 0) ids_.push_back(id);
    }
  });
}

void HuntMatch::LoadMap() {
  SkipUntil("all have loaded the map", [] { return Connector()->Ready(); });
}

void HuntMatch::Spawn() {
  SkipUntil("all units are spawned", [] { return CurrentPage() == Page::GameMode; });
  Run(setup_.delay + 0.3);  // the objectives begin 0.2 s after the unit
}

// Time

void HuntMatch::Run(double seconds) {
  // Starting at half a frame rounds to the nearest number of frames and keeps rounding errors from
  // adding one: 0.1 s at 0.02 s a frame gives 5. Less than half a frame runs none.
  for (double time = network.frame / 2; time < seconds; time += network.frame) {
    network.Run(network.frame);
    if (!setup_.botsThink) OnAll([&](int32_t) { StopBots(); });
  }
}

void HuntMatch::WaitForCalm() {
  // Gives a panic that is about to begin the time to show, or the wait would end too early.
  Run(0.5);
  const auto isCalm = [&](int32_t player) {
    UnitControllerSkelvane* unit = Unit(player);
    // A player without a unit counts as calm, so a dead one does not block the wait.
    return !unit || !unit->HasCondition({UnitCondition::Panic});
  };
  RunUntil("nobody panics",
           [&] { return OnEach([&] { return std::ranges::all_of(std::views::iota(0, places), isCalm); }); });
}

// In long frames, which cost less.
void HuntMatch::SkipUntil(std::string_view what, const std::function<bool()>& holdsOnClient) {
  constexpr double longFrame = 0.1;
  const auto step = [&] {
    // Messages move first, so that the clients find them in the same step. After 300 steps, or 30
    // s, the wait gives up.
    network.carrier.Step(longFrame);
    OnAll([&](int32_t client) {
      Client(client).Frame(longFrame);
      if (!setup_.botsThink) StopBots();
    });
  };
  engine::RunUntil(
      what, [&] { return OnEach(holdsOnClient); }, step, 300);
}

// In every frame, since a new master gives the bots new brains.
void HuntMatch::StopBots() {
  // Reaches only the bots as the selected client knows them, which is why it is called through
  // OnAll.
  for (const int32_t team : {HuntTeams::survivors, HuntTeams::hunter}) {
    const auto* units = Game()->GetByTeam(team);
    if (!units) continue;
    for (IUnitController* unit : *units) {
      if (unit && unit->AI()) unit->AI()->SetEnabled(false);
    }
  }
}

void HuntMatch::RunUntil(std::string_view what, const std::function<bool()>& holds, double seconds) {
  // The limit is cut to whole frames: 1 s at 0.3 s a frame allows 3.
  engine::RunUntil(
      what, holds, [this] { Run(network.frame); }, static_cast<int>(seconds / network.frame));
}

// The clients

void HuntMatch::Quit(int32_t client) { network.End(*std::exchange(clients_.at(client), nullptr)); }

void HuntMatch::OnAll(const std::function<void(int32_t)>& act) {
  for (int32_t client = 0; client < std::ssize(clients_); client++) {
    if (!clients_[client]) continue;
    // Must live until act has returned, as it keeps the client selected.
    const auto on = On(client);
    act(client);
  }
}

bool HuntMatch::OnEach(const std::function<bool()>& holds) {
  bool holdsEverywhere = true;
  // After the first client that says no, the rest are not asked. With no clients left the answer
  // is true.
  OnAll([&](int32_t) { holdsEverywhere = holdsEverywhere && holds(); });
  return holdsEverywhere;
}

GameControllerSkelvane* HuntMatch::Game() { return As<GameControllerSkelvane>(BehaviourBase::GameManager()); }

ConnectorSkelvanePUN2* HuntMatch::Connector() {
  return As<ConnectorSkelvanePUN2>(BehaviourBase::Connector());
}

Page HuntMatch::CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }

// The units

UnitControllerSkelvane* HuntMatch::Unit(int32_t player) {
  for (const int32_t team : {HuntTeams::survivors, HuntTeams::hunter}) {
    const auto* units = Game()->GetByTeam(team);
    if (!units) continue;
    for (IUnitController* unit : *units) {
      // Compares ids, as each client has its own unit object for the same player. The result
      // belongs to the selected client and is null if neither team has the unit.
      if (unit && unit->Player()->Id() == Id(player)) return As<UnitControllerSkelvane>(unit);
    }
  }
  return nullptr;
}

UnitControllerSkelvane* HuntMatch::Hunter() {
  const auto* hunters = Game()->GetByTeam(HuntTeams::hunter);
  return hunters && !hunters->empty() ? As<UnitControllerSkelvane>(hunters->front().Get()) : nullptr;
}

int32_t HuntMatch::HostOf(int32_t player) {
  // Stays -1 when the unit is local to no client, so a caller that needs a host must make sure the
  // unit is spawned.
  int32_t host = -1;
  OnAll([&](int32_t client) {
    if (Unit(player) && Unit(player)->IsLocal()) host = client;
  });
  return host;
}

void HuntMatch::Move(int32_t player, const engine::Vector3& position, float yaw) {
  // Each client has its own copy of the unit, and moving only one would leave them in different
  // places. The unit must exist on all clients still playing.
  OnAll([&](int32_t) {
    engine::Transform* place = Unit(player)->Transform();
    place->SetPosition(position);
    place->SetEulerAngles({0, yaw, 0});
  });
}

void HuntMatch::Wound(int32_t player, float damage) {
  // The damage is dealt where the unit is local.
  const auto on = On(HostOf(player));
  IDamageProcessor* hitPoints = Unit(player)->DamageProcessor();
  const HitEvent hit{.target = hitPoints->ViewID(), .damage = damage, .ignoresArmor = true};
  // The event does not come back to its sender, so the host applies the same damage itself below.
  // The view id tells the others which unit is meant.
  Connector()->SendNetEventToOthers(NetEvent::Hit, hit.Write());
  hitPoints->ProcessDamage(nullptr, damage, true);
}

}  // namespace Morvik
