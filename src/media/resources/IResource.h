#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

// A resource that a container knows by its number.
class IResource : public virtual engine::Interface {
 public:
  virtual int32_t ID() = 0;
  // Below the container's folder.
  virtual std::string Path() = 0;
};

}  // namespace Morvik
