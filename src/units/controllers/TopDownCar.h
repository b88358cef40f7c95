#pragma once

#include <vector>

#include "units/controllers/PController.h"

namespace Morvik {

// A car or a tank, seen from above: it drives along its own forward, steers, and leans to the ground.
class TopDownCar : public PController {
 public:
  bool tank = false;        // turns on the spot
  int32_t gravityMask = 0;  // the layers of the ground
  std::vector<Ref<engine::Transform>> steerWheels;

  void Init(bool isTank) override { tank = isTank; }
  using PController::Init;
  void Rotate(float deltaTime) override;
  // Finds the lean that the next turn takes along.
  void Gravity(float deltaTime) override;

  static void Describe(engine::Type& type);

 protected:
  void EachStep() override;
  void CalculateMovement() override;
  void CalculateVelocity() override;

 private:
  float Throttle() const;
  // From -1, left, to 1.
  float Steering() const;

  engine::Vector3 anglesRotation_;  // degrees in one step
};

}  // namespace Morvik
