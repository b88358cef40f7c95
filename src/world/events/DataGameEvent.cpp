/*
 * Keeps when an event started and whether the player knows of it, and works out the time left from
 * the start, the clock and the Duration setting.
 */
#include "world/events/DataGameEvent.h"

#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"

namespace Morvik {

double DataGameEvent::TimeLeft() {
  ReferenceGameEvent* reference = Reference();
  if (!reference) return 0;
  const double duration = reference->settings->Get(SettingName::Duration)->current;
  // Started at 1000 with a duration of 600, it has 400 left at 1200 and -100 at 1700. With the
  // clock at 900 the sum is 700, more than the duration, so the start lies ahead.
  const double left = startTS_ - ExtensionsBase::CurrentTime() + duration;
  return left > duration ? -1 : left;
}

void DataGameEvent::SetInformed(bool value) {
  isInformed_ = value;
  Send();
}

void DataGameEvent::Start() {
  startTS_ = ExtensionsBase::CurrentTime();
  Send();
}

void DataGameEvent::Reset(IPayer*) {
  startTS_ = 0;
  isInformed_ = false;
  SetCurrent(false);
  Send();
}

void DataGameEvent::Keys(RecordKeys& keys) {
  DataSelectableObject::Keys(keys);
  keys("startTS", startTS_);
  keys("isInformed", isInformed_);
}

bool DataGameEvents::CurrentIsActual() {
  DataGameEvent* current = Current();
  return current && current->IsActual();
}

}  // namespace Morvik
