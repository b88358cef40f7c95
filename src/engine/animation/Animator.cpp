/*
 * Moves through the states of a controller, one frame at a time. Advance plays the clip on, takes
 * at most one transition, writes the pose and only then runs the clip's calls and the state
 * handlers. Each of these may set parameters, change the controller or destroy the component, so
 * visit_ is compared after them and the rest of the frame is dropped if it has changed. Parameters
 * act through isSettled_: a changed value makes the next frame look for a transition again.
 */
#include "engine/animation/Animator.h"

#include <algorithm>
#include <limits>

#include "engine/content/Fields.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// The time never runs out, so this ends only when it is stopped from outside. Begin and
// WhenEnabled read from that what happened while the component was disabled.
Routine WaitForEver() {
  constexpr float endless = std::numeric_limits<float>::infinity();
  co_await Seconds(endless);
}

}  // namespace

// Parameters

double* Animator::Find(Key parameter, AnimatorParameterKind kind) {
  // Setting or reading a parameter may thus be what begins the states. The pointer returned leads
  // into values_, which the next beginning refills, so it is for use at once.
  if (!Begin()) return nullptr;
  const int32_t place = controller_->FindParameter(parameter.hash);
  return place >= 0 && controller_->parameters[place].kind == kind ? &values_[place] : nullptr;
}

void Animator::Set(Key parameter, AnimatorParameterKind kind, double value) {
  // Only a real change counts: setting a trigger that is still on does not lead to another search.
  if (double* found = Find(parameter, kind); found && std::exchange(*found, value) != value)
    isSettled_ = false;
}

double Animator::Get(Key parameter, AnimatorParameterKind kind) {
  const double* found = Find(parameter, kind);
  return found ? *found : 0;
}

// States

void Animator::SetController(AnimatorController* controller) {
  controller_ = controller;
  // These copies are filed by the places of the old controller's states. Those yet to hear of the
  // leaving are also in entered_, and End tells them.
  handlers_.clear();
  End();
  if (IsOn()) Begin();
}

std::string_view Animator::State() const {
  return state_ >= 0 ? std::string_view(controller_->states[state_].name) : std::string_view();
}

bool Animator::Begin() {
  // The routine has ended, so the object was switched off in the meantime and the old state is
  // void. pause_ is cleared before End because a handler told there may set a parameter and come
  // back here.
  if (pause_ && !pause_.IsRunning()) {
    pause_ = nullptr;
    End();
  }
  if (state_ >= 0) return true;
  if (!object->IsActive() || IsDestroyed() || !controller_ || controller_->states.empty()) return false;
  controller_->Prepare();
  values_.clear();
  for (const AnimatorController::Parameter& parameter : controller_->parameters)
    values_.push_back(parameter.value);
  Enter(0, 0);
  // The handlers hear of the first state in the next Advance, not here, where a mere setter may
  // have led.
  isNew_ = true;
  return true;
}

void Animator::End() {
  // All is reset before the handlers are told, as one of them may begin anew.
  state_ = -1;
  visit_++;
  TellLeft();
}

void Animator::Enter(int32_t state, float blend) {
  state_ = state;
  // Counts a transition from a state to itself as well, which comparing state_ wouldn't show.
  visit_++;
  isSettled_ = false;
  playback_.Begin(controller_->states[state].clip, transform, blend);
}

void Animator::TellLeft() {
  // The list is emptied first, so a handler that causes another leaving isn't told twice.
  for (StateHandler* handler : std::exchange(entered_, {}))
    Log::Guard(this, [&] { handler->WhenLeft(this); });
}

void Animator::TellEntered() {
  const Handlers& authored = controller_->states[state_].handlers;
  if (authored.empty()) return;
  handlers_.resize(controller_->states.size());
  if (handlers_[state_].empty()) {
    for (StateHandler* handler : authored) {
      // Copied once per Animator and state, so that Animators with the same controller don't share
      // what their handlers remember.
      if (handler) handlers_[state_].push_back(Fields::DeepCopy(handler));
    }
  }
  const uint32_t visit = visit_;
  // Goes through a copy of the list, since a handler may call SetController, which clears
  // handlers_.
  for (StateHandler* handler : Handlers(handlers_[state_])) {
    if (visit_ != visit || IsDestroyed()) return;
    // Noted before the call: if this handler changes the state, it still hears of the leaving,
    // while those behind it, never told of the entering, don't.
    entered_.push_back(handler);
    Log::Guard(this, [&] { handler->WhenEntered(this); });
  }
}

// A frame

void Animator::Advance(float seconds) {
  if (!Begin()) return;
  uint32_t visit = visit_;
  const auto goesOn = [&] { return visit_ == visit && !IsDestroyed(); };
  if (std::exchange(isNew_, false)) {
    // The first frame shows the start of the clip, however long the frame took.
    seconds = 0;
    TellEntered();
    if (!goesOn()) return;
  }
  // An opened door has nothing to do until a parameter changes, and nobody who waits for its frames.
  if (playback_.IsAtRest() && isSettled_ && hadEnded_ && moved.IsEmpty() && posed.IsEmpty() &&
      limbs.ends.empty())
    return;

  const AnimatorController::State& state = controller_->states[state_];
  // Speed 2, a state's speed of 0.5 and a parameter at 3 give a rate of 3.
  const double rate = speed * state.speed * (state.speedParameter_ < 0 ? 1 : values_[state.speedParameter_]);
  Playback::Calls calls, firstCalls;
  const auto played = static_cast<float>(playback_.Advance(seconds, rate, calls));
  // Kept from before the transition: the movement reported below belongs to the clip that was
  // played, not to the next one.
  const AnimationClip* clip = state.clip;
  const AnimatorController::Transition* transition = TakeTransition();
  const bool showsPose = ShowsPose(transition || !calls.empty());
  if (showsPose) limbs.Relax();
  if (transition) {
    Enter(transition->target_, transition->blend);
    // Advances by no time, just to bring the new clip to its start. Calls that are due there wait
    // until the handlers have heard of the new state.
    playback_.Advance(0, 0, firstCalls);
    // Enter has counted a visit of its own; without this, goesOn would be false for the rest of
    // the frame.
    visit = visit_;
  }
  if (showsPose) ShowPose();
  if (!moved.IsEmpty() && goesOn()) {
    moved.CallGuarded(
        clip ? transform->DirectionToWorld(clip->travel * played) : Vector3(),
        clip && clip->turn != 0 ? Quaternion::Euler(0, clip->turn * played, 0) : Quaternion::Identity());
  }

  const auto call = [&](const Playback::Calls& due) {
    for (const AnimationClip::Call* one : due) {
      if (goesOn() && IsOn()) Call(*one);
    }
  };
  // The order is: calls of the old clip, handlers of the old state, handlers of the new one, calls
  // of the new clip. TellLeft needs no check, because End has emptied its list if a call ended the
  // visit.
  call(calls);
  if (!transition) return;
  TellLeft();
  if (goesOn()) TellEntered();
  call(firstCalls);
}

const AnimatorController::Transition* Animator::TakeTransition() {
  // Nothing can have become due unless a parameter changed or the clip has ended since the last
  // search.
  if (isSettled_ && playback_.HasEnded() == hadEnded_) return nullptr;
  const auto find = [&](const std::vector<AnimatorController::Transition>& transitions) {
    const auto found = std::find_if(transitions.begin(), transitions.end(),
                                    [&](const AnimatorController::Transition& one) { return IsDue(one); });
    return found == transitions.end() ? nullptr : &*found;
  };
  // Transitions from any state go before the state's own; within each list the first that is due
  // wins.
  const AnimatorController::Transition* transition = find(controller_->transitions);
  if (!transition) transition = find(controller_->states[state_].transitions);
  if (!transition) {
    isSettled_ = true;
    hadEnded_ = playback_.HasEnded();
    return nullptr;
  }
  for (const auto& condition : transition->conditions_) {
    if (controller_->parameters[condition.parameter].kind == AnimatorParameterKind::Trigger) {
      // Only the triggers this transition asked for are used up; others stay on for a later one.
      values_[condition.parameter] = 0;
    }
  }
  return transition;
}

bool Animator::IsDue(const AnimatorController::Transition& transition) const {
  using Condition = AnimatorController::Transition::Condition;
  // A target of -1 also marks what Prepare couldn't make out, so its conditions must not be looked
  // at before this test.
  if (transition.target_ < 0 || (!playback_.HasEnded() && (transition.atEnd || transition.when.empty())))
    return false;
  bool hasTrigger = false;
  for (const Condition& condition : transition.conditions_) {
    const double value = values_[condition.parameter];
    const bool holds = condition.test == Condition::Is        ? value == condition.value
                       : condition.test == Condition::IsNot   ? value != condition.value
                       : condition.test == Condition::Above   ? value > condition.value
                       : condition.test == Condition::Below   ? value < condition.value
                       : condition.test == Condition::AtLeast ? value >= condition.value
                                                              : value <= condition.value;
    if (!holds) return false;
    hasTrigger |= controller_->parameters[condition.parameter].kind == AnimatorParameterKind::Trigger;
  }
  // A condition that goes on holding doesn't begin its state again and again.
  return transition.target_ != state_ || hasTrigger || transition.atEnd || transition.when.empty();
}

void Animator::ShowPose() {
  playback_.Show();
  posed.CallGuarded();
  limbs.Reach();
}

void Animator::WhenEnabled() {
  Animated::WhenEnabled();
  // Still running means that the object stayed active, so the old state goes on where it was. If
  // the routine has ended, pause_ is left as it is for Begin, which then starts over.
  if (pause_.IsRunning()) std::exchange(pause_, nullptr).Stop();
  Begin();
}

void Animator::WhenDisabled() {
  Animated::WhenDisabled();
  // With the object inactive the state ends at once; with only the component disabled it is kept.
  if (!object->IsActive()) return End();
  // No callback tells a disabled component that its object is switched off, but that ends its routines.
  Start(WaitForEver(), &pause_);
}

void Animator::Describe(engine::Type& type) {
  type.Field("controller", &Animator::controller_);
  type.Field("speed", &Animator::speed);
  type.Field("limbs", &Animator::limbs);
}
ENGINE_TYPE(Animator)
ENGINE_TYPE(StateHandler)

}  // namespace engine
