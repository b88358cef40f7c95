#pragma once

#include <optional>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/maths/Color.h"
#include "services/notifications/INotifications.h"
#include "services/notifications/Notification.h"

namespace Morvik {

class INotificationLogic;

// Sets the game's reminders anew at each start, as long as the player's option allows them.
class NotificationSystem : public StaticBehaviour, public virtual INotifications {
 public:
  std::vector<Notification> startNotifications;
  ReferenceGetter notifications{ReferenceType::Bools, "bools.settings.notifications"};
  engine::Color color = {0, 1, 1, 1};

  Morvik::StaticType StaticType() override { return StaticType::NotificationsEngine; }
  void Reaction(Message message, const Params& parameters) override;

  void Shedule(const std::string& channelId, const std::string& title, const std::string& text,
               int32_t minutes) override;
  void UnShedule() override;
  void SheduleAll();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void OnChangeNotifications();

  Ref<INotificationLogic> logic_;  // none on a platform without notifications
  std::optional<bool> applied_;    // the option, as it was last acted on
};

// One that never starts.
class AndroidNotificationSystem : public NotificationSystem {
 protected:
  void WhenStarted() override {}
};

}  // namespace Morvik
