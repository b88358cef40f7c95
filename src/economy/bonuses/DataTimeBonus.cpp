/*
 * Runs a boost that is stored only as its end time, endTS_. Left derives the remaining seconds
 * from the clock, and IsFull and GetBonus build on it. Activate moves the end, either directly
 * after a payment or reward, or from OnAdvert once an advert was watched.
 */
#include "economy/bonuses/DataTimeBonus.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Log.h"

namespace Morvik {

Clamper* DataTimeBonus::Stat(SettingName name) {
  ReferenceTimeBonus* reference = Reference();
  return reference ? reference->settings->Get(name) : Clamper::Zero();
}

Clamper* DataTimeBonus::Left() {
  const float longest = Stat(SettingName::Duration)->max;
  if (!left_) left_ = New<Clamper>(0.0f, 0.0f, longest);
  // The end is cut only with a reference at hand, since the longest time comes from there.
  const double now = ExtensionsBase::CurrentTime();
  // More is left only when the clock was set back.
  if (Reference()) endTS_ = std::min(endTS_, now + longest);
  left_->current = static_cast<float>(endTS_ - now);
  return left_;
}

bool DataTimeBonus::IsFull() { return Left()->current > Stat(SettingName::Duration)->max - 1; }

// Follows the clock by itself: once the remaining time is negative the bonus is 0, with no step to
// switch it off.
float DataTimeBonus::GetBonus(SettingName name) { return Left()->current < 0 ? 0 : Stat(name)->current; }

bool DataTimeBonus::Activate() {
  engine::Log::Info(ReferenceId() + " activate!");
  const Clamper* duration = Stat(SettingName::Duration);
  const double now = ExtensionsBase::CurrentTime();
  // Prolongs from the present end, or from now if that has passed. With a duration of 60 and a
  // most of 100, 50 seconds left become 100, not 110.
  endTS_ = std::min(std::max(endTS_, now) + duration->current, now + duration->max);
  Send();
  return true;
}

bool DataTimeBonus::Buy(IPayer* payer, bool ads, const engine::Event<bool>& callback) {
  ReferenceTimeBonus* reference = Reference();
  if (!reference || IsFull()) return false;
  // The order matters: the boost starts only if there is a price and it was paid.
  if (!ads) return reference->price && reference->price->Pay(payer, {}, 1) && Activate();
  callback_ = callback;  // which a purchase for the price, made while the advert runs, leaves alone
  return reference->adsPrice && reference->adsPrice->Pay(payer, {this, &DataTimeBonus::OnAdvert}, 1);
}

void DataTimeBonus::OnAdvert(bool watched) {
  // Activated before the callback, so that the listener already finds the new end.
  if (watched) Activate();
  callback_(watched);
}

bool DataTimeBonus::Reward(IPrice* price, IPayer* payer, int64_t) {
  // Activates once, whatever the count.
  Activate();
  return Data::Reward(price, payer, 1);
}

void DataTimeBonus::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("endTS", endTS_);
}

}  // namespace Morvik
