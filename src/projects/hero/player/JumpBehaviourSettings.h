#pragma once

namespace engine {
class Type;
}

namespace Morvik {

// How the hero jumps, and what a dash costs him.
class JumpBehaviourSettings {
 public:
  float jumpDelay = 0.2f;       // seconds; half of them he ducks before a jump, half he stretches after it
  float jumpForce = 13;         // metres a second, upwards
  float maximumJumpForce = 15;  // his vertical speed after a push never exceeds this
  float jumpSpeed = 30;         // metres a second that a dash adds
  float jumpFlightDuration = 0.1f;    // seconds without gravity after a push in the air
  float jumpMovementDuration = 0.1f;  // seconds of a dash
  float powerBarRestoringSpeed = 50;  // a second, of 100
  float powerCostPerOneMove = 8;      // he dashes only while something would be left

  float JumpDelay() const { return jumpDelay; }
  void SetJumpDelay(float value) { jumpDelay = value; }
  float JumpForce() const { return jumpForce; }
  void SetJumpForce(float value) { jumpForce = value; }
  float MaximumJumpForce() const { return maximumJumpForce; }
  void SetMaximumJumpForce(float value) { maximumJumpForce = value; }
  float JumpSpeed() const { return jumpSpeed; }
  void SetJumpSpeed(float value) { jumpSpeed = value; }
  float JumpFlightDuration() const { return jumpFlightDuration; }
  void SetJumpFlightDuration(float value) { jumpFlightDuration = value; }
  float JumpMovementDuration() const { return jumpMovementDuration; }
  void SetJumpMovementDuration(float value) { jumpMovementDuration = value; }
  float PowerBarRestoringSpeed() const { return powerBarRestoringSpeed; }
  void SetPowerBarRestoringSpeed(float value) { powerBarRestoringSpeed = value; }
  float PowerCostPerOneMove() const { return powerCostPerOneMove; }
  void SetPowerCostPerOneMove(float value) { powerCostPerOneMove = value; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
