#pragma once

#include <cstdint>
#include <functional>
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

// Makes a client's tweens and plays them.
class Tweens {
 public:
  template <class T>
  using Getter = std::function<T()>;
  template <class T>
  using Setter = std::function<void(const T&)>;

  // Changes a value to `end`: a number, text, vector, colour, rectangle or Padding. The getter is asked when
  // the tween starts. It ends with its owner, the object whose value it is.
  template <class T>
  Tween* To(Object* owner, Getter<T> get, Setter<T> set, const T& end, float seconds);
  // A rotation, to Euler angles.
  Tween* TurnTo(Object* owner, Getter<Quaternion> get, Setter<Quaternion> set, const Vector3& degrees,
                float seconds, RotateMode mode = RotateMode::Fast);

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
