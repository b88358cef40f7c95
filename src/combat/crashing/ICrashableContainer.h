#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

class ICrashable;

// Knows the breakable scenery of the level by its ids.
class ICrashableContainer : public virtual IStatic {
 public:
  virtual void AddCrashableObject(ICrashable* obj) = 0;
  // Asks the network to break it; whether that was asked.
  virtual bool DestroyRequest(int32_t id) = 0;
  // Breaks it here.
  virtual void DestroyReceive(int32_t id) = 0;
};

}  // namespace Morvik
