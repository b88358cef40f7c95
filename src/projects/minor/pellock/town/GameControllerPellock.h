#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "projects/minor/pellock/town/UnitPellock.h"
#include "projects/minor/wendrake/road/IRoadGame.h"
#include "world/flow/GameManager.h"

namespace Morvik::PELLOCK {

class DataScenePellock;
class LevelGenerator;

// Lays the road of the current level for the main page and after a crash, puts a car on each slot of its
// first section, and follows them to the last one.
//
// Two keys are for developers: G lays another road and adds a second set of cars, and P marks one slot after
// the other.
class GameControllerPellock : public GameManager, public virtual WENDRAKE::IRoadGame {
 public:
  static constexpr int32_t lastBlock = 6;  // the level is complete when the car of line 0 gets there

  std::vector<Ref<UnitPellock>> currentUnits;
  std::string carPath = "Prefabs/vehicles/vehicles.logic";
  std::vector<Ref<engine::SceneObject>> cars;  // the kinds that there are, for the notice at the end
  ReferenceGetter soft;                        // what a coin is worth 1 of
  int32_t carsCount = 5;                       // for which a section has room
  int32_t counts = -1;                         // cars without which no run starts
  Ref<DataScenePellock> currentDataLevel;      // for the result page

  void Reaction(Message message, const Params& parameters) override;
  void PrepareToStartGame();
  void StartGame(bool revive);
  void GenerateCars();
  void InitUnit(int32_t index, UnitPellock* unit);
  void OnEndMove(WENDRAKE::RoadUnit* unit, bool result);
  void StopAll();
  void IncrementMoney() override;
  void IncrementPoints() override {}

  LevelGenerator* Generator() const { return generator_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  Routine CleanUp();
  void LayRoad();
  void ChooseWorkshop();
  UnitPellock* CreateCar();
  void BeginRun();
  void OnWin();
  void MarkNextSlot();

  Ref<LevelGenerator> generator_;
  Routine begin_;
  bool hasCrashed_ = false;     // until the next road is laid
  bool isRoadNew_ = false;      // nobody has driven on it: the main page keeps it behind other windows
  bool hasShownPlace_ = false;  // the complete one, at the end of the last road: the next one follows
  // Of the marks.
  int32_t curSection_ = 0, curPoint_ = 0;
  std::vector<Ref<engine::SceneObject>> cubes_;
};

}  // namespace Morvik::PELLOCK
