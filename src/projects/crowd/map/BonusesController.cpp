/*
 * Runs a routine that creates a batch of bonuses every bonusesTimer seconds. The list
 * bonusesOnScene_ is what the methods share: SpawnBonuses adds to it, RemoveBonus and StopRoutines
 * take from it, and GetNearBonus searches it. A template has to pass CheckFilter and a place has
 * to pass IsFree before a bonus is created.
 */
#include "projects/crowd/map/BonusesController.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Instantiate.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/map/IBonus.h"
#include "units/spawning/IRespawnController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void BonusesController::StartRoutines() {
  // The choice of an earlier match is dropped; the routine makes a new one only if the event is
  // running.
  eventBonus_ = nullptr;
  bonusesRoutine_.Stop();
  Start(BonusesRoutine(), &bonusesRoutine_);
}

void BonusesController::StopRoutines() {
  bonusesRoutine_.Stop();
  // The list is emptied before the loop, which walks over the old content, so a RemoveBonus during
  // the destruction can't disturb it.
  for (engine::SceneObject* bonus : std::exchange(bonusesOnScene_, {})) {
    if (bonus) engine::Scenes::Destroy(bonus);
  }
}

engine::SceneObject* BonusesController::GetNearBonus(const engine::Vector3& position) {
  engine::SceneObject* nearest = nullptr;
  float least = engine::Physics::endless;
  for (engine::SceneObject* bonus : bonusesOnScene_) {
    // An entry whose object is gone gets the least distance so far and is skipped by the next
    // test. With no entry left the result is null.
    const float distance = bonus ? bonus->transform->Position().DistanceTo(position) : least;
    if (distance >= least) continue;
    nearest = bonus;
    least = distance;
  }
  return nearest;
}

bool BonusesController::IsFree(const engine::Vector3& place) {
  constexpr float room = 0.5f, atOnce = 8;  // metres
  auto* mine = As<PlayerCrowd>(GameManager()->GetPlayer(0));
  // A place 7 metres from the player is refused, one at 8 is not. Without a crowd for player 0
  // only the sphere test counts.
  if (mine && mine->transform->Position().DistanceTo(place) < atOnce) return false;
  return !engine::Physics::CheckSphere(place, room, engine::Layers::Mask({"Pickup"}));
}

void BonusesController::RemoveBonus(engine::SceneObject* bonus) { std::erase(bonusesOnScene_, bonus); }

bool BonusesController::CheckFilter(IBonus* bonus) {
  if (!bonus) return true;
  for (GameEventProcessor& filter : filters) {
    // The first filter whose event is running decides alone; those after it are not asked.
    if (filter.Check()) return filter.CheckBonusType(bonus->Type());
  }
  return true;
}

Routine BonusesController::BonusesRoutine() {
  // Chosen once, before the loop, so that all batches of the match use the same template.
  if (bonusEventProcessor.Check()) eventBonus_ = ExtensionMethods::RandomElement(bonuses);
  while (true) {
    SpawnBonuses();
    co_await Seconds(bonusesTimer);
  }
}

void BonusesController::SpawnBonuses() {
  // The limit is tested once for each batch, not for each bonus.
  if (std::ssize(bonusesOnScene_) >= bonusesMax) return;
  IRespawnController* spawns = OptionalServices::RespawnController();
  // The value is asked for anew before each pass. With 2.4, 1.7 and 1.5 there are two passes,
  // since 1.5 is not above 2. A pass that creates nothing counts too.
  for (int32_t i = 0; bonusesRandom->RandomValue() > static_cast<float>(i); i++) {
    engine::SceneObject* original = eventBonus_ ? eventBonus_ : ExtensionMethods::RandomElement(bonuses);
    if (!original || !CheckFilter(original->Get<IBonus>())) continue;
    engine::Transform* place = spawns ? spawns->GetPoint(-1, 2) : nullptr;
    // Without a point the whole batch ends, while an occupied point costs only this pass.
    if (!place) return;
    if (!IsFree(place->Position())) continue;
    bonusesOnScene_.emplace_back(engine::Instantiate(original, place->Position(), place->Rotation()));
  }
}

void BonusesController::Describe(engine::Type& type) {
  type.Field("bonuses", &BonusesController::bonuses);
  type.Field("bonusesTimer", &BonusesController::bonusesTimer);
  type.Field("bonusesRandom", &BonusesController::bonusesRandom);
  type.Field("bonusesMax", &BonusesController::bonusesMax);
  type.Field("bonusEventProcessor", &BonusesController::bonusEventProcessor);
  type.Field("filters", &BonusesController::filters);
}
ENGINE_TYPE(BonusesController)

}  // namespace Morvik
