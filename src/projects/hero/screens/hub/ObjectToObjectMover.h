#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Curve.h"
#include "engine/objects/Event.h"
#include "projects/hero/screens/hub/MoveObjectSettings.h"

namespace Morvik {

// Flies one object to another, each time that it is enabled.
class ObjectToObjectMover : public BehaviourBase {
 public:
  MoveObjectSettings moveObject;
  MoveObjectSettings targetObject;
  engine::Curve speedCurve{{{0, 0}, {1, 1}}};  // the share of the way left that a step covers
  float moveTime = 1;                          // seconds
  float frameRate = 50;                        // steps a second
  engine::Event<bool> onEndMovement;           // not when it is disabled on the way

  void ProcessFinish();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  Routine MoveObject();

  Routine moveRoutine_;
};

}  // namespace Morvik
