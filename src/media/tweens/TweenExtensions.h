#pragma once

#include <cstdint>

#include "engine/maths/Vector3.h"
#include "engine/objects/Event.h"
#include "media/tweens/TweenMode.h"
#include "media/tweens/TweenParameter.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// Simple tweens of a transform, for those who keep no tween numbers. They go to the TweenContainer; without
// one the callback comes at once.
class TweenExtensions {
 public:
  static void Tween(engine::Transform* transform, const engine::Event<>& callback, TweenParameter parameter,
                    const engine::Vector3& start, const engine::Vector3& target, float time, float delay,
                    TweenMode mode, int32_t cycles, bool callbackOnFinish);

  // The press of a button: to 0.95 of unit scale in 0.04 s, and back to the size that it had at rest.
  // The callback doesn't come when the button's window or panel has been closed meanwhile.
  // While frames are slow, it comes at once and nothing moves.
  static void TweenScale(engine::Transform* transform, const engine::Event<>& callback,
                         TweenMode mode = TweenMode::PingPong, int32_t cycles = 1);
  // From its present scale to `size` along all axes.
  static void TweenScale(engine::Transform* transform, const engine::Event<>& callback, float size,
                         float time, TweenMode mode, int32_t cycles, bool callbackOnFinish);
  static void TweenScale(engine::Transform* transform, const engine::Event<>& callback,
                         const engine::Vector3& start, const engine::Vector3& target, float time,
                         TweenMode mode, int32_t cycles);

  static void TweenPosition(engine::Transform* transform, const engine::Event<>& callback,
                            const engine::Vector3& start, const engine::Vector3& target, float time,
                            TweenMode mode, int32_t cycles, float delay);
  // From its present local position, once.
  static void TweenPosition(engine::Transform* transform, const engine::Event<>& callback,
                            const engine::Vector3& target, float time, TweenMode mode);

  // Without callbacks; the transform stays as it is.
  static void StopAllTweens(engine::Transform* transform);
};

}  // namespace Morvik
