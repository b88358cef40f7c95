#pragma once

#include "core/messages/EventData.h"
#include "ui/pages/Page.h"

namespace Morvik {

// A message that waits for its turn, whatever its priority.
class EventDataBrasklin : public EventData {
 public:
  EventDataBrasklin(StaticType emitter, Morvik::Message message, const Params& parameters)
      : EventData(emitter, message, 0, parameters) {}

  // For which it asks, or None.
  Morvik::Page Page() const { return Parameters.Get<Morvik::Page>(); }
};

}  // namespace Morvik
