#pragma once

#include <cstdint>

#include "core/messages/ISubscriber.h"

namespace Morvik {

// Hears what happens to the hit points of its unit, and knows whose that is.
class IHitPointsSystemHandler : public virtual ISubscriber {
 public:
  virtual bool IsMine() = 0;
  virtual int32_t Team() = 0;
  virtual int32_t OwnerID() = 0;
};

}  // namespace Morvik
