#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Frame times don't add up exactly: a clip of 0.3 s ends with the 15th frame of 0.02 s.
constexpr double tolerance = 1e-5;

// Those that are on, in the order of their objects' creation.
struct Animators {
  std::vector<Animator*> on;
};

using Numbers = std::array<float, 4>;

// How many numbers a field has; 0 for one that can't be animated.
size_t CountOf(const Field& field) {
  if (field.kind->shape != FieldKind::Plain) return 0;
  switch (field.kind->value->form) {
    case ValueForm::Bool:
    case ValueForm::Int:
    case ValueForm::Float:
      return 1;
    case ValueForm::Vector2:
      return 2;
    case ValueForm::Vector3:
    case ValueForm::Quaternion:
      return 3;
    case ValueForm::Vector4:
    case ValueForm::Color:
    case ValueForm::Rect:
      return 4;
    default:
      return 0;
  }
}

Numbers Read(const Field& field, const Component* component) {
  const void* place = field.In(component);
  Numbers numbers = {};
  switch (field.kind->value->form) {
    case ValueForm::Bool:
      return {*static_cast<const bool*>(place) ? 1.0f : 0.0f};
    case ValueForm::Int:
      return {static_cast<float>(*static_cast<const int32_t*>(place))};
    case ValueForm::Quaternion: {
      const Vector3 angles = static_cast<const Quaternion*>(place)->EulerAngles();
      return {angles.x, angles.y, angles.z};
    }
    default:
      std::copy_n(static_cast<const float*>(place), CountOf(field), numbers.begin());
      return numbers;
  }
}

void Write(const Field& field, Component* component, const Numbers& numbers) {
  void* place = field.In(component);
  switch (field.kind->value->form) {
    case ValueForm::Bool:
      *static_cast<bool*>(place) = numbers[0] >= 0.5f;
      break;
    case ValueForm::Int:
      *static_cast<int32_t*>(place) = Maths::RoundToInt32(numbers[0]);
      break;
    case ValueForm::Quaternion:
      *static_cast<Quaternion*>(place) = Quaternion::Euler({numbers[0], numbers[1], numbers[2]});
      break;
    default:
      std::copy_n(numbers.begin(), CountOf(field), static_cast<float*>(place));
  }
  component->FieldsChanged();
}

}  // namespace

// Parameters

double* Animator::Find(Key parameter, AnimatorParameterKind kind) {
  if (!Begin()) return nullptr;
  const int32_t place = controller_->FindParameter(parameter.hash);
  return place >= 0 && controller_->parameters[place].kind == kind ? &values_[place] : nullptr;
}

void Animator::Set(Key parameter, AnimatorParameterKind kind, double value) {
  if (double* found = Find(parameter, kind)) *found = value;
}

double Animator::Get(Key parameter, AnimatorParameterKind kind) {
  const double* found = Find(parameter, kind);
  return found ? *found : 0;
}

// States

void Animator::SetController(AnimatorController* controller) {
  controller_ = controller;
  End();
  if (IsOn()) Begin();
}

std::string_view Animator::State() const {
  return state_ >= 0 ? std::string_view(controller_->states[state_].name) : std::string_view();
}

bool Animator::Begin() {
  if (state_ >= 0) return true;
  if (!object->IsActive() || !controller_ || controller_->states.empty()) return false;
  controller_->Prepare();
  values_.clear();
  for (const AnimatorController::Parameter& parameter : controller_->parameters)
    values_.push_back(parameter.value);
  Enter(0, 0);
  isNew_ = true;
  return true;
}

void Animator::Enter(int32_t state, float blend) {
  state_ = state;
  clip_ = controller_->states[state].clip;
  length_ = clip_ ? clip_->Length() : 0;
  time_ = blended_ = 0;
  called_ = shown_ = -1;
  ended_ = false;
  blend_ = blend;
  bindings_.clear();
  if (clip_) Bind(*clip_);
}

void Animator::Bind(const AnimationClip& clip) {
  for (const AnimationClip::Track& track : clip.tracks) {
    const size_t dot = track.field.rfind('.');
    const Transform* place = track.object.empty() ? transform : transform->Find(track.object);
    Component* component = place && dot == track.field.npos ? place->object->transform : nullptr;
    if (place && !component) {
      for (const Type* type : Type::FindAll(std::string_view(track.field).substr(0, dot))) {
        for (Component* other : place->object->Components()) {
          if (!component && other->ObjectType().IsA(type->Info())) component = other;
        }
      }
    }
    const Field* field =
        component ? component->ObjectType().FindField(std::string_view(track.field).substr(dot + 1))
                  : nullptr;
    if (field && CountOf(*field) > 0) {
      bindings_.push_back({&track, component, field, Read(*field, component)});
    } else {
      Client::Current().Of<Resources>().Report(
          Text::Format("{0}: {1} has nothing to animate at \"{2}\", \"{3}\"", clip.path, object->name,
                       track.object, track.field));
    }
  }
}

// A frame

void Animator::AdvanceAll(float seconds) {
  const int64_t frame = Client::Current().clock.Frame();
  // What is called may switch others on: they have their turn in the same frame.
  for (bool isDone = false; !isDone;) {
    isDone = true;
    for (Animator* animator : std::vector(Client::Current().Of<Animators>().on)) {
      if (!animator->IsOn() || animator->IsDestroyed() || animator->lastFrame_ == frame) continue;
      animator->lastFrame_ = frame;
      animator->Advance(seconds);
      isDone = false;
    }
  }
}

void Animator::Advance(float seconds) {
  if (!Begin()) return;
  AdvanceTime(std::exchange(isNew_, false) ? 0 : seconds);
  FollowTransition();
  ShowPose();
  const AnimatorController* controller = controller_;
  for (const AnimationClip::Call* call : std::exchange(calls_, {})) {
    if (IsOn() && !IsDestroyed() && controller_ == controller) Call(*call);
  }
}

void Animator::AdvanceTime(float seconds) {
  const AnimatorController::State& state = controller_->states[state_];
  double rate = speed * state.speed;
  if (!state.speedParameter.empty()) rate *= GetFloat(state.speedParameter);
  blended_ += seconds;
  if (seconds > 0 && rate > 0) time_ += seconds * rate;
  if (clip_ && clip_->loop && length_ > tolerance && time_ > 100 * length_) {
    // At such a speed only the last rounds of the frame are played.
    time_ = std::isfinite(time_) ? 99 * length_ + std::fmod(time_, length_) : length_;
  }
  while (clip_ && clip_->loop && length_ > tolerance && time_ >= length_ - tolerance) {
    CollectCalls(length_);
    called_ = -1;
    time_ = std::max(time_ - length_, 0.0);
    ended_ = true;
  }
  time_ = std::min(time_, length_);
  ended_ |= time_ >= length_ - tolerance;
  CollectCalls(time_);
}

void Animator::CollectCalls(double until) {
  if (!clip_) return;
  for (const AnimationClip::Call& call : clip_->calls) {
    if (call.time > called_ + tolerance && call.time <= until + tolerance) calls_.push_back(&call);
  }
  called_ = until;
}

void Animator::FollowTransition() {
  const auto find = [&](const std::vector<AnimatorController::Transition>& transitions) {
    const auto found = std::find_if(transitions.begin(), transitions.end(),
                                    [&](const AnimatorController::Transition& one) { return IsDue(one); });
    return found == transitions.end() ? nullptr : &*found;
  };
  const AnimatorController::Transition* transition = find(controller_->transitions);
  if (!transition) transition = find(controller_->states[state_].transitions);
  if (!transition) return;
  for (const auto& condition : transition->conditions_) {
    if (controller_->parameters[condition.parameter].kind == AnimatorParameterKind::Trigger) {
      values_[condition.parameter] = 0;
    }
  }
  Enter(transition->target_, transition->blend);
  CollectCalls(0);
}

bool Animator::IsDue(const AnimatorController::Transition& transition) const {
  using Condition = AnimatorController::Transition::Condition;
  if (transition.target_ < 0 || (!ended_ && (transition.atEnd || transition.when.empty()))) return false;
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
  const auto time = static_cast<float>(time_);
  const float weight = blended_ < blend_ ? static_cast<float>(blended_ / blend_) : 1;
  if (weight == 1 && time_ == shown_) return;  // code may move what stands still
  shown_ = weight == 1 ? time_ : -1;
  for (size_t i = 0; i < bindings_.size(); i++) {  // what is written may change this animator too
    const Binding& binding = bindings_[i];
    Component* component = binding.component;
    if (!component) continue;
    const Numbers before = Read(*binding.field, component);
    Numbers numbers = before;
    const AnimationClip::Track& track = *binding.track;
    const Curve* own[] = {&track.x, &track.y, &track.z, &track.w};
    for (size_t n = 0; n < CountOf(*binding.field); n++) {
      const Curve& curve = own[n]->Keys().empty() ? track.value : *own[n];
      if (curve.Keys().empty()) continue;
      numbers[n] = curve.At(time);
      if (weight == 1) continue;
      numbers[n] = binding.field->kind->value->form == ValueForm::Quaternion
                       ? Maths::LerpAngle(binding.from[n], numbers[n], weight)
                       : Maths::Lerp(binding.from[n], numbers[n], weight);
    }
    if (numbers != before) Write(*binding.field, component, numbers);
  }
}

void Animator::Call(const AnimationClip::Call& call) {
  bool isHeard = false;
  for (Component* component : std::vector(object->Components())) {
    const Method* method = component->ObjectType().FindMethod(call.method);
    if (!method || method->parameters.size() > 1 || component->IsDestroyed()) continue;
    Value argument;
    if (!method->parameters.empty()) {
      const detail::ValueKind* wanted = method->parameters[0].value;
      const ValueForm form = wanted ? wanted->form : ValueForm::Object;
      if (form != ValueForm::Int && form != ValueForm::Text) continue;
      argument = form == ValueForm::Int ? Value(call.number) : Value(call.text);
    }
    isHeard = true;
    Log::Guard(component, [&] { method->call(component, *method, &argument); });
  }
  if (isHeard) return;
  Client::Current().Of<Resources>().Report(
      Text::Format("{0}: an animation can't call \"{1}\" on it", object->name, call.method));
}

void Animator::WhenEnabled() {
  std::vector<Animator*>& on = Client::Current().Of<Animators>().on;
  const auto later = std::upper_bound(on.begin(), on.end(), this, [](const Animator* a, const Animator* b) {
    return a->object->id < b->object->id;
  });
  on.insert(later, this);
  Begin();
}

void Animator::WhenDisabled() {
  std::erase(Client::Current().Of<Animators>().on, this);
  if (!object->IsActive()) End();
}

void Animator::Describe(engine::Type& type) {
  type.Field("controller", &Animator::controller_);
  type.Field("speed", &Animator::speed);
}
ENGINE_TYPE(Animator)

}  // namespace engine
