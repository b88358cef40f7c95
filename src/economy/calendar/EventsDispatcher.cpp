/*
 * Compares the client's local date with fixed yearly windows and keeps no state between calls.
 * Windows may overlap: on 24 February both NewYear and Feb23 are active.
 */
#include "economy/calendar/EventsDispatcher.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

void EventsDispatcher::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

bool EventsDispatcher::EventIsActive(DateEvents event) {
  const engine::DateTime today = engine::Client::Current().clock.Local();
  // Both end days count, and the window lies within one month. Halloween crosses a month's end, so
  // it takes two calls.
  const auto within = [&](int32_t month, int32_t firstDay, int32_t lastDay) {
    return today.month == month && today.day >= firstDay && today.day <= lastDay;
  };
  switch (event) {
    case DateEvents::NewYear:
      return today.month == 12 || today.month <= 2;
    case DateEvents::Feb23:
      return within(2, 23, 25);
    case DateEvents::March8:
      return within(3, 8, 10);
    case DateEvents::April1:
      return within(4, 1, 3);
    case DateEvents::Halloween:
      return within(10, 29, 31) || within(11, 1, 4);
    default:
      return false;
  }
}

void EventsDispatcher::Describe(engine::Type& type) {
  type.Field("debugEnabled", &EventsDispatcher::debugEnabled);
}

ENGINE_TYPE(EventsDispatcher)

}  // namespace Morvik
