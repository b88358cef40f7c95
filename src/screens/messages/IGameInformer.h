#pragma once

#include <cstdint>
#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

class GameNotification;

// Keeps notices, in one queue for each type, until a banner takes them.
class IGameInformer : public virtual IStatic {
 public:
  virtual bool HasNext(const std::string& type) = 0;
  // Takes the one of the smallest priority off its queue; none when that is empty.
  virtual GameNotification* GetNext(const std::string& type) = 0;
  // Queues one, and tells everybody with GameNotificationAdded.
  virtual void Create(const std::string& type, int32_t priority, const Params& paramters) = 0;
  // Of all types.
  virtual void ClearQueue() = 0;
};

}  // namespace Morvik
