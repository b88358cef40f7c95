#pragma once

#include <cstdint>

#include "core/messages/ISubscriber.h"

namespace engine {
class Transform;
struct Quaternion;
struct Vector3;
}  // namespace engine

namespace Morvik {

enum class EffectTarget : int32_t;

// The effects of one object, by the occasion.
class IEffectSettings : public virtual ISubscriber {
 public:
  virtual engine::Transform* Play(EffectTarget target, const engine::Vector3& point,
                                  const engine::Quaternion& rotation) = 0;
  // Another effect for an occasion that has one.
  virtual void SetEffect(EffectTarget target, int32_t effectId) = 0;
};

}  // namespace Morvik
