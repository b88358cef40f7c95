/*
 * Runs the traffic lanes of a level, places its buildings and passenger, and turns a run's bonuses
 * into rewards. Init has to come before the spawn calls, which work on the list it fills. For the
 * earnings, StartGame sets the base reward, AddBonus and AddNearMissBonus add to a plain sum, and
 * RewardBonus makes a reward of that sum.
 */
#include "projects/traffic/taxi/level/LevelTraffic.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/taxi/level/SpawnTraffic.h"

namespace Morvik {

void LevelTraffic::WhenStarted() {
  Init();
  StartSpawn();
}

void LevelTraffic::Init() {
  spawns_.clear();
  for (SpawnTraffic* spawn : object->GetAllBelow<SpawnTraffic>(true)) spawns_.push_back(spawn);
  // A spawn set beforehand wins over the search; if no lane has team 0, playerSpawn stays empty.
  if (playerSpawn) return;
  const auto first = std::ranges::find(spawns_, 0, [](const auto& spawn) { return spawn->team; });
  if (first != spawns_.end()) playerSpawn = *first;
}

void LevelTraffic::StartSpawn() {
  for (SpawnTraffic* spawn : spawns_) {
    if (spawn->team == 1) spawn->Spawn();
  }
}

void LevelTraffic::ResetSpawns() {
  for (SpawnTraffic* spawn : spawns_) {
    if (spawn->team > 0) spawn->ResetSpawn();
  }
}

void LevelTraffic::DeleteCrashes() {
  for (SpawnTraffic* spawn : spawns_) {
    if (spawn->team == 1) spawn->DeleteCrashes();
  }
}

void LevelTraffic::CreateBuildings(engine::SceneObject* start, engine::SceneObject* end) {
  const auto put = [this](engine::SceneObject* building, std::string_view path) {
    engine::Transform* anchor = transform->Find(path);
    // Where the path isn't found, the building hangs on the level itself.
    ExtensionMethods::SetParentEmpty(building->transform, anchor ? anchor : transform);
  };
  put(start, "Blocks/block.start/building");
  put(end, "Blocks/block.final/building");
}

void LevelTraffic::CreatePassenger(engine::SceneObject* passenger) {
  if (passenger_) engine::Scenes::Destroy(passenger_);
  passenger_ = passenger;
  const engine::Transform* blocks = transform->Find("Blocks");
  engine::Transform* first = blocks ? blocks->Child(0) : nullptr;
  engine::Transform* place = first ? first->Find("passenger") : nullptr;
  ExtensionMethods::SetParentEmpty(passenger->transform, place ? place : transform);
}

void LevelTraffic::StartGame(IPrice* reward) {
  reward_ = reward;
  // Drops the shares made from the last reward; the sum in additionalBonus_ is left to ResetBonus.
  rewardBonus_ = rewardNearMissOnce_ = nullptr;
}

void LevelTraffic::ResetBonus() {
  additionalBonus_ = 0;
  rewardBonus_ = nullptr;
}

void LevelTraffic::AddNearMissBonus() {
  if (ReferenceRewardUniversal* reward = RewardNearMissOnce()) AddBonus(reward->GetAmount(Profile(), 1));
}

ReferenceRewardUniversal* LevelTraffic::Share(double amount) const {
  // Works on a clone, so the level's own reward keeps its amount. The result is null if there is
  // no reward or it is of another type.
  auto* share = reward_ ? As<ReferenceRewardUniversal>(reward_->Clone()) : nullptr;
  if (share) share->SetAmount(engine::Maths::Round(amount));
  return share;
}

ReferenceRewardUniversal* LevelTraffic::RewardNearMissOnce() {
  constexpr double share = 0.1;
  // A reward of 50 gives a share of 5, while one of 4 gives 0.4, which is rounded to 0.
  if (!rewardNearMissOnce_ && reward_) rewardNearMissOnce_ = Share(reward_->Amount() * share);
  return rewardNearMissOnce_;
}

ReferenceRewardUniversal* LevelTraffic::RewardBonus() {
  // Fixed at the first call: a bonus added later doesn't change it.
  if (!rewardBonus_) rewardBonus_ = Share(additionalBonus_);
  return rewardBonus_;
}

void LevelTraffic::Describe(engine::Type& type) { type.Field("playerSpawn", &LevelTraffic::playerSpawn); }
ENGINE_TYPE(LevelTraffic)
ENGINE_TYPE(LevelRestorable)

}  // namespace Morvik
