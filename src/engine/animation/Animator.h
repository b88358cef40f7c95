#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimatorController.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

struct Field;

// Runs an animated object through the states of its controller, by parameters that code sets. It begins anew
// when its object is switched on, with the parameters as authored; until then setting them does nothing. So
// it does for those that the controller lacks or that are of another kind.
class Animator : public Component {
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

  // A step in the lives of all that are on. Each frame does it.
  static void AdvanceAll(float seconds);

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  // A track of the clip and the field that it moves.
  struct Binding {
    const AnimationClip::Track* track;
    Link<Component> component;
    const Field* field;
    std::array<float, 4> from;  // its numbers when the state began
  };

  void Set(Key parameter, AnimatorParameterKind kind, double value);
  double Get(Key parameter, AnimatorParameterKind kind);
  double* Find(Key parameter, AnimatorParameterKind kind);
  // Has a state from now on, if it can have one.
  bool Begin();
  void End() { state_ = -1; }
  void Enter(int32_t state, float blend);
  void Bind(const AnimationClip& clip);

  void Advance(float seconds);
  void AdvanceTime(float seconds);
  // Lists the calls since the last ones until this time in the clip.
  void CollectCalls(double until);
  void FollowTransition();
  bool IsDue(const AnimatorController::Transition& transition) const;
  void ShowPose();
  void Call(const AnimationClip::Call& call);

  Ref<AnimatorController> controller_;
  std::vector<double> values_;  // of the controller's parameters
  int32_t state_ = -1;          // -1: none
  int64_t lastFrame_ = -1;
  bool isNew_ = false;  // it has begun since the last frame

  // Within the state, in seconds.
  Ref<AnimationClip> clip_;
  double length_ = 0;
  double time_ = 0;     // in the clip
  double called_ = 0;   // up to where calls have been made
  double shown_ = 0;    // the time whose pose is shown; -1: none, or a mixed one
  bool ended_ = false;  // the clip has been played through
  double blended_ = 0, blend_ = 0;
  std::vector<Binding> bindings_;
  std::vector<const AnimationClip::Call*> calls_;  // due in this frame
};

}  // namespace engine
