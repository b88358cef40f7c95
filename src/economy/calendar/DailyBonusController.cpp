/*
 * Checks for the daily present whenever the UI switches to the base page. Reaction filters the
 * messages, CheckDaily reads the counter and its cooldown and moves them on, and DailyReady then
 * queues the page or the notification. The month is handled before the feature is asked, so a new
 * month resets the chain even while the feature is closed.
 */
#include "economy/calendar/DailyBonusController.h"

#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/features/DataFeature.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/RequirementTimeResource.h"
#include "data/values/DataLong.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "engine/objects/Log.h"
#include "ui/pages/Page.h"

namespace Morvik {

void DailyBonusController::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void DailyBonusController::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage && parameters.Get<Page>() == Page::Base) CheckDaily();
}

void DailyBonusController::CheckDaily() {
  auto* daily = ExtensionsBase::GetData<DataRewardCounter>(ReferenceType::RewardsCounter, dataCounterId);
  ReferenceRewardCounter* chain = daily ? daily->Reference() : nullptr;
  if (!chain || !chain->requirement) return;
  if (byMonth) CheckMonth(daily);
  if (IsClosed()) return;

  RequirementTimeResource* cooldown = chain->requirement;
  // Left falls below zero once the wait is over, so its negative tells how late the player is.
  // With a period of 86400, a Left of -3600 makes the present due and the chain goes on; at -90000
  // a whole period was missed, and resetOnMiss starts it anew.
  const double overdue = -cooldown->Left();
  // A counter that has reached the number of rewards stops here, before the reset for a missed
  // day.
  if (daily->Counter() >= std::ssize(chain->rewards->items) || overdue <= 0) return;
  const bool startsAnew = resetOnMiss && overdue >= static_cast<double>(cooldown->seconds);
  // Without autoClaim and without a reset the cooldown is left alone, so the present stays due on
  // the next visit too.
  if (startsAnew || autoClaim) cooldown->Update(Payer());
  if (startsAnew) daily->SetCounter(0);
  engine::Log::Info("Show daily");
  Start(DailyReady());
}

void DailyBonusController::CheckMonth(DataRewardCounter* daily) {
  auto* month = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, dataMonths);
  if (!month) return;
  const engine::DateTime today = engine::Client::Current().clock.Local();
  // The year is part of the number, so January 2026 gives 202601 and differs from January 2025.
  const int64_t now = today.year * 100 + today.month, before = month->Value();
  if (before == now) return;
  // Stored before the test for older saves: a bare 1 read in January becomes 202601, and the
  // counter is kept.
  month->Set(now);
  // Older saves hold the month alone.
  if (before == today.month) return;
  daily->SetCounter(0);
  Event(Message::DailyNewMonth, {});
}

bool DailyBonusController::IsClosed() {
  // Without a feature to ask, the present counts as open.
  auto* feature = dataFeature.IsEmpty() ? nullptr : dataFeature.GetData<DataFeature>();
  return feature && !feature->Available();
}

Routine DailyBonusController::DailyReady() {
  co_await FrameEnd();
  IEventsQueue* queue = EventsQueue();
  if (!queue) co_return;
  // autoClaim wins over notification; with both off nothing is queued.
  if (autoClaim) {
    queue->AddToQueue(StaticType::UI, Message::RequestPage, true, {Page::DailyBonus});
  } else if (notification) {
    queue->AddToQueue(StaticType::UI, Message::DailyNotification, true, {Message::DailyNotification});
  }
}

void DailyBonusController::Describe(engine::Type& type) {
  type.Field("dataCounterId", &DailyBonusController::dataCounterId);
  type.Field("dataTimeId", &DailyBonusController::dataTimeId);
  type.Field("dataMonths", &DailyBonusController::dataMonths);
  type.Field("autoClaim", &DailyBonusController::autoClaim);
  type.Field("notification", &DailyBonusController::notification);
  type.Field("resetOnMiss", &DailyBonusController::resetOnMiss);
  type.Field("byMonth", &DailyBonusController::byMonth);
  type.Field("dataFeature", &DailyBonusController::dataFeature);
}

ENGINE_TYPE(DailyBonusController)

}  // namespace Morvik
