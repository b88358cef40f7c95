#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "projects/traffic/cars/GameManagerCars.h"
#include "projects/traffic/launch/run/InterstitialCheckerVelkarro.h"

namespace Morvik {

class VehiclePursuit;

// The pursuit: cars hunt the player until enough of them have wrecked themselves. The launch game derives
// from it, with steps of its own.
class GameControllerPursuit : public GameManagerCars {
 public:
  int32_t enemiesCount = 2;  // at a time
  int32_t targetCount = 20;  // to be wrecked
  Ref<VehiclePursuit> currentUnit;
  std::vector<ReferenceGetter> randomVehicles;  // cars whose models the enemies wear
  Ref<InterstitialCheckerVelkarro> interstitialChecker = New<InterstitialCheckerVelkarro>();

  void Reaction(Message message, const Params& parameters) override;

  // The steps of a run.
  virtual void OnCounterStart() {}
  virtual Routine PostUpdateStatistics();
  virtual void StartBattle();
  virtual void StartGame(bool revive);
  virtual void PrepareToStartGame(bool showLoading, const Params& parameters);
  virtual void InitStageLogic() {}
  virtual engine::Transform* GetSpawnPoint();
  virtual void AfterLoading() {}
  virtual void ShowResult(VehiclePursuit* vehicle, bool result);

  // On free ground around the player. It waits for its start.
  VehiclePursuit* SpawnNewEnemy(int32_t index);
  // With the wrecks of this run.
  const std::vector<Ref<VehiclePursuit>>& Enemies() const { return enemies_; }
  // Of an enemy, and of the player.
  void OnDead(VehiclePursuit* vehicle, bool result);
  void OnEndMove(VehiclePursuit* vehicle, bool result) { ShowResult(vehicle, result); }

  IInterstitialChecker* InterstitialChecker() override { return interstitialChecker; }
  engine::Transform* CurrentTransform() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;
  // The launch game goes on from there by itself.
  virtual void ToHangar(const Params& parameters);

  Routine begin_;  // while a run is prepared

 private:
  void ClearEnemies();
  engine::Vector3 PlaceForEnemy() const;
  void ReportProgress();
  float Progress() const;

  std::vector<Ref<VehiclePursuit>> enemies_;
  bool ended_ = false;  // the result was asked for
  int32_t currentCount_ = 0;
};

}  // namespace Morvik
