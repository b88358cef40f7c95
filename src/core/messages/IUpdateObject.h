#pragma once

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace Morvik {

// Something that tells those who show it when it has changed.
class IUpdateObject : public virtual engine::Interface {
 public:
  virtual engine::Event<float>& OnUpdate() = 0;
};

}  // namespace Morvik
