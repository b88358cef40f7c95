/*
 * Keeps whether a present was claimed, and pays the rewards of its box. The flag comes from the
 * backend's item or the saved record.
 */
#include "economy/rewards/claims/DataRewardMessage.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "economy/prices/IPrice.h"
#include "online/backend/IServer.h"

namespace Morvik {

// Without an item, or without a count of uses, it is taken as claimed.
void DataRewardMessage::Set(const Params& parameters) {
  Data::Set(parameters);
  auto* item = parameters.Get<Dictionary>();
  got_ =
      !item || !item->Contains("RemainingUses") || ExtensionsBase::ExtractNumber(item, "RemainingUses") == 0;
}

bool DataRewardMessage::Pay(IPayer* payer, const engine::Event<bool>& callback) {
  callback_ = callback;
  got_ = true;
  MessageBoxParams* box = Reference() ? Reference()->Message() : nullptr;
  if (box && !box->rewards.empty()) {
    if (IServer* server = OptionalServices::Server()) server->OpenContainer({}, {ReferenceId()});
    for (IPrice* reward : box->Rewards()) {
      // The first failure ends the claim before listeners are told; earlier rewards stay paid.
      if (!reward->Pay(payer, {this, &DataRewardMessage::OnPay}, 1)) return false;
    }
  }
  Send();
  return true;
}

void DataRewardMessage::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  // showed_ isn't saved, so it is false again after a restart.
  keys("got", got_);
}

}  // namespace Morvik
