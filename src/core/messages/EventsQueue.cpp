#include "core/messages/EventsQueue.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "ui/pages/Page.h"

namespace Morvik {

using engine::Log;
using engine::Text;

void EventsQueue::AddToQueue(Morvik::StaticType emitter, Message message, bool immediate,
                             const Params& parameters) {
  AddToQueue(emitter, message, immediate, 0, parameters);
}

void EventsQueue::AddToQueue(Morvik::StaticType emitter, Message message, bool immediate, int32_t priority,
                             const Params& parameters) {
  queue_.push_back(New<EventData>(emitter, message, priority, parameters));
  Log::Warning(Text::Format("Add event to queue: {0}, {1}, {2}, {3}", emitter, message, immediate,
                            ExtensionMethods::ToStringDebug(parameters)));
  if (immediate) SendFromQueue();
}

void EventsQueue::RemoveFromQueue(Page page) {
  auto asksForIt = [&](const Ref<EventData>& event) { return event->Parameters.Get<Page>() == page; };
  auto first = std::find_if(queue_.begin(), queue_.end(), asksForIt);
  if (first != queue_.end()) queue_.erase(first);
}

void EventsQueue::SendFromQueue() {
  // A delivery also ends when the queue is switched off meanwhile; its message then waits for the next
  // release.
  if (delivery_.IsRunning() || queue_.empty()) return;
  auto lessUrgent = [](const Ref<EventData>& a, const Ref<EventData>& b) {
    return a->Priority < b->Priority;
  };
  EventData* next = *std::max_element(queue_.begin(), queue_.end(), lessUrgent);  // the first among equals
  Log::Info(Text::Format(ExtensionMethods::FormatString("SendFromQueue: {0}", "color:magenta"),
                         ExtensionMethods::ToStringDebug(next->Parameters)));
  Start(Deliver(next), &delivery_);
}

void EventsQueue::SendFromQueue(Page) { SendFromQueue(); }

Routine EventsQueue::Deliver(Ref<EventData> event) {
  co_await FrameEnd();
  co_await FrameEnd();
  if (!queue_.empty()) Send(event);
}

void EventsQueue::Send(EventData* event) {
  // After an error too it leaves the queue, or it would hold up the others for ever.
  Log::Guard(this, [&] { event->Send(); });
  std::erase(queue_, Ref<EventData>(event));
}

ENGINE_TYPE(EventsQueue)

}  // namespace Morvik
