#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "projects/minor/wendrake/road/DifficultPreset.h"
#include "projects/minor/wendrake/road/LevelPreset.h"
#include "projects/minor/wendrake/road/LevelResque.h"
#include "projects/minor/wendrake/road/UnitResque.h"
#include "services/ads/interstitials/InterstialAdsHelper.h"

namespace Morvik {
class DataLevel;
class DataLevels;
class DataLong;
}  // namespace Morvik

namespace Morvik::WENDRAKE {

class CameraSystemResque;

// Builds the road and the column when the main page comes, and decides after each arrival whether somebody
// joins, the level is won or the run is over.
class GameControllerResque : public StaticBehaviour, public virtual IRoadGame {
 public:
  static constexpr int32_t firstColumn = 5;  // animals
  static constexpr int32_t lastStage = 6;    // the level is won when the tail gets there

  std::string unitPath = "Prefabs/Units/units.logic";
  std::vector<DifficultPreset> diffculties;
  std::vector<Ref<engine::SceneObject>> animals;  // their looks
  std::vector<LevelPreset> presets;               // one of them for each road
  ReferenceGetter points, money, bestPoints;
  Ref<InterstialAdsHelper> interstialAdsHelper = New<InterstialAdsHelper>();

  Ref<LevelResque> currentLevel;
  std::vector<Ref<UnitResque>> currentUnits;  // the column, from its head
  int32_t counts = firstColumn;               // animals with which the next run begins

  Morvik::StaticType StaticType() override { return StaticType::GameManager; }
  void Reaction(Message message, const Params& parameters) override;
  void PrepareToStartGame();
  void StartGame(bool revive);
  void IncrementPoints() override;
  void IncrementMoney() override;
  void StopAll();

  // By their difficulty; of two with the same one the later counts.
  const engine::Map<int32_t, DifficultPreset>& DifficultPresets();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  static DataLong* Herd();
  static DataLong* Score();
  Routine Build();
  // False, with a line in the log, when the level can't be built.
  bool BuildLevel();
  void BuildColumn();
  // Makes somebody a unit of the player.
  void InitUnit(int32_t index, UnitResque* unit);
  void OnEndMove(RoadUnit* unit, bool result);
  void OnCrash(RoadUnit* unit);
  void OnWin();
  void ForgetRun();
  void TakeAnimal();
  void BeginRun();

  Routine begin_;
  Ref<DataLevel> currentDataLevel_;  // for which the road was laid,
  int32_t laidFor_ = 0;              // and for how many animals
  Link<DataLevels> dataLevels_;
  Link<CameraSystemResque> cameraSystem_;
  engine::Map<int32_t, DifficultPreset> difficultPresets_;
};

}  // namespace Morvik::WENDRAKE
