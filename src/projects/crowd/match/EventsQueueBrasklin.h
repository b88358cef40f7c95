#pragma once

#include <vector>

#include "core/messages/IEventsQueue.h"
#include "core/services/StaticBehaviour.h"
#include "projects/crowd/match/EventDataBrasklin.h"

namespace Morvik {

// The queue of the crowd games: strictly first come, first served. The next page is asked for when the window
// of the last one has closed and the player is back on the hub page.
class EventsQueueBrasklin : public StaticBehaviour, public virtual IEventsQueue {
 public:
  Morvik::StaticType StaticType() override { return StaticType::EventsQueue; }

  void AddToQueue(Morvik::StaticType emitter, Message message, bool immediate,
                  const Params& parameters) override;
  // The priority plays no part.
  void AddToQueue(Morvik::StaticType emitter, Message message, bool immediate, int32_t priority,
                  const Params& parameters) override;
  void RemoveFromQueue(Page page) override;
  // Raises NotImplemented: this queue has to know the page.
  void SendFromQueue() override;
  void SendFromQueue(Page page) override;
  void CloseWindow(Page page) override;

  // Of the event on show, or None.
  Page CurrentPage() const { return currentPage_; }
  int32_t Count() const { return static_cast<int32_t>(queue_.size()); }

 private:
  Routine Send();
  bool IsBusy();
  void Next();
  void RemoveHead();

  std::vector<Ref<EventDataBrasklin>> queue_;  // the head is the one that is sent or on show
  Page currentPage_ = Page::None;
  Routine sending_;
};

}  // namespace Morvik
