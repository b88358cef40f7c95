// Questions about the units of a match, and the random set-up of its map.

#include "projects/skelvane/queries/SpecialDispatcher.h"

#include <limits>

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/ISpawnObjects.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "media/sound/SoundGetter.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/map/escapes/ElevatorManager.h"
#include "projects/skelvane/map/spawners/SpecialPointsManager.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::Vector3;

namespace {

// Stands for "nobody" as a distance, so that any test for being nearer than a limit fails by
// itself.
constexpr float nobodyNear = std::numeric_limits<float>::max();
constexpr std::string_view mansion = "scenes.battle.mansion", hospital = "scenes.battle.hospital";

// Accepts null and units without a player, so it can run over a team's list as it is.
bool IsFree(IUnitController* unit) { return unit && unit->Player() && unit->Player()->IsFree(); }

float DistanceTo(IUnitController* unit, const Vector3& from) {
  return unit->Transform()->Position().DistanceTo(from);
}

}  // namespace

void SpecialDispatcher::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void SpecialDispatcher::Reaction(Message message, const Params& parameters) {
  if (message == Message::LevelLoaded) OnLevelLoaded(parameters.Get<DataSceneSkelvane>());
  if (message == Message::EndGame) StopIllusionEffects();
  // What follows concerns network events only. Their NetEvent travels in the same Params as their
  // values, which does not disturb Sync, as it reads by type.
  if (message != Message::NetMessageReceive) return;
  const auto netEvent = parameters.Get<NetEvent>();
  if (netEvent == NetEvent::MapObjectsSync) Sync(parameters);
  // PlayersLoaded may come again while the routine waits, and a second one would send a second
  // set-up.
  if (netEvent == NetEvent::PlayersLoaded && !setUp_.IsRunning()) Start(SendSetUp(), &setUp_);
}

// The service outlives the match, and must take nothing of it into the next one.
void SpecialDispatcher::OnLevelLoaded(DataSceneSkelvane* scene) {
  scene_ = scene;
  // Must stop before isSetUp_ is cleared. A routine left waiting from the last match would take
  // the false for its own and send a set-up into the new one.
  setUp_.Stop();
  isSetUp_ = false;
  syncParam_ = {};
  // Spawners have to register after this message, since those already in the list are dropped.
  spawnObjects_.clear();
  if (scene && scene->MapType() == MapType::Hangar) ForgetIllusions();
}

// The units

const std::vector<Ref<IUnitController>>& SpecialDispatcher::UnitsOf(int32_t team) {
  // Gives the reference something lasting to point to when the game has no list for the team.
  static const std::vector<Ref<IUnitController>> nobody;
  const auto* units = GameManager()->GetByTeam(team);
  return units ? *units : nobody;
}

// A team of -1 searches both sides. Free and imprisoned units count, others are passed over. dist
// is output only: whatever comes in is overwritten, and with nobody found it is nobodyNear and the
// result is null. Of two units at the same distance the first found wins, so a survivor goes
// before the hunter.
IUnitController* SpecialDispatcher::GetClosestUnit(const Vector3& from, float& dist, int32_t team) {
  IUnitController* closest = nullptr;
  dist = nobodyNear;
  for (const int32_t side : {HuntTeams::survivors, HuntTeams::hunter}) {
    if (team != -1 && team != side) continue;
    for (IUnitController* unit : UnitsOf(side)) {
      if (!unit || !(IsFree(unit) || unit->PlayerHasState(PlayerState::Imprisoned))) continue;
      const float distance = DistanceTo(unit, from);
      if (distance >= dist) continue;
      closest = unit;
      dist = distance;
    }
  }
  return closest;
}

float SpecialDispatcher::GetClosestUnitDist(const Vector3& from, int32_t team) {
  // The 0 is never returned, as GetClosestUnit always sets the distance.
  float distance = 0;
  GetClosestUnit(from, distance, team);
  return distance;
}

int32_t SpecialDispatcher::GetFreeUnits() {
  return static_cast<int32_t>(std::ranges::count_if(UnitsOf(HuntTeams::survivors), IsFree));
}

// Unlike GetClosestUnit, this takes hunters in whatever state they are. One exactly at the range
// is included.
std::vector<Ref<IUnitController>> SpecialDispatcher::GetMansInRange(const Vector3& from, float range) {
  std::vector<Ref<IUnitController>> near;
  for (IUnitController* hunter : UnitsOf(HuntTeams::hunter)) {
    if (hunter && DistanceTo(hunter, from) <= range) near.emplace_back(hunter);
  }
  return near;
}

float SpecialDispatcher::MinDistanceToMan(const Vector3& from) {
  float least = nobodyNear;
  for (IUnitController* hunter : UnitsOf(HuntTeams::hunter)) {
    if (hunter) least = std::min(least, DistanceTo(hunter, from));
  }
  // Still nobodyNear when there is no hunter.
  return least;
}

// The map's places

ISpecialPointsManager* SpecialDispatcher::GetSpecialPointsManager() { return manager_; }

void SpecialDispatcher::SetSpecialPointsManager(ISpecialPointsManager* manager) {
  manager_ = As<SpecialPointsManager>(manager);
}

engine::Transform* SpecialDispatcher::GetFreePoint(bool, Corner corner) {
  constexpr float clearance = 10;  // metres
  if (!manager_) return nullptr;
  // A reference into the manager, which is what makes the removal below last. A survivor 9 metres
  // away removes a point, one at exactly 10 leaves it. With no survivor to measure, the distance
  // is nobodyNear and no point goes for being too near. The hunter's distance plays no part.
  SpecialPointsManager::Points& points = manager_->GetPoints(corner);
  std::erase_if(points, [&](engine::Transform* point) {
    return !point || GetClosestUnitDist(point->Position(), HuntTeams::survivors) < clearance;
  });
  return ExtensionMethods::GetAtRandom(points);
}

void SpecialDispatcher::AddObject(ISpawnObjects* spawnObjects) {
  // A spawner without an id is reported but not kept, so SpawnsContains does not know of it.
  if (!spawnObjects->Id().empty()) return spawnObjects_.push_back(spawnObjects);
  DebugTools::ErrorTo(this, DebugSubject::DEV1, DebugSubject::DEV2,
                      "{0} SpawnObjects.Id.IsNullOrEmpty()!!! PLEASE CLICK DEV TOOLS-> INIT NET ON SCENE {1}",
                      spawnObjects->QuestID(), engine::Client::Current().scenes.Name());
}

bool SpecialDispatcher::SpawnsContains(SpawnType type) {
  // The links may have become empty since the spawners registered.
  return std::ranges::any_of(spawnObjects_,
                             [&](ISpawnObjects* spawner) { return spawner && spawner->Type() == type; });
}

// The set-up

std::string SpecialDispatcher::MapId() { return scene_ ? scene_->ReferenceId() : ""; }

// Every client waits for the set-up, so that a new master sends it if the old one left too soon.
Routine SpecialDispatcher::SendSetUp() {
  do {
    // The wait comes before both tests, so a set-up that arrives in the meantime ends the routine
    // before it can send another. isSetUp_ is not set here but in Sync, when the event is
    // received.
    co_await FrameEnd();
    if (isSetUp_) co_return;
  } while (!Connector()->IsMaster());
  Connector()->SendNetEvent(NetEvent::MapObjectsSync, DrawSetUp());
}

// Sync must read what is packed here: one bool for the mansion, a bool and 20 delays for the
// hospital. Other maps send an empty set-up, which still makes Sync mark the match as set up and
// so ends the waiting on each client that receives it.
Params SpecialDispatcher::DrawSetUp() {
  if (MapId() == mansion) return {ExtensionMethods::_50x50()};
  if (MapId() != hospital) return {};
  std::vector<int32_t> elevatorDelays(20);
  for (int32_t& seconds : elevatorDelays) seconds = ExtensionMethods::GetRandom(2, 13);
  return {ExtensionMethods::_50x50(), elevatorDelays};
}

void SpecialDispatcher::Sync(const Params& parameters) {
  // Kept even from a repeated set-up, although the test below then stops anything from being
  // applied again.
  syncParam_ = parameters;
  // A second set-up could take away the mansion's other gates too.
  if (std::exchange(isSetUp_, true)) return;
  // The coin was tossed by the sender, so all receivers remove the same gates: true takes those
  // marked 1, false those marked 0.
  if (MapId() == mansion) RemoveGates(parameters.Get<bool>() ? '1' : '0');
  if (MapId() != hospital) return;
  if (auto* elevator = engine::Client::Current().scenes.First<ElevatorManager>()) elevator->Sync(parameters);
}

void SpecialDispatcher::RemoveGates(char mark) {
  IQuest* gates = QuestDispatcher()->GetQuestByID("quests.gates.open");
  if (!gates) return;
  // Goes through a copy, because destroying a gate may change the quest's own list during the
  // loop.
  for (IQuestObject* gate : std::vector(gates->Objects())) {
    engine::SceneObject* node = gate ? gate->Transform()->object : nullptr;
    // The mark may stand anywhere in the name. A gate called "Gate_10" would match both marks and
    // go in either case, so a name should hold only one of the two digits.
    if (node && node->name.find(mark) != std::string::npos) engine::Scenes::Destroy(node);
  }
}

// Registers the public settings only. What changes during a match, such as illusions_ or isSetUp_,
// is left out.
void SpecialDispatcher::Describe(engine::Type& type) {
  type.Field("debugEnabled", &SpecialDispatcher::debugEnabled);
  type.Field("cageIllusion", &SpecialDispatcher::cageIllusion);
  type.Field("illusionsPickUp", &SpecialDispatcher::illusionsPickUp);
  type.Field("illusionGenerator", &SpecialDispatcher::illusionGenerator);
  type.Field("illusionElBox", &SpecialDispatcher::illusionElBox);
  type.Field("illusionFirstAidKit", &SpecialDispatcher::illusionFirstAidKit);
  type.Field("illusionHelicopter", &SpecialDispatcher::illusionHelicopter);
  type.Field("illusionAmbient", &SpecialDispatcher::illusionAmbient);
  type.Field("soundGiantStep", &SpecialDispatcher::soundGiantStep);
  type.Field("cheatIllusions", &SpecialDispatcher::cheatIllusions);
}
ENGINE_TYPE(SpecialDispatcher)

}  // namespace Morvik
