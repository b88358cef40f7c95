#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "core/services/IStatic.h"
#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/maths/Vector4.h"
#include "engine/objects/Event.h"
#include "media/tweens/Ease.h"
#include "media/tweens/LoopType.h"
#include "media/tweens/RotateMode.h"

namespace engine {
class Transform;
struct Padding;
}  // namespace engine

namespace Morvik {

enum class TweenMode : int32_t;
enum class TweenParameter : int32_t;

// Changes values over time. A tween is known by its number; numbers without a tween are ignored. It is set up
// in the calls that follow its making. Times are in seconds, angles in degrees.
class ITweenAnimation : public virtual IStatic {
 public:
  // All in one call, without a number. The callback comes after each cycle, or once after the last.
  virtual void Tween(engine::Transform* transform, const engine::Event<>& callback, TweenParameter parameter,
                     const engine::Vector3& start, const engine::Vector3& target, float time, float delay,
                     TweenMode mode, int32_t cycles, bool callbackOnFinish) = 0;
  // Ends all that the first operation has begun on the transform, without a callback.
  virtual void Stop(engine::Transform* transform) = 0;

  // From what the getter gives when the tween starts. `owner` is the object whose value it is, and the tween
  // ends with it. The end's own type says which value is meant: 1.0f for a float, never 1.
  virtual int32_t To(engine::Object* owner, std::function<double()> getter,
                     std::function<void(double)> setter, double end, float duration) = 0;
  virtual int32_t To(engine::Object* owner, std::function<float()> getter, std::function<void(float)> setter,
                     float end, float duration) = 0;
  virtual int32_t To(engine::Object* owner, std::function<std::string()> getter,
                     std::function<void(const std::string&)> setter, const std::string& end,
                     float duration) = 0;
  virtual int32_t To(engine::Object* owner, std::function<engine::Vector2()> getter,
                     std::function<void(const engine::Vector2&)> setter, const engine::Vector2& end,
                     float duration) = 0;
  virtual int32_t To(engine::Object* owner, std::function<engine::Vector3()> getter,
                     std::function<void(const engine::Vector3&)> setter, const engine::Vector3& end,
                     float duration) = 0;
  virtual int32_t To(engine::Object* owner, std::function<engine::Vector4()> getter,
                     std::function<void(const engine::Vector4&)> setter, const engine::Vector4& end,
                     float duration) = 0;
  // A rotation ends at Euler angles.
  virtual int32_t To(engine::Object* owner, std::function<engine::Quaternion()> getter,
                     std::function<void(const engine::Quaternion&)> setter, const engine::Vector3& end,
                     float duration) = 0;
  virtual int32_t To(engine::Object* owner, std::function<engine::Rect()> getter,
                     std::function<void(const engine::Rect&)> setter, const engine::Rect& end,
                     float duration) = 0;
  virtual int32_t To(engine::Object* owner, std::function<engine::Padding()> getter,
                     std::function<void(const engine::Padding&)> setter, const engine::Padding& end,
                     float duration) = 0;
  virtual int32_t To(engine::Object* owner, std::function<int32_t()> getter,
                     std::function<void(int32_t)> setter, int32_t end, float duration) = 0;
  virtual int32_t To(engine::Object* owner, std::function<engine::Color()> getter,
                     std::function<void(const engine::Color&)> setter, const engine::Color& end,
                     float duration) = 0;
  virtual int32_t To(engine::Object* owner, std::function<uint32_t()> getter,
                     std::function<void(uint32_t)> setter, uint32_t end, float duration) = 0;

  // Snapping moves by whole units only.
  virtual int32_t AnimLocalMove(engine::Transform* transform, const engine::Vector3& end, float duration,
                                bool snapping) = 0;
  virtual int32_t AnimLocalMoveX(engine::Transform* transform, float end, float duration, bool snapping) = 0;
  virtual int32_t AnimLocalMoveY(engine::Transform* transform, float end, float duration, bool snapping) = 0;
  virtual int32_t AnimLocalMoveZ(engine::Transform* transform, float end, float duration, bool snapping) = 0;
  virtual int32_t AnimScale(engine::Transform* transform, const engine::Vector3& end, float duration) = 0;
  virtual int32_t AnimScaleX(engine::Transform* transform, float end, float duration) = 0;
  virtual int32_t AnimScaleY(engine::Transform* transform, float end, float duration) = 0;
  virtual int32_t AnimScaleZ(engine::Transform* transform, float end, float duration) = 0;
  virtual int32_t AnimRotate(engine::Transform* transform, const engine::Vector3& end, float duration,
                             RotateMode mode) = 0;
  virtual int32_t AnimLocalRotate(engine::Transform* transform, const engine::Vector3& end, float duration,
                                  RotateMode mode) = 0;

  // An empty sequence; one that plays tweens one after another; and one that plays them together.
  virtual int32_t CreateSequence() = 0;
  virtual int32_t CreateSequence(const std::vector<int32_t>& tweens, int32_t loops) = 0;
  virtual int32_t CreateSequenceComplex(const std::vector<int32_t>& tweens, int32_t loops) = 0;
  // With all its loops.
  virtual float GetDuration(int32_t id) = 0;
  virtual float GetTimeScale(int32_t id) = 0;
  // A pause, and a tween, at the end of a sequence.
  virtual void AppendInterval(int32_t sequence, float time) = 0;
  virtual void Append(int32_t sequence, int32_t id) = 0;
  // The end value counts from the start value.
  virtual void SetRelative(int32_t id, bool relative) = 0;
  // The tween ends with this object too.
  virtual void SetTarget(int32_t id, engine::Object* target) = 0;
  virtual void SetEase(int32_t id, Ease ease) = 0;
  virtual void SetDelay(int32_t id, float delay) = 0;
  // -1: without end.
  virtual void SetLoops(int32_t id, int32_t loops, LoopType type) = 0;
  virtual void OnComplete(int32_t id, const engine::Event<>& callback) = 0;
  virtual void OnStart(int32_t id, const engine::Event<>& callback) = 0;
  virtual void SetTimeScale(int32_t id, float scale) = 0;
  // To its end at once, with its callback.
  virtual void Complete(int32_t id) = 0;
  // Where it stands, without a callback.
  virtual void Kill(int32_t id) = 0;
  // For all tweens.
  virtual void GlobalTimeScale(float scale) = 0;
  // To a time within it, without playing.
  virtual void GoTo(int32_t id, float position) = 0;
  // From its beginning, with its delay.
  virtual void Restart(int32_t id) = 0;
};

}  // namespace Morvik
