#pragma once

#include <optional>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"
#include "media/tweens/Ease.h"

namespace Morvik::PELLOCK {

// Brings an object to a point with a little swing. Content or an animation raises one of the four commands,
// and it takes them back.
class MoveBehaviour : public BehaviourBase {
 public:
  Ref<engine::Transform> targetPoint;
  bool moveOut = false;  // aside and ahead
  bool move = false;     // ahead
  bool moveIn = false;   // drives up to the point and turns in
  bool reset = false;    // back to where it stood at first

  // Where the positions are those of the point below its own parent.
  void MoveOut1(engine::Transform* target);
  void MoveOut2(engine::Transform* target);
  void MoveOut3(engine::Transform* target);
  void Move1(engine::Transform* target);
  void Move2(engine::Transform* target);
  void Move3(engine::Transform* target);
  void MoveIn1(engine::Transform* target);
  void MoveIn2(engine::Transform* target);
  void MoveIn3(engine::Transform* target);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  struct Timing {
    float seconds, delay;
    Ease ease;
  };
  struct Swing {
    std::optional<Timing> x, z;  // to the point
    engine::Vector3 turn;        // degrees
    Timing turning;
    std::optional<Timing> back;  // to no turn at all
    const char* name;            // in the log
  };
  void Play(engine::Transform* target, const Swing& swing);
  void Approach();
  // The longer, the less it has to turn.
  float TurnTime(engine::Transform* target) const;

  bool lerp_ = false;    // it drives up to the point
  bool rotate_ = false;  // and has begun to turn
  engine::Vector3 startPos_, startRot_;
};

}  // namespace Morvik::PELLOCK
