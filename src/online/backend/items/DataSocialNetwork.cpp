/*
 * Keeps whether the reward for a page was had, as one flag that both the backend and a payment can
 * set. Set derives it from the uses left on the backend's item, while Pay sets it on this side and
 * sends the record.
 */
#include "online/backend/items/DataSocialNetwork.h"

#include "core/services/OptionalServices.h"
#include "online/backend/BackendJson.h"
#include "online/backend/IServer.h"

namespace Morvik {

void DataSocialNetwork::Set(const Params& parameters) {
  Data::Set(parameters);
  // A missing number counts as 0, thus as had. One use left gives Got = false and an AmountValue
  // of 1.
  Got = BackendJson::Number(parameters.Get<Dictionary>(), "RemainingUses").value_or(0) == 0;
}

bool DataSocialNetwork::Pay(IPayer* payer, const engine::Event<bool>& callback) {
  // Stored before the reward is paid, because OnPay passes the result on through it.
  callback_ = callback;
  ReferenceRewardUniversal* reward = Reference() ? Reference()->Reward() : nullptr;
  if (reward) {
    if (auto* server = OptionalServices::Server()) server->OpenContainer({}, {ReferenceId()});
    // A refused payment leaves here with Got unchanged and nothing sent, so the reward can still
    // be had.
    if (!reward->Pay(payer, {this, &DataSocialNetwork::OnPay}, 1)) return false;
  }
  Got = true;
  Send();
  return reward != nullptr;
}

void DataSocialNetwork::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("got", Got);
}

}  // namespace Morvik
