#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Animator;
class SceneObject;
class Transform;
struct Touch;
}  // namespace engine

namespace Morvik {

class CellPlimsk;
class DataLong;
class DataUnitsPlimsk;
class FieldPlimsk;

// The rolling piece. Each swipe sends it along its row or column, and it paints what it reaches.
class UnitPlimsk : public BehaviourBase {
 public:
  float speed = 10;                  // metres a second
  Ref<engine::Transform> modelRoot;  // carries the skin, and faces the way
  // Effects and sounds by their numbers; -1 is none.
  int32_t cellEffectId = -1;
  int32_t victoryEffectId = -1;
  int32_t cellSoundId = -1;
  Ref<engine::Animator> animator;  // with the trigger "victory"

  // Puts it on the first cell of a new board, which may be painted by that.
  void StartGame(FieldPlimsk* board);
  void EndGame() { inputEnabled_ = false; }
  void EnableInput(bool value) { inputEnabled_ = value; }

  void CheckInput(float x, float y);
  void Move(const std::string& direction);
  void Move(CellPlimsk* cell);
  void PlayEffectsCompete();

  bool IsRolling() const { return moveRoutine_.IsRunning(); }
  CellPlimsk* CurrentCell() const { return currentCell_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void ReadSwipe(const engine::Touch& touch);
  Routine MovePath(std::vector<Ref<CellPlimsk>> path);
  Routine MoveToCell(Ref<CellPlimsk> cell);
  void FinalMove(CellPlimsk* cell);
  void PlayEffectsOfCell();
  void OnChangeUnits();
  void Squash();
  DataLong* Moves();

  Ref<CellPlimsk> currentCell_;
  Ref<FieldPlimsk> field_;
  Ref<engine::SceneObject> model_;
  engine::Vector3 modelScale_;  // at rest
  Routine moveRoutine_;
  engine::Vector2 swipe_;  // the way of the finger since it came down or started a roll, in pixels
  bool isSwiped_ = false;  // whether it has started one
  Link<DataLong> dataMoves_;
  Link<DataUnitsPlimsk> dataUnits_;
  bool inputEnabled_ = false;
};

}  // namespace Morvik
