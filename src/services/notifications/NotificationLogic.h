/*
 * Gives each call an empty body, so that a platform overrides only what it supports. The iOS logic
 * overrides nothing: there, requests to shedule or cancel are accepted and have no effect.
 */
#pragma once

#include "services/notifications/INotificationLogic.h"

namespace Morvik {

// Does nothing.
class NotificationLogic : public engine::Object, public virtual INotificationLogic {
 public:
  void Start() override {}
  void Destroy() override {}
  void UnShedule() override {}
  void UnShedule(int32_t) override {}
  void Shedule(const std::string&, const std::string&, const std::string&, int32_t,
               const engine::Color&) override {}
};

class iOSNotificationLogic : public NotificationLogic {};

}  // namespace Morvik
