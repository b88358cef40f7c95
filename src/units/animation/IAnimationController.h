#pragma once

#include "core/services/IStatic.h"

namespace engine {
class Animator;
class ClipPlayer;
}  // namespace engine

namespace Morvik {

// Saves animation work where many characters are seen from afar.
class IAnimationController : public virtual IStatic {
 public:
  virtual void AddAnimation(engine::ClipPlayer* animation) = 0;
  virtual void RemoveAnimation(engine::ClipPlayer* animation) = 0;
  virtual void AddAnimator(engine::Animator* animator) = 0;
};

}  // namespace Morvik
