#pragma once

#include "engine/scene/Component.h"
#include "units/controllers/ControllerType.h"

namespace Morvik {

// Makes a unit of its object: stats, hit points, a controller, perhaps a brain, and a weapon on its "Main
// Turret".
class UnitInitializer : public engine::Component {
 public:
  ControllerType type = ControllerType::Human;
  bool isAI = false;  // a human or a car then has to bring a PController

  void Init();

  static void Describe(engine::Type& type);

 private:
  void MakeTank();
  void AddBrain();
  void AddWeapon();
};

}  // namespace Morvik
