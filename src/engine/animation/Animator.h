#pragma once

#include <concepts>
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/animation/Animated.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Limbs.h"
#include "engine/animation/Playback.h"
#include "engine/objects/Event.h"

namespace engine {

// Runs an animated object through the states of its controller, by parameters that code sets. It begins anew
// when its object is switched on, with the parameters as authored; until then setting them does nothing. So
// it does for those that the controller lacks or that are of another kind.
class Animator : public Animated {
 public:
  // A parameter: its name, or the hash of that.
  struct Key {
    template <std::convertible_to<std::string_view> T>
    constexpr Key(const T& name) : hash(Hash(name)) {}
    constexpr Key(int32_t hash) : hash(hash) {}
    int32_t hash;
  };
  static constexpr int32_t Hash(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (char character : name) hash = (hash ^ static_cast<uint8_t>(character)) * 16777619u;
    return static_cast<int32_t>(hash);
  }

  float speed = 1;
  Limbs limbs;
  // In each frame: how far its clip would have carried and turned it, in the world. Nothing here moves it so.
  Event<Vector3, Quaternion> moved;
  // In each frame, between the pose and the reaching of the limbs: the time to set their goals.
  Event<> posed;

  AnimatorController* Controller() const { return controller_; }
  void SetController(AnimatorController* controller);  // begins anew

  void SetInt(Key parameter, int32_t value) { Set(parameter, AnimatorParameterKind::Int, value); }
  void SetFloat(Key parameter, float value) { Set(parameter, AnimatorParameterKind::Float, value); }
  void SetBool(Key parameter, bool value) { Set(parameter, AnimatorParameterKind::Bool, value); }
  // Stays on until a transition uses it.
  void SetTrigger(Key parameter) { Set(parameter, AnimatorParameterKind::Trigger, 1); }
  void ResetTrigger(Key parameter) { Set(parameter, AnimatorParameterKind::Trigger, 0); }
  // 0 or false where there is no such parameter.
  int32_t GetInt(Key parameter) { return static_cast<int32_t>(Get(parameter, AnimatorParameterKind::Int)); }
  float GetFloat(Key parameter) { return static_cast<float>(Get(parameter, AnimatorParameterKind::Float)); }
  bool GetBool(Key parameter) { return Get(parameter, AnimatorParameterKind::Bool) != 0; }

  // The name of its state; empty while it has none.
  std::string_view State() const;
  // It has a state, so its parameters can be set.
  bool IsInitialized() const { return state_ >= 0; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenDestroyed() override { End(); }
  void Advance(float seconds) override;

 private:
  using Handlers = std::vector<Ref<StateHandler>>;

  void Set(Key parameter, AnimatorParameterKind kind, double value);
  double Get(Key parameter, AnimatorParameterKind kind);
  double* Find(Key parameter, AnimatorParameterKind kind);
  // Has a state from now on, if it can have one.
  bool Begin();
  void End();
  void Enter(int32_t state, float blend);
  // Tells the handlers of the state that was left, and then those of the new one.
  void TellLeft();
  void TellEntered();

  const AnimatorController::Transition* TakeTransition();
  bool IsDue(const AnimatorController::Transition& transition) const;
  void ShowPose();

  Ref<AnimatorController> controller_;
  std::vector<double> values_;  // of the controller's parameters
  int32_t state_ = -1;          // -1: none
  uint32_t visit_ = 0;          // counts the changes of the state: whatever is called may make one
  bool isNew_ = false;          // it has begun since the last frame
  bool isSettled_ = false;      // no transition is due until a parameter changes or the clip ends
  bool hadEnded_ = false;       // the clip, by then
  Routine pause_;               // while it is disabled; it has ended if the object was switched off since
  Playback playback_;
  std::vector<Handlers> handlers_;  // its own copies, by state, from the first visit on
  Handlers entered_;                // who has yet to hear of the leaving
};

}  // namespace engine
