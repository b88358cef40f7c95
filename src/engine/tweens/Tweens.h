#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/tweens/Tween.h"

namespace engine {

class Transform;
struct Vector3;

// How a rotation comes to its Euler angles: the shorter way, all the way (also more than a full turn), or by
// turning on by them about the axes of the world or its own.
ENGINE_ENUM(RotateMode, int32_t, Fast = 0, FastBeyond360 = 1, WorldAxisAdd = 2, LocalAxisAdd = 3)

ENGINE_ENUM(TweenAxis, int32_t, All, X, Y, Z)

namespace detail {

using TweenNumbers = std::array<double, 4>;

template <class T>
TweenNumbers Split(const T& value);
template <class T>
T Join(const TweenNumbers& numbers);

}  // namespace detail

// Makes a client's tweens and plays them.
class Tweens {
 public:
  // Changes a value to `end`: a number, text, vector, colour, rectangle or Padding. The getter is asked when
  // the tween starts. It ends with its owner, the object whose value it is.
  template <class T>
  Tween* To(Object* owner, std::function<T()> get, std::function<void(const T&)> set, const T& end,
            float seconds) {
    if constexpr (std::is_same_v<T, std::string>) {
      return TextTo(owner, std::move(get), std::move(set), end, seconds);
    } else {
      return NumbersTo(
          owner, [get = std::move(get)] { return detail::Split(get()); },
          [set = std::move(set)](const detail::TweenNumbers& numbers) { set(detail::Join<T>(numbers)); },
          detail::Split(end), seconds);
    }
  }
  // A rotation, to Euler angles.
  Tween* TurnTo(Object* owner, std::function<Quaternion()> get, std::function<void(const Quaternion&)> set,
                const Vector3& degrees, float seconds, RotateMode mode = RotateMode::Fast);

  // Local position and scale, whole or along one axis, of which `end` then counts alone. Snapping moves by
  // whole units.
  Tween* MoveTo(Transform* transform, const Vector3& end, float seconds, TweenAxis axis = TweenAxis::All,
                bool snapping = false);
  Tween* ScaleTo(Transform* transform, const Vector3& end, float seconds, TweenAxis axis = TweenAxis::All);
  Tween* RotateTo(Transform* transform, const Vector3& degrees, float seconds, RotateMode mode);
  Tween* RotateLocallyTo(Transform* transform, const Vector3& degrees, float seconds, RotateMode mode);

  Sequence* CreateSequence();

  // For all tweens, on top of the frame's own time.
  void SetTimeScale(float scale) { timeScale_ = scale; }
  float TimeScale() const { return timeScale_; }

  void Update(float seconds);
  // Those that the next update will look at.
  size_t Count() const { return playing_.size(); }

 private:
  friend class Tween;

  Tween* NumbersTo(Object* owner, std::function<detail::TweenNumbers()> get,
                   std::function<void(const detail::TweenNumbers&)> set, const detail::TweenNumbers& end,
                   float seconds);
  Tween* TextTo(Object* owner, std::function<std::string()> get, std::function<void(const std::string&)> set,
                const std::string& end, float seconds);
  template <class T>
  T* Play(T* tween) {
    playing_.push_back(tween);
    return tween;
  }
  void Resume(Tween* tween);

  std::vector<Ref<Tween>> playing_;
  float timeScale_ = 1;
};

}  // namespace engine
