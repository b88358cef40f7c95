#pragma once

#include <cstdint>
#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

// Reminders that the device shows later.
class INotifications : public virtual IStatic {
 public:
  // Title and text are keys or texts. It comes whatever the player's option says.
  virtual void Shedule(const std::string& channelId, const std::string& title, const std::string& text,
                       int32_t minutes) = 0;
  // Cancels all.
  virtual void UnShedule() = 0;
};

}  // namespace Morvik
