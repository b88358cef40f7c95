#pragma once

#include <cstdint>
#include <string>

#include "core/messages/ISubscriber.h"

namespace Morvik {

// What happens when an interactive behaviour is used.
class IInteractiveReactor : public virtual ISubscriber {
 public:
  // Given by the container.
  virtual int32_t ID() = 0;
  virtual void SetID(int32_t id) = 0;
  virtual std::string Name() = 0;
  virtual void Use(int32_t playerId) = 0;
};

}  // namespace Morvik
