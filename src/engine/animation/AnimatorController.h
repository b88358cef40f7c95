#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/StateHandler.h"
#include "engine/content/Asset.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Ref.h"

namespace engine {

class AnimationClip;

// A trigger is a bool that turns off when a transition has used it.
ENGINE_ENUM(AnimatorParameterKind, int32_t, Int, Float, Bool, Trigger)

// The states in which an animated object can be, each with its clip, and what leads from one to the other. An
// Animator runs it.
class AnimatorController : public Asset {
 public:
  struct Parameter {
    std::string name;
    AnimatorParameterKind kind = AnimatorParameterKind::Trigger;
    float value = 0;  // at the beginning; 1 for a bool that is on

    static void Describe(engine::Type& type);
  };

  struct Transition {
    std::string to;
    // Conditions that all must hold: "Open", "!isOpen", "speed > 0.5", "State = 2"; also <, >=, <= and !=.
    // Without any, it waits for the end of the clip.
    std::vector<std::string> when;
    bool atEnd = false;  // waits for the end of the clip in any case
    float blend = 0;     // seconds in which the pose goes over into that of the next state

    static void Describe(engine::Type& type);

   private:
    friend class Animator;
    friend class AnimatorController;
    struct Condition {
      int32_t parameter;
      enum Test : uint8_t { Is, IsNot, Above, Below, AtLeast, AtMost } test;
      float value;
    };
    int32_t target_ = -1;  // none: it leads nowhere
    std::vector<Condition> conditions_;
  };

  struct State {
    std::string name;
    Ref<AnimationClip> clip;
    float speed = 1;
    std::string speedParameter;  // a float by which its speed is multiplied
    std::vector<Transition> transitions;
    std::vector<Ref<StateHandler>> handlers;

    static void Describe(engine::Type& type);

   private:
    friend class Animator;
    friend class AnimatorController;
    int32_t speedParameter_ = -1;  // none
  };

  std::vector<Parameter> parameters;
  std::vector<State> states;            // it begins with the first
  std::vector<Transition> transitions;  // from any state; these come before its own

  static void Describe(engine::Type& type);

 private:
  friend class Animator;

  // Finds out what names and conditions mean, once. What is wrong is reported and leads nowhere.
  void Prepare();
  void Prepare(State& state);
  void Prepare(Transition& transition);
  void Report(std::string problem) const;
  bool ReadCondition(std::string_view text, Transition::Condition& condition) const;
  int32_t FindParameter(int32_t hash) const;  // -1: there is none

  bool isPrepared_ = false;
  std::vector<int32_t> hashes_;  // of the parameters' names
};

}  // namespace engine
