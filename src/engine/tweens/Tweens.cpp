/*
 * Makes the tweens for single values and advances them once a frame. Each factory wraps a getter
 * and a setter into a ValueTween and enters it in the list of playing ones. From Update a tween's
 * time runs through the base class, which first calls Capture to read the start value and then
 * Show with the eased share; the subclass turns that share into a value in At, and the setter
 * writes it. Stopped tweens are dropped from the list only after the whole pass, and Resume enters
 * them again.
 */
#include "engine/tweens/Tweens.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <string>
#include <type_traits>

#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

namespace {

// What any value but a text consists of.
using Numbers = std::array<double, 4>;

// Places that a type doesn't fill are zero, so the arithmetic on all four numbers does no harm and
// Join leaves them out.
Numbers Split(double number) { return {number}; }
Numbers Split(const Vector2& value) { return {value.x, value.y}; }
Numbers Split(const Vector3& value) { return {value.x, value.y, value.z}; }
Numbers Split(const Vector4& value) { return {value.x, value.y, value.z, value.w}; }
Numbers Split(const Color& value) { return {value.r, value.g, value.b, value.a}; }
Numbers Split(const Rect& value) { return {value.x, value.y, value.width, value.height}; }
Numbers Split(const Padding& value) { return {value.left, value.right, value.top, value.bottom}; }

// Whole numbers halve to the even neighbour, and those beyond the type end at its limits.
template <class T>
T Join(const Numbers& numbers) {
  const auto real = [&](size_t i) { return static_cast<float>(numbers[i]); };
  if constexpr (std::is_integral_v<T>) {
    // The clamp comes before the cast, since converting a number outside the type's range is
    // undefined. Easing can cause that: a uint32_t that Back pulls to -3 is written as 0.
    return static_cast<T>(std::clamp<double>(std::nearbyint(numbers[0]), std::numeric_limits<T>::min(),
                                             std::numeric_limits<T>::max()));
  } else if constexpr (std::is_arithmetic_v<T>) {
    return static_cast<T>(numbers[0]);
  } else if constexpr (std::is_same_v<T, Vector2>) {
    return {real(0), real(1)};
  } else if constexpr (std::is_same_v<T, Vector3>) {
    return {real(0), real(1), real(2)};
  } else if constexpr (std::is_same_v<T, Padding>) {
    return {std::nearbyint(real(0)), std::nearbyint(real(1)), std::nearbyint(real(2)),
            std::nearbyint(real(3))};
  } else {
    return {real(0), real(1), real(2), real(3)};
  }
}

// Reads and writes somebody's value. What they refer to may be gone, and then the tween is over.
template <class T>
class ValueTween : public Tween {
 public:
  // A negative duration counts as 0. Such a round has no course: Evaluate shows its end value at
  // once.
  ValueTween(Object* owner, Tweens::Getter<T> get, Tweens::Setter<T> set, float seconds)
      : Tween(owner), get_(std::move(get)), set_(std::move(set)), seconds_(std::max(seconds, 0.f)) {}

 protected:
  double RoundLength() const override { return seconds_; }
  void Capture() override {
    // Runs once in the tween's life, so a restart goes back to the start value first read, not to
    // the current one.
    EndIfGone([&] { Begin(get_()); });
  }
  void Show(double done, int32_t round) override {
    EndIfGone([&] { set_(At(done, round)); });
  }
  virtual void Begin(const T& start) = 0;
  virtual T At(double done, int32_t round) = 0;

 private:
  // Only a dead reference ends the tween quietly; other exceptions go on to the caller. After Kill
  // the base class finds killed_ set, shows nothing more and doesn't raise completed.
  template <class Function>
  void EndIfGone(Function function) {
    try {
      function();
    } catch (const DeadReference&) {
      Kill();
    }
  }

  Tweens::Getter<T> get_;
  Tweens::Setter<T> set_;
  double seconds_;
};

// Treats a value as up to four independent numbers, each going straight from start to end.
template <class T>
class NumbersTween : public ValueTween<T> {
 public:
  NumbersTween(Object* owner, Tweens::Getter<T> get, Tweens::Setter<T> set, const T& end, float seconds)
      : ValueTween<T>(owner, std::move(get), std::move(set), seconds), end_(Split(end)) {}

 protected:
  void Begin(const T& start) override {
    start_ = Split(start);
    // From 10 to an end of 4 the change is -6, or +4 when relative.
    for (size_t i = 0; i < start_.size(); i++) change_[i] = this->relative ? end_[i] : end_[i] - start_[i];
  }
  T At(double done, int32_t round) override {
    // The end value exactly, whatever the rounding.
    if (done == 1 && round == 0 && !this->relative) return Join<T>(end_);
    Numbers now;
    // The round is above 0 only for Incremental loops, where each round goes on from the last:
    // from 0 to 10, half way through round 2, gives 25. Shares outside 0..1 simply overshoot.
    for (size_t i = 0; i < now.size(); i++) now[i] = start_[i] + change_[i] * (done + round);
    return Join<T>(now);
  }

 private:
  Numbers start_, end_, change_;
};

// Writes the new text over the old one, from left to right.
class TextTween : public ValueTween<std::string> {
 public:
  TextTween(Object* owner, Tweens::Getter<std::string> get, Tweens::Setter<std::string> set, std::string end,
            float seconds)
      : ValueTween(owner, std::move(get), std::move(set), seconds), end_(std::move(end)) {}

 protected:
  void Begin(const std::string& start) override {
    start_ = start;
    // Relative means appended. This changes end_ itself, so a second call would append the text
    // twice.
    if (relative) end_ = start + end_;
  }
  std::string At(double done, int32_t) override {
    if (done >= 1) return end_;
    // Counts by the longer text, so that a longer old text is also wiped out to its end. From
    // "cat" to "horse" at 0.4, two of five are written: "ho" and the remaining "t".
    size_t length = std::max(Text::Length(start_), Text::Length(end_));
    // Elastic and Back give shares below 0, which must not become a huge unsigned count.
    auto written = static_cast<size_t>(std::max(std::nearbyint(static_cast<double>(length) * done), 0.));
    std::string text = Text::Left(end_, written);
    // Cuts by the size in bytes of the old text's first characters, as substr counts bytes while
    // Left counts characters.
    return text + start_.substr(Text::Left(start_, written).size());
  }

 private:
  std::string start_, end_;
};

// Interpolates Euler angles rather than quaternions, so that a turn can go beyond 360 degrees. The
// start is kept in both forms: as a quaternion for turning on about axes, as angles for the other
// modes.
class TurnTween : public ValueTween<Quaternion> {
 public:
  TurnTween(Object* owner, Tweens::Getter<Quaternion> get, Tweens::Setter<Quaternion> set,
            const Vector3& degrees, float seconds, RotateMode mode)
      : ValueTween(owner, std::move(get), std::move(set), seconds), degrees_(degrees), mode_(mode) {}

 protected:
  void Begin(const Quaternion& start) override {
    start_ = start;
    startAngles_ = start.EulerAngles();
    if (mode_ == RotateMode::WorldAxisAdd || mode_ == RotateMode::LocalAxisAdd || relative) {
      // The degrees are already the way to go, not a goal.
      change_ = degrees_;
    } else {
      change_ = degrees_ - startAngles_;
      if (mode_ == RotateMode::Fast) {
        // Brings each angle's way into -180..180: from 350 to 10 it is 20 instead of -340.
        for (float* angle : {&change_.x, &change_.y, &change_.z}) *angle = std::remainder(*angle, 360.f);
      }
    }
  }
  Quaternion At(double done, int32_t round) override {
    Vector3 turned = change_ * static_cast<float>(done + round);
    switch (mode_) {
      case RotateMode::WorldAxisAdd:
        // The order of the factors decides the axes: a turn on the left is about the fixed outer
        // axes, one on the right about the object's own.
        return Quaternion::Euler(turned) * start_;
      case RotateMode::LocalAxisAdd:
        return start_ * Quaternion::Euler(turned);
      default:
        return Quaternion::Euler(startAngles_ + turned);
    }
  }

 private:
  Vector3 degrees_;
  RotateMode mode_;
  Quaternion start_;
  Vector3 startAngles_, change_;
};

// Whatever is neither X nor Y gives z, so callers must deal with All beforehand.
float& Part(Vector3& vector, TweenAxis axis) {
  return axis == TweenAxis::X ? vector.x : axis == TweenAxis::Y ? vector.y : vector.z;
}

}  // namespace

template <class T>
Tween* Tweens::To(Object* owner, Getter<T> get, Setter<T> set, const T& end, float seconds) {
  using Kind = std::conditional_t<std::is_same_v<T, std::string>, TextTween, NumbersTween<T>>;
  return Play(New<Kind>(owner, std::move(get), std::move(set), end, seconds));
}
// The template's body stands in this file alone, so a type can be used elsewhere only if it is
// listed here.
template Tween* Tweens::To(Object*, Getter<float>, Setter<float>, const float&, float);
template Tween* Tweens::To(Object*, Getter<double>, Setter<double>, const double&, float);
template Tween* Tweens::To(Object*, Getter<int32_t>, Setter<int32_t>, const int32_t&, float);
template Tween* Tweens::To(Object*, Getter<uint32_t>, Setter<uint32_t>, const uint32_t&, float);
template Tween* Tweens::To(Object*, Getter<std::string>, Setter<std::string>, const std::string&, float);
template Tween* Tweens::To(Object*, Getter<Vector2>, Setter<Vector2>, const Vector2&, float);
template Tween* Tweens::To(Object*, Getter<Vector3>, Setter<Vector3>, const Vector3&, float);
template Tween* Tweens::To(Object*, Getter<Vector4>, Setter<Vector4>, const Vector4&, float);
template Tween* Tweens::To(Object*, Getter<Color>, Setter<Color>, const Color&, float);
template Tween* Tweens::To(Object*, Getter<Rect>, Setter<Rect>, const Rect&, float);
template Tween* Tweens::To(Object*, Getter<Padding>, Setter<Padding>, const Padding&, float);

Tween* Tweens::TurnTo(Object* owner, Getter<Quaternion> get, Setter<Quaternion> set, const Vector3& degrees,
                      float seconds, RotateMode mode) {
  return Play(New<TurnTween>(owner, std::move(get), std::move(set), degrees, seconds, mode));
}

Tween* Tweens::MoveTo(Transform* transform, const Vector3& end, float seconds, TweenAxis axis,
                      bool snapping) {
  // Both functions hold a Ref and not the bare pointer, as they outlive this call and the
  // transform may go before the tween does.
  Ref<Transform> place = transform;
  auto get = [place] { return place->LocalPosition(); };
  auto set = [place, axis, snapping](const Vector3& position) {
    Vector3 next = position;
    // Rounds only what is written. The tween goes on from its own unrounded numbers, so slow moves
    // don't get stuck.
    if (snapping) next = {std::nearbyint(next.x), std::nearbyint(next.y), std::nearbyint(next.z)};
    if (axis != TweenAxis::All) {
      Vector3 current = place->LocalPosition();  // others may move it along the other axes
      Part(current, axis) = Part(next, axis);
      next = current;
    }
    place->SetLocalPosition(next);
  };
  return To<Vector3>(transform, get, set, end, seconds);
}

Tween* Tweens::ScaleTo(Transform* transform, const Vector3& end, float seconds, TweenAxis axis) {
  Ref<Transform> place = transform;
  auto get = [place] { return place->LocalScale(); };
  auto set = [place, axis](const Vector3& scale) {
    Vector3 next = scale;
    if (axis != TweenAxis::All) {
      next = place->LocalScale();
      // A copy, because Part needs a vector that it may change.
      Vector3 wanted = scale;
      Part(next, axis) = Part(wanted, axis);
    }
    place->SetLocalScale(next);
  };
  return To<Vector3>(transform, get, set, end, seconds);
}

Tween* Tweens::RotateTo(Transform* transform, const Vector3& degrees, float seconds, RotateMode mode) {
  Ref<Transform> place = transform;
  return TurnTo(
      transform, [place] { return place->Rotation(); },
      [place](const Quaternion& rotation) { place->SetRotation(rotation); }, degrees, seconds, mode);
}

Tween* Tweens::RotateLocallyTo(Transform* transform, const Vector3& degrees, float seconds, RotateMode mode) {
  Ref<Transform> place = transform;
  return TurnTo(
      transform, [place] { return place->LocalRotation(); },
      [place](const Quaternion& rotation) { place->SetLocalRotation(rotation); }, degrees, seconds, mode);
}

// Has no owner; it lives as long as its items do.
Sequence* Tweens::CreateSequence() { return Play(New<Sequence>()); }

void Tweens::Resume(Tween* tween) {
  // A tween restarted from its own completed callback is still listed. A second entry would
  // advance it twice a frame.
  if (std::find(playing_.begin(), playing_.end(), tween) == playing_.end()) playing_.push_back(tween);
}

void Tweens::Update(float seconds) {
  // What a callback adds plays from the next frame on.
  for (size_t i = 0, count = playing_.size(); i < count; i++) {
    // Fetched anew by index, since a callback may add tweens and so move the vector's storage.
    Tween* tween = playing_[i];
    // Stopped earlier, for example because it was put into a sequence, which now drives it.
    if (!tween->playing_) continue;
    Log::Guard(tween, [&] { tween->Advance(seconds * timeScale_); });
  }
  // Waits until the loop is over, as erasing within it would shift the indices.
  std::erase_if(playing_, [](const Ref<Tween>& tween) { return !tween->playing_; });
}

}  // namespace engine
