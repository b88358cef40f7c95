/*
 * Turns a reminder into one request to the notifications service for each of its parts, all with
 * the same title and text. A reminder without parts shedules nothing.
 */
#include "services/notifications/Notification.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "services/notifications/INotifications.h"

namespace Morvik {

void NotificationPart::Shedule(const std::string& title, const std::string& text) const {
  // Without the service the part is skipped silently.
  if (INotifications* service = BehaviourBase::Notifications()) {
    // The service takes its delay in whole minutes, so 1.5 hours are passed as 90.
    service->Shedule(channelId, ExtensionMethods::Translate(title), ExtensionMethods::Translate(text),
                     engine::Maths::ToInt32(hours * 60));
  }
}

void Notification::Shedule() const {
  for (const NotificationPart& part : parts) part.Shedule(title, text);
}

void NotificationPart::Describe(engine::Type& type) {
  type.Field("channelId", &NotificationPart::channelId);
  type.Field("hours", &NotificationPart::hours);
}

void Notification::Describe(engine::Type& type) {
  type.Field("title", &Notification::title);
  type.Field("text", &Notification::text);
  type.Field("parts", &Notification::parts);
}

}  // namespace Morvik
