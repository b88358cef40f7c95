#pragma once

#include <set>

#include "engine/objects/Ref.h"
#include "services/notifications/NotificationLogic.h"

namespace engine {
class Notifications;
}  // namespace engine

namespace Morvik {

// In a development build an hour lasts a minute.
class AndroidNotificationLogic : public NotificationLogic {
 public:
  void Start() override;
  void Destroy() override;
  void UnShedule() override;
  void UnShedule(int32_t notificationId) override;
  void Shedule(const std::string& channelId, const std::string& title, const std::string& text,
               int32_t minutes, const engine::Color& color) override;

 private:
  void OnReceiveNotification(const std::string& channelId);

  std::set<std::string> channels_;  // registered so far
  Link<engine::Notifications> heard_;
};

}  // namespace Morvik
