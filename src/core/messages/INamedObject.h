/*
 * Lets callers read and change an object's name without knowing its class.
 */
#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

class INamedObject : public virtual engine::Interface {
 public:
  virtual std::string Name() = 0;
  virtual void SetName(const std::string& name) = 0;
};

}  // namespace Morvik
