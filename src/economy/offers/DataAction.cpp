/*
 * Sells an offer in two steps: Buy starts the payment, and AfterPay grants the reward once the
 * price reports success. The cooldown links them, since it is checked at both ends and updated
 * last.
 */
#include "economy/offers/DataAction.h"

#include "core/debug/DebugTools.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/Reports.h"

namespace Morvik {

bool DataAction::Buy(IPayer* payer) {
  IPrice* price = Reference()->Price();
  // Of two adverts that were begun for one cooldown, only the first to end is rewarded.
  const auto afterPay = [this, wasDue = HasWarning(payer)](bool success) {
    // If the offer was due at the start, it must still be due now: the first advert's AfterPay
    // updates the cooldown, so the second finds it running and gets nothing. An offer bought
    // during its cooldown needs only the payment to succeed.
    AfterPay(success && (!wasDue || HasWarning(BehaviourBase::Payer())));
  };
  return price && price->Pay(payer, {this, afterPay}, 1);
}

void DataAction::AfterPay(bool success) {
  if (!success) return;
  IPayer* profile = BehaviourBase::Payer();
  if (ReferenceRewardUniversal* reward = Reference()->Reward()) reward->Pay(profile, {}, 1);
  // Listeners run before the update below, so they still see the old cooldown.
  OnFinal(this);
  if (IRequirement* cooldown = Reference()->Requirement()) {
    cooldown->Update(profile);
  } else {
    DebugTools::Error(DebugSubject::DEV1, "REQUIREMENT IS NULL!");
  }
  Reports::RunScript("UseAction", {{"ItemId", ReferenceId()}});
  Send();
}

bool DataAction::HasWarning(IPayer* payer) {
  IRequirement* cooldown = Reference()->Requirement();
  return !cooldown || cooldown->Check(payer);
}

void DataAction::SetAlerted(bool value) {
  alerted_ = value;
  Send();
}

void DataAction::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("reward", rewardSummary_);
  keys("alerted", alerted_);
}

}  // namespace Morvik
