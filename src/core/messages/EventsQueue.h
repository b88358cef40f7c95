#pragma once

#include <vector>

#include "core/messages/EventData.h"
#include "core/messages/IEventsQueue.h"
#include "core/services/StaticBehaviour.h"

namespace Morvik {

class EventsQueue : public StaticBehaviour, public virtual IEventsQueue {
 public:
  // Seconds of play between two pages of the queue. The next one then comes by itself, and only urgent ones
  // or a visit to another page release it earlier. With a pause, all of them also wait while the player drags
  // or presses something.
  float pause = 0;
  // Pages that the player can do without, so that they wait for it whatever their priority.
  std::vector<Page> patient;

  Morvik::StaticType StaticType() override { return StaticType::EventsQueue; }

  void AddToQueue(Morvik::StaticType emitter, Message message, bool immediate,
                  const Params& parameters) override;
  void AddToQueue(Morvik::StaticType emitter, Message message, bool immediate, int32_t priority,
                  const Params& parameters) override;
  void RemoveFromQueue(Page page, const std::string& text = {}) override;
  bool IsEmpty() const override { return queue_.empty(); }
  // One message leaves for each release, two ends of frame later; until then further releases do nothing.
  void SendFromQueue() override;
  void SendFromQueue(Page page) override;
  // For the queues of projects.
  void CloseWindow(Page) override {}
  static void Describe(engine::Type& type);

 private:
  bool IsUrgent(const EventData* event) const;
  EventData* MostUrgent() const;
  Routine Rest();
  Routine Deliver(Ref<EventData> event);
  void Send(EventData* event);

  std::vector<Ref<EventData>> queue_;
  Routine delivery_;
  Routine rest_;
  Page shown_{};  // the last page that has left the queue
};

}  // namespace Morvik
