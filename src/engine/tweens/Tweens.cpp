#include "engine/tweens/Tweens.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

using detail::TweenNumbers;

namespace detail {

template <>
TweenNumbers Split(const float& value) {
  return {value};
}
template <>
TweenNumbers Split(const double& value) {
  return {value};
}
template <>
TweenNumbers Split(const int32_t& value) {
  return {static_cast<double>(value)};
}
template <>
TweenNumbers Split(const uint32_t& value) {
  return {static_cast<double>(value)};
}
template <>
TweenNumbers Split(const Vector2& value) {
  return {value.x, value.y};
}
template <>
TweenNumbers Split(const Vector3& value) {
  return {value.x, value.y, value.z};
}
template <>
TweenNumbers Split(const Vector4& value) {
  return {value.x, value.y, value.z, value.w};
}
template <>
TweenNumbers Split(const Color& value) {
  return {value.r, value.g, value.b, value.a};
}
template <>
TweenNumbers Split(const Rect& value) {
  return {value.x, value.y, value.width, value.height};
}
template <>
TweenNumbers Split(const Padding& value) {
  return {value.left, value.right, value.top, value.bottom};
}

namespace {

float Real(double number) { return static_cast<float>(number); }

// Halves to the even neighbour; numbers beyond the type end at its limits.
template <class T>
T Whole(double number) {
  return static_cast<T>(std::clamp<double>(std::nearbyint(number), std::numeric_limits<T>::min(),
                                           std::numeric_limits<T>::max()));
}

}  // namespace

template <>
float Join(const TweenNumbers& n) {
  return Real(n[0]);
}
template <>
double Join(const TweenNumbers& n) {
  return n[0];
}
template <>
int32_t Join(const TweenNumbers& n) {
  return Whole<int32_t>(n[0]);
}
template <>
uint32_t Join(const TweenNumbers& n) {
  return Whole<uint32_t>(n[0]);
}
template <>
Vector2 Join(const TweenNumbers& n) {
  return {Real(n[0]), Real(n[1])};
}
template <>
Vector3 Join(const TweenNumbers& n) {
  return {Real(n[0]), Real(n[1]), Real(n[2])};
}
template <>
Vector4 Join(const TweenNumbers& n) {
  return {Real(n[0]), Real(n[1]), Real(n[2]), Real(n[3])};
}
template <>
Color Join(const TweenNumbers& n) {
  return {Real(n[0]), Real(n[1]), Real(n[2]), Real(n[3])};
}
template <>
Rect Join(const TweenNumbers& n) {
  return {Real(n[0]), Real(n[1]), Real(n[2]), Real(n[3])};
}
template <>
Padding Join(const TweenNumbers& n) {
  return {Real(std::nearbyint(n[0])), Real(std::nearbyint(n[1])), Real(std::nearbyint(n[2])),
          Real(std::nearbyint(n[3]))};
}

}  // namespace detail

namespace {

// Reads and writes somebody's value. What they refer to may be gone, and then the tween is over.
template <class T>
class ValueTween : public Tween {
 public:
  ValueTween(Object* owner, std::function<T()> get, std::function<void(const T&)> set, float seconds)
      : Tween(owner), get_(std::move(get)), set_(std::move(set)), seconds_(std::max(seconds, 0.f)) {}

 protected:
  double RoundLength() const override { return seconds_; }
  void Capture() override {
    EndIfGone([&] { Begin(get_()); });
  }
  void Show(double done, int32_t round) override {
    EndIfGone([&] { set_(At(done, round)); });
  }
  virtual void Begin(const T& start) = 0;
  virtual T At(double done, int32_t round) = 0;

 private:
  template <class Function>
  void EndIfGone(Function function) {
    try {
      function();
    } catch (const DeadReference&) {
      Kill();
    }
  }

  std::function<T()> get_;
  std::function<void(const T&)> set_;
  double seconds_;
};

class NumbersTween : public ValueTween<TweenNumbers> {
 public:
  NumbersTween(Object* owner, std::function<TweenNumbers()> get, std::function<void(const TweenNumbers&)> set,
               const TweenNumbers& end, float seconds)
      : ValueTween(owner, std::move(get), std::move(set), seconds), end_(end) {}

 protected:
  void Begin(const TweenNumbers& start) override {
    start_ = start;
    for (size_t i = 0; i < start.size(); i++) change_[i] = relative ? end_[i] : end_[i] - start[i];
  }
  TweenNumbers At(double done, int32_t round) override {
    TweenNumbers now;
    for (size_t i = 0; i < now.size(); i++) {
      // The end value exactly, whatever the rounding.
      bool atEnd = done == 1 && round == 0 && !relative;
      now[i] = atEnd ? end_[i] : start_[i] + change_[i] * (done + round);
    }
    return now;
  }

 private:
  TweenNumbers start_, end_, change_;
};

// Writes the new text over the old one, from left to right.
class TextTween : public ValueTween<std::string> {
 public:
  TextTween(Object* owner, std::function<std::string()> get, std::function<void(const std::string&)> set,
            std::string end, float seconds)
      : ValueTween(owner, std::move(get), std::move(set), seconds), end_(std::move(end)) {}

 protected:
  void Begin(const std::string& start) override {
    start_ = start;
    if (relative) end_ = start + end_;
  }
  std::string At(double done, int32_t) override {
    if (done >= 1) return end_;
    size_t length = std::max(Text::Length(start_), Text::Length(end_));
    auto written = static_cast<size_t>(std::max(std::nearbyint(static_cast<double>(length) * done), 0.));
    std::string text = Text::Left(end_, written);
    return text + start_.substr(Text::Left(start_, written).size());
  }

 private:
  std::string start_, end_;
};

class TurnTween : public ValueTween<Quaternion> {
 public:
  TurnTween(Object* owner, std::function<Quaternion()> get, std::function<void(const Quaternion&)> set,
            const Vector3& degrees, float seconds, RotateMode mode)
      : ValueTween(owner, std::move(get), std::move(set), seconds), degrees_(degrees), mode_(mode) {}

 protected:
  void Begin(const Quaternion& start) override {
    start_ = start;
    startAngles_ = start.EulerAngles();
    if (mode_ == RotateMode::WorldAxisAdd || mode_ == RotateMode::LocalAxisAdd || relative) {
      change_ = degrees_;
    } else {
      change_ = degrees_ - startAngles_;
      if (mode_ == RotateMode::Fast) {
        for (float* angle : {&change_.x, &change_.y, &change_.z}) *angle = std::remainder(*angle, 360.f);
      }
    }
  }
  Quaternion At(double done, int32_t round) override {
    Vector3 turned = change_ * static_cast<float>(done + round);
    switch (mode_) {
      case RotateMode::WorldAxisAdd:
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

float& Part(Vector3& vector, TweenAxis axis) {
  return axis == TweenAxis::X ? vector.x : axis == TweenAxis::Y ? vector.y : vector.z;
}

}  // namespace

Tween* Tweens::NumbersTo(Object* owner, std::function<TweenNumbers()> get,
                         std::function<void(const TweenNumbers&)> set, const TweenNumbers& end,
                         float seconds) {
  return Play(New<NumbersTween>(owner, std::move(get), std::move(set), end, seconds));
}

Tween* Tweens::TextTo(Object* owner, std::function<std::string()> get,
                      std::function<void(const std::string&)> set, const std::string& end, float seconds) {
  return Play(New<TextTween>(owner, std::move(get), std::move(set), end, seconds));
}

Tween* Tweens::TurnTo(Object* owner, std::function<Quaternion()> get,
                      std::function<void(const Quaternion&)> set, const Vector3& degrees, float seconds,
                      RotateMode mode) {
  return Play(New<TurnTween>(owner, std::move(get), std::move(set), degrees, seconds, mode));
}

Tween* Tweens::MoveTo(Transform* transform, const Vector3& end, float seconds, TweenAxis axis,
                      bool snapping) {
  Ref<Transform> place = transform;
  auto get = [place] { return place->LocalPosition(); };
  auto set = [place, axis, snapping](const Vector3& position) {
    Vector3 next = position;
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

Sequence* Tweens::CreateSequence() { return Play(New<Sequence>()); }

void Tweens::Resume(Tween* tween) {
  if (std::find(playing_.begin(), playing_.end(), tween) == playing_.end()) playing_.push_back(tween);
}

void Tweens::Update(float seconds) {
  // What a callback adds plays from the next frame on.
  for (size_t i = 0, count = playing_.size(); i < count; i++) {
    Tween* tween = playing_[i];
    if (!tween->playing_) continue;
    Log::Guard(tween, [&] { tween->Advance(seconds * timeScale_); });
  }
  std::erase_if(playing_, [](const Ref<Tween>& tween) { return !tween->playing_; });
}

}  // namespace engine
