#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

// Something to pick up that starts a bonus.
class IBonus : public virtual engine::Interface {
 public:
  virtual std::string Type() = 0;
  virtual void SetType(const std::string& type) = 0;
};

}  // namespace Morvik
