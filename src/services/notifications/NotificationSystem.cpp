/*
 * Chooses the platform's logic on creation, cancels old notices at the start, and follows the
 * player's option once the profile is loaded. Switched on, the option sends startNotifications
 * through the service, back into Shedule here and on to the logic; switched off, it cancels
 * everything.
 */
#include "services/notifications/NotificationSystem.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "services/notifications/AndroidNotificationLogic.h"

namespace Morvik {

void NotificationSystem::WhenCreated() {
  StaticBehaviour::WhenCreated();
  const engine::Platform platform = engine::Client::Current().Of<engine::Device>().platform;
  // On other platforms logic_ stays null, and each use of it checks for that.
  if (platform == engine::Platform::IOS) logic_ = New<iOSNotificationLogic>();
  if (platform == engine::Platform::Android) logic_ = New<AndroidNotificationLogic>();
}

void NotificationSystem::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (logic_) logic_->Start();
  // This clears what an earlier run left with the device.
  UnShedule();
}

void NotificationSystem::WhenDestroyed() {
  StaticBehaviour::WhenDestroyed();
  if (logic_) logic_->Destroy();
}

void NotificationSystem::Reaction(Message message, const Params&) {
  auto* option = message == Message::ProfileLoaded ? notifications.GetData<DataBool>() : nullptr;
  if (!option) return;
  // The profile can be loaded more than once; removing first keeps the option from being heard
  // twice.
  option->OnChangedItem.RemoveAll(this);
  option->OnChangedItem.Add(this, &NotificationSystem::OnChangeNotifications);
  // Called directly, since the option may already have its value and then no change would announce
  // it.
  OnChangeNotifications();
}

void NotificationSystem::OnChangeNotifications() {
  const bool isOn = notifications.GetData<DataBool>()->Value();
  // An unchanged value stops here, so a repeated load of the profile does not shedule the
  // reminders a second time.
  if (std::exchange(applied_, isOn) == isOn) return;
  isOn ? SheduleAll() : UnShedule();
}

void NotificationSystem::SheduleAll() {
  for (const Notification& notification : startNotifications) notification.Shedule();
}

void NotificationSystem::Shedule(const std::string& channelId, const std::string& title,
                                 const std::string& text, int32_t minutes) {
  if (!logic_) return;
  logic_->Shedule(channelId, ExtensionMethods::Translate(title), ExtensionMethods::Translate(text), minutes,
                  color);
}

// This cancels all notices, those sheduled by other callers included.
void NotificationSystem::UnShedule() {
  if (logic_) logic_->UnShedule();
}

void NotificationSystem::Describe(engine::Type& type) {
  type.Field("startNotifications", &NotificationSystem::startNotifications);
  type.Field("notifications", &NotificationSystem::notifications);
  type.Field("color", &NotificationSystem::color);
}
ENGINE_TYPE(NotificationSystem)
ENGINE_TYPE(AndroidNotificationSystem)

}  // namespace Morvik
