#pragma once

#include <vector>

#include "data/references/ReferenceGetter.h"
#include "projects/traffic/cars/GameManagerCars.h"
#include "projects/traffic/taxi/run/InterstitialCheckerQuintarra.h"
#include "screens/hud/BattleResult.h"

namespace engine {
class Light;
class Material;
}  // namespace engine

namespace Morvik {

class DataLevel;
class DataLevels;
class DataUnitsTraffic;
class LevelTraffic;
class VehicleTraffic;

// The taxi game: it builds the current level, puts the taxi on its way, starts its runs and reports how they
// ended.
class GameControllerTraffic : public GameManagerCars {
 public:
  std::vector<Ref<engine::SceneObject>> buildings;   // two of them stand at the ends of a level
  std::vector<Ref<engine::SceneObject>> passengers;  // one of them waits
  Ref<engine::Material> levelMaterial;               // these take the level's textures
  Ref<engine::Material> roadMaterial;
  Ref<engine::Light> sun;
  Ref<RateUsHelperQuintarra> rateUsHelper = New<RateUsHelperQuintarra>();
  Ref<InterstitialCheckerQuintarra> interstitialChecker = New<InterstitialCheckerQuintarra>();
  Ref<engine::Transform> follower;    // goes with the taxi
  Ref<engine::Transform> spawnPoint;  // where the taxi waits while a level loads
  ReferenceGetter pickedUp;           // a number: the stage on whose road nothing lies any more
  ReferenceGetter announced;          // a number: the stage at which the player last saw a new car

  void Reaction(Message message, const Params& parameters) override;

  // Of the first page of the message, which is asked for when all stands.
  void PrepareToStartGame(bool showLoading, const Params& parameters);
  void StartGame(bool revive);
  void OnEndMove(VehicleTraffic* vehicle, bool result);

  IInterstitialChecker* InterstitialChecker() override { return interstitialChecker; }
  engine::Transform* CurrentTransform() override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  void ToHangar(const Params& parameters);
  void PayWonRun();
  void AnnounceUnlockedCars();
  int64_t Stage() const;
  Routine Prepare(Params parameters);
  bool BuildLevel();
  void HideUselessRewards();
  void DressLevel();
  void PlaceTaxi(bool isSameLevel);
  void MakeTaxi();
  engine::Dictionary* LevelReport();  // what all reports about a level say

  Ref<LevelTraffic> currentLevel_;
  Ref<VehicleTraffic> currentUnit_;
  Link<DataUnitsTraffic> dataUnits_;
  Link<DataLevels> dataLevels_;
  Link<DataLevel> currentDataLevel_;
  Routine begin_;
  int32_t repeat_ = 0;  // how often the level was prepared again in a row
  float startTime_ = 0;
  int32_t reviveCount_ = 0;
  BattleResult result_ = BattleResult::Exit;
  bool asksForRating_ = false;
};

}  // namespace Morvik
