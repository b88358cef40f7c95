#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace engine {
class LineRenderer;
}

namespace Morvik::BELMOTH {

class ReferenceWeaponBelmoth;

// A second aiming line, which points towards the plane x = 0 and sweeps up and back while the button is held.
class WeaponLogicScript : public BehaviourBase {
 public:
  std::string weaponID;
  Ref<engine::LineRenderer> ray;  // of two points, in the world
  float rayLength = 1;            // metres

  const std::string& WeaponID() const { return weaponID; }
  // Brings the gun into the scene, with no mount.
  void CreateModels();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void initialData();
  void RayStartPosition();
  void RayMove();
  // Where the line ends, for a direction in its plane.
  engine::Vector3 EndOf(float x, float y) const;

  Ref<ReferenceWeaponBelmoth> weapon_;
  float angularSpeed_ = 0;
  float angle_ = 0;  // seconds since the sweep began
};

}  // namespace Morvik::BELMOTH
