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

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
