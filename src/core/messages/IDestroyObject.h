#pragma once

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace Morvik {

// Something that tells when it goes.
class IDestroyObject : public virtual engine::Interface {
 public:
  virtual engine::Event<>& OnDestroyObject() = 0;
};

}  // namespace Morvik
