#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace Morvik::KRV {

// Shows a shot on its way, and what it does where it strikes.
class BulletKRV : public BehaviourBase {
 public:
  float speed = 100;  // metres a second

  void SetTarget(const engine::Vector3& point, const engine::Vector3& normal, int32_t effect);

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  engine::Vector3 target_;
  int32_t impact_ = 0;  // an effect's number
};

}  // namespace Morvik::KRV
