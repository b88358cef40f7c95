#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class AnimatorController;
class Transform;
}  // namespace engine

namespace Morvik {

class IIKElement;
enum class IKType : int32_t;
enum class ModelPointType : int32_t;

// The visible body of a unit, a weapon or something to wear.
class IModel : public virtual engine::Interface {
 public:
  // The local place that first-person hands take while they hold it.
  virtual engine::Vector3 ParentPosition() = 0;
  virtual engine::Vector3 ParentEulerAngles() = 0;
  virtual engine::Transform* Transform() = 0;
  virtual std::vector<Ref<IIKElement>> IKElements() = 0;
  // Of the hands that hold it.
  virtual engine::AnimatorController* Controller() = 0;
  virtual std::vector<Ref<IIKElement>> GetIKByType(IKType type) = 0;
  // With its offsets and on the layer for that view.
  virtual void SetParent(engine::Transform* parent, ModelPointType type) = 0;
  // At once.
  virtual void DestroySelf() = 0;
};

}  // namespace Morvik
