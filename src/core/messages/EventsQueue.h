#pragma once

#include <vector>

#include "core/messages/EventData.h"
#include "core/messages/IEventsQueue.h"
#include "core/services/StaticBehaviour.h"

namespace Morvik {

class EventsQueue : public StaticBehaviour, public virtual IEventsQueue {
 public:
  Morvik::StaticType StaticType() override { return StaticType::EventsQueue; }

  void AddToQueue(Morvik::StaticType emitter, Message message, bool immediate,
                  const Params& parameters) override;
  void AddToQueue(Morvik::StaticType emitter, Message message, bool immediate, int32_t priority,
                  const Params& parameters) override;
  void RemoveFromQueue(Page page) override;
  // One message leaves for each release, two ends of frame later; until then further releases do nothing.
  void SendFromQueue() override;
  void SendFromQueue(Page page) override;
  // For the queues of projects.
  void CloseWindow(Page) override {}

 private:
  Routine Deliver(Ref<EventData> event);
  void Send(EventData* event);

  std::vector<Ref<EventData>> queue_;
  Routine delivery_;
};

}  // namespace Morvik
