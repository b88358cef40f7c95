// What a drugged player sees and hears. None of it exists on any other client.

#include "projects/skelvane/queries/SpecialDispatcher.h"

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/scene/Instantiate.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/map/spawners/ISpawnObjectsContainer.h"
#include "projects/skelvane/map/spawners/SpecialPoint.h"
#include "projects/skelvane/map/spawners/SpecialPointsManager.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "ui/pages/IUI.h"
#include "units/controllers/IUnitController.h"
#include "units/spawning/Spawn.h"
#include "units/spawning/SpawnType.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// Nothing appears, vanishes or changes its size nearer to the player than this, in metres.
constexpr float objectDistance = 20, sizeDistance = 10;

bool OneIn(int32_t cases) { return ExtensionMethods::GetRandom(cases) == 0; }

float RandomWhole(int32_t count, bool bothSigns = false) {
  return static_cast<float>(ExtensionMethods::GetRandom(count, bothSigns));
}

// 0 while there is no player, so that everything counts as near.
float DistanceToPlayer(engine::Transform* place) {
  IUnitController* player = BehaviourBase::GameManager()->Current();
  return player ? player->Transform()->Position().DistanceTo(place->Position()) : 0;
}

// A fake hangs below its spawn like a child, so a spawn that still holds one from an earlier dose
// is not filled twice. Without a player the distance is 0 and no spawn qualifies.
bool IsEmptyAndUnseen(Spawn* spawn) {
  return spawn && spawn->object->IsActive() && spawn->transform->ChildCount() == 0 &&
         DistanceToPlayer(spawn->transform) >= objectDistance;
}

// About a fifth of those that are empty and unseen.
std::vector<Spawn*> DrawSpawns(const std::vector<Ref<Spawn>>& spawns) {
  const auto count = static_cast<int32_t>(spawns.size());
  std::vector<Spawn*> drawn;
  for (Spawn* spawn : spawns) {
    // Each spawn draws for itself, and count is the length of the whole list. With 10 spawns the
    // draws 0 and 1 pass, which is two in ten. Short lists get more than a fifth: a single spawn
    // can only draw 0 and passes whenever it is empty and unseen.
    if (IsEmptyAndUnseen(spawn) && ExtensionMethods::GetRandom(count) * 5 < count) drawn.push_back(spawn);
  }
  return drawn;
}

void AnimateCamera(const Params& request) {
  BehaviourBase::UI()->Reaction(Message::CameraAnimation, request);
}

}  // namespace

void SpecialDispatcher::SetIllusions(bool set) {
  // Set before the routines start, because their loops run only while it is true.
  bIllusions_ = set;
  // What is left of the last dose must neither run twice nor clear the new illusions away.
  for (const Routine& routine : {helicopters_, spiders_, cleaning_, sizes_}) routine.Stop();
  if (!set) {
    // Sound and camera end at once, but fakes and sizes are put right step by step, as the player
    // gets far enough away from them.
    StopIllusionEffects();
    Start(CleanIllusions(), &cleaning_);
    Start(RestoreSizes(), &sizes_);
    return;
  }
  ExtensionMethods::SafePlay(illusionAmbient, {transform, transform->Position()});
  // Without the map's manager there are no places for fakes. Sizes, sounds and camera effects
  // still work.
  if (manager_) {
    PlaceCages();
    PlacePickUps();
    PlaceGenerators();
    PlaceFirstAidKits();
  }
  ResizeSurvivors();
  Start(FlyHelicopters(), &helicopters_);
  Start(SendSpiders(), &spiders_);
  // camera_ is not among the routines stopped above. A second dose during the first lets it go on,
  // so that a distortion under way still reaches its own end.
  if (!camera_.IsRunning()) Start(DistortCamera(), &camera_);
}

void SpecialDispatcher::StopIllusionEffects() {
  ExtensionMethods::SafeStop(illusionAmbient);
  // The routine has to stop before the two resets. Otherwise it could start a new effect after
  // them, and once stopped it no longer ends the effect that it has begun.
  camera_.Stop();
  AnimateCamera({CameraAnimation::FieldOfView, true});
  AnimateCamera({CameraAnimation::Matrix, true});
}

// The objects have gone with their map.
void SpecialDispatcher::ForgetIllusions() {
  bIllusions_ = false;
  StopIllusionEffects();
  // camera_ is missing here because StopIllusionEffects has stopped it already.
  for (const Routine& routine : {helicopters_, spiders_, cleaning_, sizes_}) routine.Stop();
  illusions_.clear();
}

// Fake objects

engine::Transform* SpecialDispatcher::Place(engine::SceneObject* original, engine::Transform* point) {
  // A template may be null, for example when DrawPickUp finds no match. Nothing is placed then,
  // and callers must expect null.
  if (!original) return nullptr;
  engine::SceneObject* fake = engine::Instantiate(original, point);
  // CleanIllusions removes only what is listed here.
  illusions_.emplace_back(fake);
  return fake->transform;
}

void SpecialDispatcher::PlaceCages() {
  SpecialPointsManager::Points points = manager_->IllusionPoints();
  // The loop ends because GetAtRandom, by its last argument, takes the drawn point out of the
  // list. A point too near the player is used up without counting towards the three, so fewer
  // groups may appear. The list is a local copy, which leaves the manager's points for the next
  // dose.
  for (int32_t placed = 0; placed < 3 && !points.empty();) {
    engine::Transform* point = ExtensionMethods::GetAtRandom(points, 0, INT32_MAX, true);
    if (DistanceToPlayer(point) < objectDistance) continue;
    PlaceCagesAt(point);
    placed++;
  }
}

void SpecialDispatcher::PlaceCagesAt(engine::Transform* point) {
  constexpr float gap = 4;  // metres between two cages
  const auto placeCage = [&](float x, float z) {
    engine::Transform* cage = Place(cageIllusion, point);
    if (!cage) return;
    cage->SetLocalPosition({x, 0, z});
    // Turned by 0, 90, 180 or 270 degrees.
    cage->SetLocalEulerAngles({0, 90 * RandomWhole(4), 0});
  };
  auto* settings = point->object->Get<SpecialPoint>();
  // A point without settings has room for one cage only.
  const int32_t room = settings ? settings->Count() : 1;
  placeCage(0, 0);
  if (OneIn(2) && room > 1) placeCage(0, ExtensionMethods::GetNegative_50x50(gap));
  if (OneIn(3) && room > 2) {
    // The third cage is beside the first at z = 4 in half of the cases, and at -4 or 0 in a
    // quarter each. Its x is 4 metres off the middle, so it can't meet the first two, which both
    // have x = 0. It does not depend on the second cage having been placed.
    const float z = OneIn(2) ? gap : OneIn(2) ? -gap : 0;
    placeCage(ExtensionMethods::GetNegative_50x50(gap), z);
  }
}

void SpecialDispatcher::PlacePickUps() {
  for (Spawn* spawn : DrawSpawns(manager_->SpawnsPickUp())) Place(DrawPickUp(spawn), spawn->transform);
}

// Only what could really lie there on this map is believable.
engine::SceneObject* SpecialDispatcher::DrawPickUp(Spawn* spawn) {
  std::vector<SpawnType> kinds = SpawnObjectsContainer()->GetPossibleSpawns(spawn->spawnPointType);
  // Duplicates stay in, so a kind found in both lists has two entries in the draw.
  kinds.insert(kinds.end(), spawn->spawnType.begin(), spawn->spawnType.end());
  std::erase_if(kinds, [&](SpawnType kind) { return !SpawnsContains(kind); });
  const SpawnType kind = ExtensionMethods::GetAtRandom(kinds);
  for (engine::SceneObject* fake : illusionsPickUp) {
    auto* interactive = fake->GetBelow<InteractiveSimpleBehaviour>(true);
    if (interactive && interactive->type == kind) return fake;
  }
  return nullptr;
}

void SpecialDispatcher::PlaceGenerators() {
  for (Spawn* spawn : DrawSpawns(manager_->SpawnsGenerator())) {
    // On a map of electrical boxes every fake is a box. Elsewhere the spawn's own prefab decides,
    // by "Box" in its name with a capital B.
    const bool isBox = manager_->IsElectricalBoxes() ||
                       (spawn->customPrefab && spawn->customPrefab->name.find("Box") != std::string::npos);
    Place(isBox ? illusionElBox : illusionGenerator, spawn->transform);
  }
}

void SpecialDispatcher::PlaceFirstAidKits() {
  for (Spawn* spawn : manager_->SpawnsHeal()) {
    // No draw here: every empty and unseen place gets a kit.
    if (IsEmptyAndUnseen(spawn)) Place(illusionFirstAidKit, spawn->transform);
  }
}

Routine SpecialDispatcher::CleanIllusions() {
  while (!illusions_.empty()) {
    // Waiting comes first, so even distant fakes stay for a second after the dose ends. Fakes near
    // the player keep the loop alive for as long as he stays with them.
    co_await Seconds(1);
    for (engine::SceneObject* fake : illusions_) {
      if (fake && DistanceToPlayer(fake->transform) > objectDistance) engine::Scenes::Destroy(fake);
    }
    // A destroyed fake reads as null, and so does one that has gone in some other way, so neither
    // can hold up the end of the loop.
    std::erase_if(illusions_, [](engine::SceneObject* fake) { return !fake; });
  }
}

// Survivors of the wrong size

void SpecialDispatcher::ResizeSurvivors() {
  for (IUnitController* unit : UnitsOf(HuntTeams::survivors)) {
    // The player is at distance 0 from himself, so a drugged survivor never changes his own size.
    if (unit && OneIn(6) && DistanceToPlayer(unit->Transform()) > sizeDistance)
      unit->SetModelScale(0.8f + ExtensionMethods::GetRndF(0.3f));
  }
}

Routine SpecialDispatcher::RestoreSizes() {
  for (bool isAnyLeft = true; isAnyLeft;) {
    co_await Seconds(1);
    // Each round assumes that it is the last, until a survivor of the wrong size is found too near
    // to be changed unseen.
    isAnyLeft = false;
    for (IUnitController* unit : UnitsOf(HuntTeams::survivors)) {
      if (!unit || unit->ModelScale() == 1) continue;
      if (DistanceToPlayer(unit->Transform()) > sizeDistance) {
        unit->SetModelScale(1);
      } else {
        isAnyLeft = true;
      }
    }
  }
}

// What happens now and then

Routine SpecialDispatcher::FlyHelicopters() {
  constexpr float flightTime = 20;  // seconds
  while (bIllusions_) {
    co_await Seconds(1);
    // One chance in 30 each second makes a flight about every half minute. The loop does not wait
    // for the 20 seconds of a flight, so two may overlap.
    if (!OneIn(30) || !manager_ || !manager_->HelicopterSpawn() || !illusionHelicopter) continue;
    engine::SceneObject* helicopter =
        engine::Instantiate(illusionHelicopter, manager_->HelicopterSpawn()->transform);
    helicopter->transform->SetLocalEulerAngles({0, RandomWhole(360), 0});
    helicopter->transform->SetLocalPosition({0, RandomWhole(6), RandomWhole(30, true)});
    // The helicopter is not listed in illusions_. Its removal is left to the client's routines, so
    // it still happens when helicopters_ has been stopped.
    engine::Client::Current().routines.DestroyLater(helicopter, flightTime);
  }
}

Routine SpecialDispatcher::SendSpiders() {
  while (bIllusions_) {
    co_await Seconds(4);
    // One chance in 40 every 4 seconds, so about once in 160 seconds.
    if (OneIn(40)) UI()->Reaction(Message::SpiderEffect, {});
  }
}

// A dose either sways the picture, or widens it and brings the giant.
Routine SpecialDispatcher::DistortCamera() {
  // Drawn once for the whole run of the routine, so the two kinds of distortion never mix.
  const bool sways = OneIn(2);
  while (bIllusions_) {
    co_await Seconds(1);
    if (sways && OneIn(200)) {
      AnimateCamera({CameraAnimation::Matrix});
      // Lasts from 12 to 41 seconds. The effect has no duration of its own and must be ended by
      // the request that follows.
      co_await Seconds(12 + RandomWhole(30));
      AnimateCamera({CameraAnimation::Matrix, true});
      co_await Seconds(3);
    }
    if (!sways && OneIn(50)) {
      const float duration = 12 + RandomWhole(20);
      // This request carries its duration, so none is sent to end it. The routine waits just as
      // long, which keeps the giant away meanwhile.
      AnimateCamera({CameraAnimation::FieldOfView, duration});
      co_await Seconds(duration);
    }
    if (!sways && OneIn(cheatIllusions ? 10 : 100)) {
      Routine steps = GiantSteps();
      // Waits for the last step, so that the picture is not widened during the walk.
      co_await steps;
    }
  }
}

Routine SpecialDispatcher::GiantSteps() {
  for (int32_t left = ExtensionMethods::GetRandom(4, 11); left > 0; left--) {
    AnimateCamera({CameraAnimation::ViewPort});
    ExtensionMethods::SafePlay(soundGiantStep, {transform, transform->Position()});
    co_await Seconds(4 + ExtensionMethods::GetRndF(2));
  }
}

}  // namespace Morvik
