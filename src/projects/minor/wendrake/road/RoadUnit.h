#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Event.h"
#include "projects/minor/wendrake/road/IRoadGame.h"
#include "projects/minor/wendrake/road/TargetPointResque.h"

namespace engine {
class Animator;
class Body;
}  // namespace engine

namespace Morvik::WENDRAKE {

// Somebody who moves along a road, always straight ahead: an animal or a car from place to place, while the
// player holds a finger on the screen; or a vehicle of the traffic, which has no places.
//
// A road has stages, and each stage has places in a row. The units of a column are linked, and NextUnit leads
// to its tail: nobody starts before the tail has arrived, or leaves a stage before the tail has entered it.
class RoadUnit : public BehaviourBase {
 public:
  // The tag of what it touches decides what that means.
  static constexpr const char* obstacleTag = "Collider";
  static constexpr const char* endTag = "EndPoint";
  static constexpr const char* exitTag = "Exit";
  static constexpr const char* moneyTag = "Money";

  // It has arrived (true) or crashed. Raised by Stop.
  engine::Event<RoadUnit*, bool> OnEndMove;

  Ref<engine::SceneObject> model;
  Ref<engine::Transform> modelParent;
  Ref<engine::Body> rigidbody;
  Ref<Clamper> speed = New<Clamper>(10.0f, 10.0f, 10.0f);  // metres a second; each start is at the minimum
  float acceleration = 5;                                  // metres a second, each second
  float fullDistance = 0, currentDistance = 0;             // behind DistancePercent

  Ref<IRoadGame> GameController;     // none: it takes nothing
  Ref<TargetPointResque> OldTarget;  // where it stands; free as soon as it sets out
  Ref<RoadUnit> PrevUnit;            // the one ahead in the column
  int32_t Index = 0;                 // its own place in each stage
  int32_t CurrentStage = 0;
  int32_t CurrentIndex = 0;  // the place of its stage for which it heads
  bool IsMe = false;         // the player's
  bool OnTarget = false;
  bool InputOn = false;     // it goes on when the player says so
  float TimeSetTarget = 0;  // game time of the last change of its target

  bool CanMove() const { return canMove_; }
  void SetCanMove(bool value);
  TargetPointResque* Target() const { return target_; }
  void SetTarget(TargetPointResque* target);
  RoadUnit* NextUnit() const { return nextUnit_; }
  // The other one gets this unit as its PrevUnit.
  void SetNextUnit(RoadUnit* unit);
  RoadUnit* Tail();

  // From its own place in the stage.
  void StartGame();
  void Revive() {}
  // Onto the ground below the position.
  void SetPosition(const engine::Vector3& position);
  // Takes the place of the one before, on the layer of the player's units or of all others.
  void SetModel(engine::SceneObject* value);
  void Stop(bool result) { OnEndMove(this, result); }
  void Crash();
  // How much of its way it has behind it, 0 to 1.
  float DistancePercent() const;
  // The one ahead has had its target for a moment.
  bool CheckTime() const;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void WhenTriggerEntered(engine::Collider* other) override;

  // How many places the stage has; 0 where it has none to walk along.
  virtual int32_t PlacesIn(int32_t stage) = 0;
  virtual TargetPointResque* PlaceAt(int32_t stage, int32_t index) = 0;
  // Whether the column ahead lets it take the next step.
  virtual bool MayStep() { return true; }
  virtual bool IsFacingAhead() { return true; }
  virtual void Turn() {}
  // For developers who wonder why it stands still.
  virtual void Explain(const char* /*reason*/) {}

 private:
  static bool IsCalled();
  void NextMove();
  void Move();
  void Arrive();

  Ref<TargetPointResque> target_;
  Ref<RoadUnit> nextUnit_;
  Ref<engine::Animator> animator_;
  bool canMove_ = false;
};

}  // namespace Morvik::WENDRAKE
