#pragma once

#include "engine/maths/Quaternion.h"
#include "units/controllers/SpeedState.h"
#include "units/controllers/UnitControllerBase.h"

namespace engine {
class Body;
}  // namespace engine

namespace Morvik {

enum class ButtonKey : int32_t;
enum class ButtonMode : int32_t;

// A walker on a body, who faces where the camera aims. It reads one message for each axis, and passes buttons
// and axes on to its subscribers. Its Speed stat holds the speeds of walk, run and sprint.
class SimpleController : public UnitControllerBase {
 public:
  bool AIEnabled = false;

  // The player's own becomes the current unit; another one hears its network identity.
  void SetIsMine(bool mine) override;
  IWeaponSwitcher* WeaponSwitcher() override;
  void Reaction(Message message, const Params& parameters) override;

  SpeedState CurrentState() const { return currentState_; }
  // A change is told as SpeedChanged [state, the speed until now].
  void SetCurrentState(SpeedState state);
  // That goes with its state.
  float GetSpeed();

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;
  void EachStep() override;

 private:
  void OnButton(ButtonKey key, ButtonMode mode);
  void OnForward(float value);

  Link<engine::Body> rigidbody_;
  engine::Quaternion requiredRotation_;
  SpeedState currentState_ = SpeedState::Idle;
  SpeedState lastState_ = SpeedState::Run;  // to which a sprint returns
  bool sprinted_ = false;                   // its button is held
};

}  // namespace Morvik
