#pragma once

#include <cstdint>
#include <optional>

#include "engine/physics/Body.h"
#include "units/animation/AnimatorHandlerBase.h"

namespace Morvik {

// The handler of a unit that the physics moves. It tells its movement at each step, lets it jump, and keeps
// it on the ground otherwise. Its controller, weapon and hit points subscribe it to themselves.
class AnimatorHandler : public AnimatorHandlerBase {
 public:
  int32_t jumpMask = 0;   // the layers of the ground; none: "Default" and "Terrain"
  float jumpForce = 250;  // of the push at each step of the rise
  engine::PushMode jumpMode = engine::PushMode::Impulse;
  float jumpHeight = 1.5f;  // metres

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachStep() override;
  void OnButton(ButtonKey key, bool isDown) override;

 private:
  Routine Jump();
  Routine Shoot();
  // From a metre above its feet; none when it is farther than five.
  std::optional<float> GroundDistance() const;
  float Height() const;
  void PushUp(float force);

  float currentSpeed_ = 0;  // the number of its SpeedState
  Link<engine::Body> rigidbody_;
  Routine jumpRoutine_, shootRoutine_;
  bool jump_ = false;  // it rises
  bool crouch_ = false;
};

}  // namespace Morvik
