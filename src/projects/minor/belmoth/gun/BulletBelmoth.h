#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Morvik::BELMOTH {

// Flies straight on for as long as it lives. It needs a Body.
class BulletBelmoth : public engine::Component {
 public:
  std::string weaponID;
  float lifeTime = 3;  // seconds

  const std::string& WeaponID() const { return weaponID; }
  float Speed() const { return speed_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine LifeTime(float time);

  float speed_ = 0;
};

}  // namespace Morvik::BELMOTH
