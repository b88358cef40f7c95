#include "engine/animation/Playback.h"

#include <algorithm>
#include <cmath>

#include "engine/content/Resources.h"
#include "engine/device/Input.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Frame times don't add up exactly: a clip of 0.3 s ends with the 15th frame of 0.02 s.
constexpr double tolerance = 1e-5;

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

// For each number of a field, none for those that the track leaves alone.
using Curves = std::array<const Curve*, 4>;

Curves CurvesOf(const AnimationClip::Track& track, size_t count) {
  const Curve* own[] = {&track.x, &track.y, &track.z, &track.w};
  Curves curves = {};
  for (size_t n = 0; n < count; n++) {
    const Curve* curve = own[n]->Keys().empty() ? &track.value : own[n];
    if (!curve->Keys().empty()) curves[n] = curve;
  }
  return curves;
}

// A rotation reads back with a pitch of at most 90 degrees; a greater one shows as half a turn about the
// other two axes. For curves that pitch, this gives whichever of the two ways to say it is nearer to `near`.
Numbers ReadNear(const Field& field, const Component* component, const Curves& curves, const Numbers& near) {
  const Numbers read = Read(field, component);
  if (field.kind->value->form != ValueForm::Quaternion || !curves[0]) return read;
  const auto distance = [&](const Numbers& angles) {
    const auto about = [&](size_t axis) { return std::abs(Maths::DeltaAngle(angles[axis], near[axis])); };
    return about(0) + about(1) + 2 * about(2);  // things face backwards more often than they hang upside down
  };
  const Numbers beyond = {180 - read[0], read[1] - 180, read[2] - 180};
  return distance(beyond) < distance(read) ? beyond : read;
}

// 0 for the numbers that they leave alone.
Numbers StartOf(const Curves& curves) {
  Numbers start = {};
  for (size_t n = 0; n < start.size(); n++) {
    if (curves[n]) start[n] = curves[n]->At(0);
  }
  return start;
}

template <class T>
bool Replace(void* place, const T& value) {
  return std::exchange(*static_cast<T*>(place), value) != value;
}

bool WriteTo(void* place, const Field& field, const Numbers& numbers) {
  switch (field.kind->value->form) {
    case ValueForm::Bool:
      return Replace(place, numbers[0] >= 0.5f);
    case ValueForm::Int:
      return Replace(place, Maths::RoundToInt32(numbers[0]));
    case ValueForm::Quaternion:
      return Replace(place, Quaternion::Euler({numbers[0], numbers[1], numbers[2]}));
    default: {
      auto* floats = static_cast<float*>(place);
      const bool isNew = !std::equal(floats, floats + CountOf(field), numbers.begin());
      std::copy_n(numbers.begin(), CountOf(field), floats);
      return isNew;
    }
  }
}

void Write(const Field& field, Component* component, const Numbers& numbers) {
  if (WriteTo(field.In(component), field, numbers)) component->FieldsChanged();
}

}  // namespace

void Playback::Begin(AnimationClip* clip, Transform* root, float blend) {
  clip_ = clip;
  length_ = clip ? clip->Length() : 0;
  time_ = blended_ = 0;
  paused_ = 0;
  called_ = shown_ = -1;
  ended_ = false;
  blend_ = blend;
  root_ = root;
  isBound_ = false;
}

void Playback::Bind() {
  isBound_ = true;
  bindings_.clear();
  if (!clip_) return;
  for (const AnimationClip::Track* one : clip_->AllTracks()) {
    const AnimationClip::Track& track = *one;
    const size_t dot = track.field.rfind('.');
    const Transform* place = track.object.empty() ? root_ : root_->Find(track.object);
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
      const Curves curves = CurvesOf(track, CountOf(*field));
      const bool isWhole = std::count(curves.begin(), curves.begin() + CountOf(*field), nullptr) == 0;
      // The present pose is costly to read. Who writes all of a field at once doesn't need it.
      const bool isNeeded = blended_ < blend_ || !isWhole;
      bindings_.push_back({component, field, curves, isWhole,
                           isNeeded ? ReadNear(*field, component, curves, StartOf(curves)) : Numbers{}});
    } else {
      Client::Current().Of<Resources>().Report(
          Text::Format("{0}: {1} has nothing to animate at \"{2}\", \"{3}\"", clip_->path,
                       root_->object->name, track.object, track.field));
    }
  }
}

double Playback::Advance(float seconds, double rate, Calls& calls) {
  const bool loops = clip_ && clip_->loop && length_ > tolerance;
  double played = -time_;
  blended_ += seconds;
  if (seconds > 0 && rate > 0) time_ += seconds * rate;
  if (loops && time_ > 100 * length_) {
    // At such a speed only the last rounds of the frame are played.
    time_ = std::isfinite(time_) ? 99 * length_ + std::fmod(time_, length_) : length_;
  }
  const bool pauses = loops && time_ >= length_ - tolerance && Pauses(seconds);
  while (loops && !pauses && time_ >= length_ - tolerance) {
    CollectCalls(length_, calls);
    called_ = -1;
    time_ = std::max(time_ - length_, 0.0);
    played += length_;
    ended_ = true;
  }
  time_ = std::min(time_, length_);
  ended_ |= time_ >= length_ - tolerance;
  CollectCalls(time_, calls);
  return played + time_;
}

bool Playback::Pauses(float seconds) {
  const bool isDue = paused_ < clip_->pause && Client::Current().Of<Input>().IsLeftAlone();
  paused_ = isDue ? paused_ + seconds : 0;
  return isDue;
}

void Playback::Seek(float part) {
  called_ = time_ = Maths::Clamp(part, 0.0f, 1.0f) * length_;
  blend_ = 0;
  ended_ = false;
}

void Playback::CollectCalls(double until, Calls& calls) {
  if (!clip_) return;
  for (const AnimationClip::Call& call : clip_->calls) {
    if (call.time > called_ + tolerance && call.time <= until + tolerance) calls.push_back(&call);
  }
  called_ = until;
}

void Playback::Show() {
  const auto time = static_cast<float>(time_);
  const float weight = blended_ < blend_ ? static_cast<float>(blended_ / blend_) : 1;
  if (weight == 1 && time_ == shown_) return;  // code may move what stands still
  if (!isBound_) Bind();
  shown_ = weight == 1 ? time_ : -1;
  for (size_t i = 0; i < bindings_.size(); i++) {  // what is written may begin another clip
    const Binding& binding = bindings_[i];
    Component* component = binding.component;
    if (!component) continue;
    const bool isTurn = binding.field->kind->value->form == ValueForm::Quaternion;
    Numbers numbers = binding.from;
    for (size_t n = 0; n < numbers.size(); n++) {
      if (!binding.curves[n]) continue;
      numbers[n] = binding.curves[n]->At(time);
      if (weight == 1) continue;
      numbers[n] = isTurn ? Maths::LerpAngle(binding.from[n], numbers[n], weight)
                          : Maths::Lerp(binding.from[n], numbers[n], weight);
    }
    if (!binding.isWhole) {  // the angles of a rotation are costly to read
      const Numbers present = ReadNear(*binding.field, component, binding.curves, numbers);
      for (size_t n = 0; n < numbers.size(); n++) {
        if (!binding.curves[n]) numbers[n] = present[n];
      }
    }
    Write(*binding.field, component, numbers);
  }
}

}  // namespace engine
