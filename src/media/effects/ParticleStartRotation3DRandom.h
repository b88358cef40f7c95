#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace Morvik {

// Each time it is switched on, it gives all its systems one and the same random start rotation.
class ParticleStartRotation3DRandom : public BehaviourBase {
 public:
  engine::Vector3 min{0, 0, -360};  // degrees
  engine::Vector3 max{0, 0, 360};
  std::vector<Ref<engine::ParticleSystem>> particles;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
};

}  // namespace Morvik
