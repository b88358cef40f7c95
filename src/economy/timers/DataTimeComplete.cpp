/*
 * Runs a timed unlock: paying starts it, and it ends when its timer is found to have run out, or
 * at once for a price or an advert. The flags follow that path from inProcess_ to isTimeOut_ to
 * isCompleted_, while notificated_ keeps the news of the end from being taken twice. Changes are
 * mostly announced with Send, and payments and shortcuts are also reported.
 */
#include "economy/timers/DataTimeComplete.h"

#include "core/services/BehaviourBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/records/DataCollection.h"
#include "economy/prices/Reports.h"
#include "economy/quests/ITaskDispatcher.h"
#include "engine/maths/Maths.h"

namespace Morvik {

bool DataTimeComplete::TryStartAction(IPayer* payer) {
  ReferencePriceResource* price = Reference()->price;
  // A failed payment leaves the timer and the flags untouched.
  if (!price->Pay(payer, {}, 1)) return false;
  Reports::SendEvent("soft_currency", {{"category", "start_lootbox_open"},
                                       {"value", engine::Maths::ToInt32(price->Amount())},
                                       {"account_level", Reports::AccountLevel()},
                                       {"lootbox_name", ReferenceId()}});
  // Updated before the run is marked and announced, so that listeners meet the new timer.
  Reference()->Timer()->Update(payer);
  ActivateProcess();
  return true;
}

void DataTimeComplete::ActivateProcess() {
  inProcess_ = true;
  // A new run has its own end to announce.
  notificated_ = false;
  Send();
}

bool DataTimeComplete::SpeedUp() {
  if (!SpeedUpAvailable()) return false;
  speedUpCount_++;
  Reference()->DownTime();
  // Its listeners aren't told, but the count must reach the file with the shortened time.
  if (Morvik::DataCollection* collection = DataCollection()) collection->SetChanged(true);
  ReportAction("speed_up");
  RunScript("SpeedUpUnlock");
  return true;
}

bool DataTimeComplete::TimeOutAtOnce(IPayer* payer) {
  ReferencePriceTime* price = Reference()->priceTime;
  // Read before paying and before the time is cut, so the report holds the price at that moment.
  const double paid = price->GetAmount(payer, 1);
  if (!price->Pay(payer, {}, 1)) return false;
  // False, because this end was bought: it is reported as complete_unlock and not as speed_up.
  TimeOutAtOnce(false);
  Reports::RunScript("CompleteUnlock", {{"ItemId", ReferenceId()}, {"Price", paid}});
  ReportAction("complete_unlock");
  return true;
}

void DataTimeComplete::TimeOutAtOnce(bool ads) {
  RunScript("SpeedUpUnlock");
  FullDownTime();
  // Whoever ends the run by hand already knows, so TakeTimeOutNews has nothing to give. It is set
  // before OnTimeOut, whose Send announces the change.
  notificated_ = true;
  OnTimeOut();
  if (ads) ReportAction("speed_up");
}

bool DataTimeComplete::TimeOutCheck() {
  // Only a running one can end, so repeated checks don't announce the same end again.
  if (!inProcess_ || !Reference() || !Reference()->Timer()->Check(BehaviourBase::Payer())) return false;
  OnTimeOut();
  return true;
}

bool DataTimeComplete::FullDownTime() {
  Reference()->FullDownTime();
  return true;
}

bool DataTimeComplete::TakeTimeOutNews() {
  // True once for each end, then false until notificated_ is cleared.
  if (!isTimeOut_ || notificated_) return false;
  notificated_ = true;
  if (Morvik::DataCollection* collection = DataCollection()) collection->SetChanged(true);
  return true;
}

void DataTimeComplete::OnTimeOut() {
  inProcess_ = false;
  isTimeOut_ = true;
  Send();
}

void DataTimeComplete::OnActionComplete() {
  if (ITaskDispatcher* tasks = OptionalServices::TaskDispatcher())
    tasks->Increment("tasks.upgradeCharacter", 1);
  // The next run starts with its speed-ups uncounted.
  speedUpCount_ = 0;
  isCompleted_ = true;
  notificated_ = false;
  Send();
}

void DataTimeComplete::Reset() {
  speedUpCount_ = 0;
  // notificated_ is left as it is; ActivateProcess clears it for the next run.
  inProcess_ = isTimeOut_ = isCompleted_ = false;
  Send();
}

bool DataTimeComplete::CheckPay(IPrice* price, IPayer* payer, int64_t) {
  // Only asks whether the price could be paid; without a price the answer is no.
  return price && price->Check(payer, 1);
}

void DataTimeComplete::ReportAction(const std::string& action, const Dictionary& more) {
  Dictionary values{{"id", ReferenceId()}, {"action", action}};
  for (const auto& [key, value] : more) values.Set(key, value);
  Reports::SendEvent("lootbox_action", std::move(values));
}

void DataTimeComplete::RunScript(const std::string& name) {
  Reports::RunScript(name, {{"ItemId", ReferenceId()}});
}

void DataTimeComplete::Deserealize(Dictionary* dictionary) {
  Data::Deserealize(dictionary);
  // Only after all keys: the end of a run changes those of subclasses too.
  TimeOutCheck();
}

void DataTimeComplete::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  // The flags are saved together, so a run that was under way is still known after loading and can
  // be ended there.
  keys("inProcess", inProcess_);
  keys("isTimeOut", isTimeOut_);
  keys("isCompleted", isCompleted_);
  keys("notificated", notificated_);
  keys("speedUpCount", speedUpCount_);
}

}  // namespace Morvik
