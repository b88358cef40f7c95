#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Material;
}  // namespace engine

namespace Morvik {

// Tells a material where it was struck ("_Point") and how far it gives way by now ("_Amount").
class BounceAnimator : public BehaviourBase {
 public:
  engine::Curve curve;  // over the seconds since the stroke
  Ref<engine::Material> material;
  Ref<engine::Transform> point;
  float startTime = 0;

  // A new stroke, at a place in the world.
  void SetPoint(const engine::Vector3& position);

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { Begin(); }
  void EachFrame() override;

 private:
  void Begin();
};

}  // namespace Morvik
