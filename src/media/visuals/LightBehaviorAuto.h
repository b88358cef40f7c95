#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Curve.h"

namespace engine {
class Light;
}  // namespace engine

namespace Morvik {

// Lets the light on its object follow a curve, again and again.
class LightBehaviorAuto : public BehaviourBase {
 public:
  engine::Curve LightCurve;  // from 0 to 1
  float GraphScaleX = 1;     // seconds of a round
  float GraphScaleY = 1;     // the curve is divided by it

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenStarted() override;
  void EachFrame() override;

 private:
  float startTime_ = 0;
  Link<engine::Light> lightSource_;
};

}  // namespace Morvik
