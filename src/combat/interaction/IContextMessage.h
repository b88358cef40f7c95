#pragma once

#include <string>

#include "combat/interaction/IContextObjectBase.h"
#include "core/messages/IDestroyObject.h"
#include "core/messages/IUpdateObject.h"

namespace Morvik {

// A text that the HUD shows over a point of the world.
class IContextMessage : public virtual IContextObjectBase,
                        public virtual IDestroyObject,
                        public virtual IUpdateObject {
 public:
  // A text, or the key of one.
  virtual std::string Message() = 0;
  virtual void SetMessage(const std::string& message) = 0;
  // Seconds for which it is shown; with 0 or less it stays until it is destroyed.
  virtual float DestroyTime() = 0;
  virtual void SetDestroyTime(float seconds) = 0;
};

}  // namespace Morvik
