/*
 * Sets what NotificationSystem asks of a platform: Start and Destroy enclose its life, UnShedule
 * cancels all or one by id, and Shedule takes translated texts and a delay in minutes.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Color.h"
#include "engine/objects/Object.h"

namespace Morvik {

// The work of one platform.
class INotificationLogic : public virtual engine::Interface {
 public:
  virtual void Start() = 0;
  virtual void Destroy() = 0;
  virtual void UnShedule() = 0;
  virtual void UnShedule(int32_t notificationId) = 0;
  virtual void Shedule(const std::string& channelId, const std::string& title, const std::string& text,
                       int32_t minutes, const engine::Color& color) = 0;
};

}  // namespace Morvik
