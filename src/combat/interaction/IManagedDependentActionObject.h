#pragma once

#include <cstdint>

#include "combat/interaction/ActorEvents.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

enum class ActionType : int32_t;

// A processor whose chance of success depends on how a mini-game elsewhere has gone.
class IManagedDependentActionObject : public virtual engine::Interface {
 public:
  virtual engine::Transform* Transform() = 0;
  virtual ActionType Type() = 0;
  virtual bool Available() = 0;
  virtual void SetAvailable(bool available) = 0;
  virtual float Chance() = 0;
  // It is about to complete.
  virtual OnInteractiveActorsEvent& OnPreComplete() = 0;
  virtual void SetChance(float value) = 0;
};

}  // namespace Morvik
