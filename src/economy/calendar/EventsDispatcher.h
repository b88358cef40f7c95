#pragma once

#include "core/services/StaticBehaviour.h"
#include "economy/calendar/DateEvents.h"
#include "economy/calendar/IEventsDispatcher.h"

namespace Morvik {

// The seasons, by the date in the device's time zone.
class EventsDispatcher : public StaticBehaviour, public virtual IEventsDispatcher {
 public:
  bool debugEnabled = false;

  Morvik::StaticType StaticType() override { return StaticType::EventsDispatcher; }
  bool DebugEnabled() override { return debugEnabled; }
  bool EventIsActive(DateEvents event) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
