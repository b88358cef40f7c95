#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace engine {
class Animator;
enum class Limb : int32_t;
}  // namespace engine

namespace Morvik {

enum class IKType : int32_t;

// A place on a model to which a hand or a foot reaches.
class IIKElement : public virtual engine::Interface {
 public:
  virtual bool Active() = 0;
  virtual void SetActive(bool active) = 0;
  virtual engine::Limb Goal() = 0;
  virtual IKType Type() = 0;
  // Gives the limb its goal for this pose, or lets it go.
  virtual void Enable(engine::Animator* animator, bool value) = 0;
};

}  // namespace Morvik
