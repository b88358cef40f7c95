#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class IPrice;
class ReferenceRewardUniversal;
class SpawnTraffic;

// A level of the taxi game: a road of blocks with its traffic, the passenger who waits, and what a run earns.
class LevelTraffic : public BehaviourBase {
 public:
  Ref<SpawnTraffic> playerSpawn;  // left out, the first one of team 0

  // Finds the lanes.
  void Init();
  SpawnTraffic* PlayerSpawn() const { return playerSpawn; }
  void StartSpawn();
  void ResetSpawns();
  void DeleteCrashes();
  // Two sets of houses, for both ends of the road.
  void CreateBuildings(engine::SceneObject* start, engine::SceneObject* end);
  // Takes the place of the one before.
  void CreatePassenger(engine::SceneObject* passenger);
  engine::SceneObject* Passenger() const { return passenger_; }

  // With the level's reward, of which this run's bonuses are shares.
  void StartGame(IPrice* reward);
  void EndGame() {}
  void AddBonus(double amount) { additionalBonus_ += amount; }
  void ResetBonus();
  void AddNearMissBonus();
  // Each is worked out once a run, when it is first asked for.
  ReferenceRewardUniversal* RewardBonus();
  ReferenceRewardUniversal* RewardNearMissOnce();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  ReferenceRewardUniversal* Share(double amount) const;

  std::vector<Ref<SpawnTraffic>> spawns_;
  Ref<engine::SceneObject> passenger_;
  Ref<IPrice> reward_;
  double additionalBonus_ = 0;
  Ref<ReferenceRewardUniversal> rewardBonus_;
  Ref<ReferenceRewardUniversal> rewardNearMissOnce_;
};

// Marks a level.
class LevelRestorable : public BehaviourBase {};

}  // namespace Morvik
