/*
 * Keeps the player's record of one hint: OnShowHint counts a showing and sets its planned end, and
 * OnHideHint replaces that with the real one. Only the count is listed in Keys.
 */
#include "projects/skelvane/hints/DataHint.h"

#include "engine/scene/Client.h"

namespace Morvik {

bool DataHint::IsAvailable() {
  // With -100, a cooldown of 30 ends at -70, so CooldownFinished holds from time 0 on.
  if (hideMoment_ < 0.01f) hideMoment_ = -100;  // it wasn't shown in this session, so it has no cooldown
  return Reference() && curShowCount <= Reference()->showCount;
}

bool DataHint::CooldownFinished() {
  return Reference() && engine::Client::Current().clock.Now() > hideMoment_ + Reference()->cooldown;
}

void DataHint::OnShowHint(float showTime) {
  curShowCount++;
  showMoment_ = engine::Client::Current().clock.Now();
  hideMoment_ = showMoment_ + showTime;
  Send();
}

void DataHint::OnHideHint() { hideMoment_ = engine::Client::Current().clock.Now(); }

void DataHint::SetItem(const std::string& id) {
  itemId_ = id;
  Send();
}

void DataHint::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("curShowCount", curShowCount);
}

}  // namespace Morvik
