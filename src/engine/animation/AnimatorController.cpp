/*
 * Turns the names and condition texts of a controller into places in its vectors, so that an
 * Animator works with numbers alone while it runs. Prepare does this once, at the first beginning
 * of any Animator that uses the controller. Parameter hashes come first, since states and
 * transitions look their parameters up by them. Whatever can't be resolved is reported and keeps
 * the place -1, which the Animator passes over.
 */
#include "engine/animation/AnimatorController.h"

#include <algorithm>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

void AnimatorController::Prepare() {
  // Changes to the parameters, states or transitions after this are not taken in.
  if (isPrepared_) return;
  isPrepared_ = true;
  // Kept in step with parameters: the place of a hash is that of its parameter, and of its value
  // in the Animator.
  for (const Parameter& parameter : parameters) hashes_.push_back(Animator::Hash(parameter.name));
  for (Transition& transition : transitions) Prepare(transition);
  for (State& state : states) Prepare(state);
}

void AnimatorController::Report(std::string problem) const {
  Client::Current().Of<Resources>().Report(path + ": " + std::move(problem));
}

void AnimatorController::Prepare(State& state) {
  for (Transition& transition : state.transitions) Prepare(transition);
  // speedParameter_ stays -1 here and after a report below, and the state then plays at its own
  // speed.
  if (state.speedParameter.empty()) return;
  const int32_t place = FindParameter(Animator::Hash(state.speedParameter));
  if (place < 0 || parameters[place].kind != AnimatorParameterKind::Float)
    return Report(Text::Format("It has no float \"{0}\"", state.speedParameter));
  state.speedParameter_ = place;
}

void AnimatorController::Prepare(Transition& transition) {
  for (const std::string& text : transition.when) {
    // The condition is added before it is read, so a failed one stays in the list half filled.
    // Returning before target_ is set keeps IsDue from ever testing it.
    if (!ReadCondition(text, transition.conditions_.emplace_back())) {
      return Report(Text::Format("\"{0}\" is no condition on its parameters", text));
    }
  }
  // Of several states with the same name, the first is meant.
  const auto target = std::find_if(states.begin(), states.end(),
                                   [&](const State& state) { return state.name == transition.to; });
  if (target == states.end()) return Report(Text::Format("It has no state \"{0}\"", transition.to));
  transition.target_ = static_cast<int32_t>(target - states.begin());
}

bool AnimatorController::ReadCondition(std::string_view text, Transition::Condition& condition) const {
  // In the order of Condition::Test, as the place found here is cast to it. A new test has to go
  // to the same place in both.
  static constexpr std::string_view tests[] = {"=", "!=", ">", "<", ">=", "<="};
  const std::vector<std::string> parts = Text::Split(Text::Trim(text), ' ');
  std::string_view name = parts[0];
  if (parts.size() == 1) {
    // A lone name tests against 0: "Open" becomes IsNot 0 and "!isOpen" becomes Is 0. This works
    // for numbers too.
    const bool isOff = name.starts_with('!');
    name.remove_prefix(isOff);
    condition.test = isOff ? Transition::Condition::Is : Transition::Condition::IsNot;
    condition.value = 0;
  } else {
    const auto test = std::find(std::begin(tests), std::end(tests), parts[1]);
    // "speed > 0.5" gives three parts and becomes Above 0.5. The spaces matter: "speed >0.5" has
    // two parts and is refused.
    const std::optional<float> value = parts.size() == 3 ? Text::ParseFloat(parts[2]) : std::nullopt;
    if (test == std::end(tests) || !value) return false;
    condition.test = static_cast<Transition::Condition::Test>(test - std::begin(tests));
    condition.value = *value;
  }
  condition.parameter = FindParameter(Animator::Hash(name));
  return condition.parameter >= 0;
}

int32_t AnimatorController::FindParameter(int32_t hash) const {
  // The first match counts, if two parameters have the same name or hash. Before Prepare has run
  // there are no hashes, and the result is -1.
  const auto found = std::find(hashes_.begin(), hashes_.end(), hash);
  return found == hashes_.end() ? -1 : static_cast<int32_t>(found - hashes_.begin());
}

void AnimatorController::Parameter::Describe(engine::Type& type) {
  type.Field("name", &Parameter::name);
  type.Field("kind", &Parameter::kind);
  type.Field("value", &Parameter::value);
}

// target_ and conditions_ are not described, as Prepare derives them from these fields.
void AnimatorController::Transition::Describe(engine::Type& type) {
  type.Field("to", &Transition::to);
  type.Field("when", &Transition::when);
  type.Field("atEnd", &Transition::atEnd);
  type.Field("blend", &Transition::blend);
}

void AnimatorController::State::Describe(engine::Type& type) {
  type.Field("name", &State::name);
  type.Field("clip", &State::clip);
  type.Field("speed", &State::speed);
  type.Field("speedParameter", &State::speedParameter);
  type.Field("transitions", &State::transitions);
  type.Field("handlers", &State::handlers);
}

void AnimatorController::Describe(engine::Type& type) {
  type.Field("parameters", &AnimatorController::parameters);
  type.Field("states", &AnimatorController::states);
  type.Field("transitions", &AnimatorController::transitions);
}
ENGINE_TYPE(AnimatorController)

}  // namespace engine
