#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

class ITipEntity;

class ITips : public virtual engine::Interface {
 public:
  // Any one; none, or an empty text, when there are no tips.
  virtual ITipEntity* GetTip() = 0;
  virtual std::string GetTipText() = 0;
};

}  // namespace Morvik
