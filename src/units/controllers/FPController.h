#pragma once

#include "units/controllers/JumpState.h"
#include "units/controllers/PController.h"

namespace Morvik {

enum class ButtonKey : int32_t;

// A unit that is played from its own eyes: it walks where it looks, jumps and crouches. In a second it covers
// its speed times the length of a physics step: 250 are 5 metres.
class FPController : public PController {
 public:
  float jump = 100;  // metres a second upward, against which its fall grows until it lands
  Ref<engine::CharacterController> character;
  Ref<engine::Transform> direction;  // which is forward for the stick
  JumpState jumpState = JumpState::Land;

  void Reaction(Message message, const Params& parameters) override;
  // Its brain thinks in every frame.
  void Upd(float deltaTime) override;
  void Move(float deltaTime) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void EachStep() override;
  void CalculateMovement() override;

 private:
  static constexpr float upright = 2, crouched = 1;  // metres

  void Jump(float deltaTime);
  bool IsCrouching() const;
  bool HasRoomToStand() const;
  void OnButtonDown(ButtonKey key);
  void OnModelInstantiated();
};

}  // namespace Morvik
