/*
 * Moves one object towards another in steps of fixed length while the component is enabled.
 * Enabling prepares both ends and starts the routine; arriving finishes both ends and raises the
 * event, while disabling on the way finishes them without it.
 */
#include "projects/hero/screens/hub/ObjectToObjectMover.h"

#include <algorithm>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "projects/hero/player/StepClock.h"

namespace Morvik {

void ObjectToObjectMover::WhenEnabled() {
  moveObject.OnStartObject();
  targetObject.OnStartObject();
  moveRoutine_.Stop();
  Start(MoveObject(), &moveRoutine_);
}

void ObjectToObjectMover::WhenDisabled() {
  // After a finished flight the ends have been dealt with already and must not be handled twice.
  if (!moveRoutine_.IsRunning()) return;
  moveRoutine_.Stop();
  moveObject.OnEndObject();
  targetObject.OnEndObject();
}

Routine ObjectToObjectMover::MoveObject() {
  if (!moveObject.settedObject || !targetObject.settedObject) co_return;
  // One second at 50 steps gives 50, and the loop goes on until 49 have been made.
  const float steps = moveTime * frameRate;
  StepClock clock(1 / frameRate);
  for (int32_t step = 0; static_cast<float>(step) < steps - 1;) {
    co_await NextFrame();
    for (int32_t due = clock.Due(); due > 0; due--, step++) {
      const float share = speedCurve.At(speedCurve.End() * static_cast<float>(step) / steps);
      // Starts from where the object is now, so with the default curve step 25 of 50 covers half
      // of what is left. Both places are read anew, so a moving target is followed. The clamp
      // prevents overshooting when a long frame brings more steps than planned.
      engine::Vector3 place =
          engine::Maths::Lerp(moveObject.Position(), targetObject.Position(), std::clamp(share, 0.0f, 1.0f));
      place.z = 0;
      moveObject.SetPosition(place);
    }
  }
  ProcessFinish();
}

void ObjectToObjectMover::ProcessFinish() {
  // Cleared before the ends are switched: if that disables this component, WhenDisabled finds no
  // running flight and doesn't finish it again.
  moveRoutine_ = nullptr;
  moveObject.OnEndObject();
  targetObject.OnEndObject();
  onEndMovement(true);
}

void ObjectToObjectMover::Describe(engine::Type& type) {
  type.Field("moveObject", &ObjectToObjectMover::moveObject);
  type.Field("targetObject", &ObjectToObjectMover::targetObject);
  type.Field("speedCurve", &ObjectToObjectMover::speedCurve);
  type.Field("moveTime", &ObjectToObjectMover::moveTime);
  type.Field("frameRate", &ObjectToObjectMover::frameRate);
}
ENGINE_TYPE(ObjectToObjectMover)

}  // namespace Morvik
