#pragma once

#include <string>

#include "core/services/BehaviourBase.h"

namespace engine {
class LineRenderer;
}

namespace Morvik::BELMOTH {

class ReferenceWeaponBelmoth;

// Shows where the gun points, and fires a bullet with each click.
class WeaponControllerBelmoth : public BehaviourBase {
 public:
  std::string weaponID;
  Ref<engine::Transform> bulletPoint;  // where the bullets appear
  Ref<engine::LineRenderer> ray;       // of two points, in its own space
  float rayLength = 1;                 // metres

  const std::string& WeaponID() const { return weaponID; }
  void Fire();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void initialData();
  void RayStartPosition();

  Ref<ReferenceWeaponBelmoth> weapon_;
};

}  // namespace Morvik::BELMOTH
