/*
 * Shedules and cancels notices through the engine, and tells analytics of each one that is
 * sheduled or received. Start begins the listening and Destroy ends it; sheduling does not depend
 * on either.
 */
#include "services/notifications/AndroidNotificationLogic.h"

#include "engine/device/Device.h"
#include "engine/objects/Dictionary.h"
#include "engine/outside/notices/Notifications.h"
#include "services/analytics/AnalyticsBase.h"

namespace Morvik {

namespace {

using engine::Notifications;

void ReportNotification(const std::string& channelId, const std::string& status) {
  AnalyticsBase::Report("notification", New<Dictionary>(Dictionary{{"id", channelId}, {"status", status}}));
}

}  // namespace

void AndroidNotificationLogic::Start() {
  // The object listened to is remembered, so that Destroy leaves that very one, if it still
  // exists.
  heard_ = &Notifications::Current();
  heard_->received.Add(this, &AndroidNotificationLogic::OnReceiveNotification);
}

void AndroidNotificationLogic::Destroy() {
  if (heard_) heard_->received.RemoveAll(this);
}

void AndroidNotificationLogic::UnShedule() { Notifications::Current().CancelAll(); }

void AndroidNotificationLogic::UnShedule(int32_t notificationId) {
  Notifications::Current().Cancel(notificationId);
}

void AndroidNotificationLogic::Shedule(const std::string& channelId, const std::string& title,
                                       const std::string& text, int32_t minutes, const engine::Color& color) {
  engine::Client& client = engine::Client::Current();
  // The insert succeeds only for a new id, so each channel is registered once, before its first
  // notice is sent.
  if (channels_.insert(channelId).second) {
    Notifications::Current().Register({channelId, "Channel " + channelId, "Generic notifications", 3});
  }
  // The division drops the remainder: 1440 minutes become 24, and anything under 60 becomes 0,
  // which is due at once.
  if (client.Of<engine::Device>().isDevelopmentBuild) minutes /= 60;
  // The time is absolute and in seconds: 90 minutes add 5400 to the present time.
  Notifications::Current().Send(
      {channelId, title, text, client.clock.Utc() + minutes * 60.0, "icon_common", "icon_small", color});
  ReportNotification(channelId, "shedule");
}

void AndroidNotificationLogic::OnReceiveNotification(const std::string& channelId) {
  ReportNotification(channelId, "receive");
}

}  // namespace Morvik
