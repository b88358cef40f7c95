/*
 * Sends queued events one by one, in the order in which they came. Adding an event calls
 * SendFromQueue, which starts the Send routine unless one is running; the routine waits until the
 * UI is free, and Next sends the head and notes its page in currentPage_. The event on show stays
 * at the head until SendFromQueue or CloseWindow is called with its page.
 */
#include "projects/crowd/match/EventsQueueBrasklin.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "ui/pages/IUI.h"

namespace Morvik {

using engine::Log;
using engine::Text;

void EventsQueueBrasklin::AddToQueue(Morvik::StaticType emitter, Message message, bool immediate,
                                     const Params& parameters) {
  auto* event = New<EventDataBrasklin>(emitter, message, parameters);
  queue_.push_back(event);
  Log::Warning(Text::Format("Add event to queue: {0}, {1}, {2}, {3}", emitter, message, immediate,
                            ExtensionMethods::ToStringDebug(parameters)));
  SendFromQueue(event->Page());
}

void EventsQueueBrasklin::AddToQueue(Morvik::StaticType emitter, Message message, bool immediate, int32_t,
                                     const Params& parameters) {
  AddToQueue(emitter, message, immediate, parameters);
}

void EventsQueueBrasklin::RemoveFromQueue(Page page) {
  // Only the first match goes; later events for the same page keep their places.
  const auto first = std::ranges::find_if(queue_, [&](const auto& event) { return event->Page() == page; });
  if (first != queue_.end()) queue_.erase(first);
}

void EventsQueueBrasklin::SendFromQueue() {
  throw engine::NotImplemented("EventsQueueBrasklin::SendFromQueue without a page");
}

void EventsQueueBrasklin::SendFromQueue(Page page) {
  if (currentPage_ != Page::None) {
    // The event on show is not disturbed: a new one for another page just stays in the queue.
    if (currentPage_ != page)
      return Log::Error(Text::Format("Current PAGE: {0}; New PAGE: {1}", currentPage_, page));
    // Its window is done, or makes room for the next event of this page.
    RemoveHead();
    if (queue_.empty()) currentPage_ = Page::None;
  }
  // One routine is enough, as Next takes whatever is at the head when the wait ends.
  if (sending_.IsRunning() || queue_.empty()) return;
  Log::Info("SendFromQueue: " + ExtensionMethods::ToStringDebug(queue_.front()->Parameters));
  Start(Send(), &sending_);
}

void EventsQueueBrasklin::CloseWindow(Page page) {
  // Closing some other page must not drop the head.
  if (page != currentPage_) return;
  currentPage_ = Page::None;
  RemoveHead();
}

// The page change that asked for the next event has to be over. Should it have led to another window, that is
// not interrupted either.
Routine EventsQueueBrasklin::Send() {
  co_await FrameEnd();
  co_await FrameEnd();
  while (IsBusy()) co_await FrameEnd();
  Next();
}

bool EventsQueueBrasklin::IsBusy() {
  const Page page = OptionalServices::UI() ? UI()->CurrentPage() : Page::None;
  // currentPage_ may still name the window of the event just removed, and that one must not hold
  // up the next.
  return page != Page::None && page != Page::Base && page != Page::Main && page != currentPage_;
}

void EventsQueueBrasklin::Next() {
  // The queue may have been emptied by RemoveFromQueue during the wait.
  if (queue_.empty()) return;
  const Ref<EventDataBrasklin> event = queue_.front();
  Log::Guard(this, [&] { event->Send(); });
  currentPage_ = event->Page();
}

void EventsQueueBrasklin::RemoveHead() {
  if (!queue_.empty()) queue_.erase(queue_.begin());
}

ENGINE_TYPE(EventsQueueBrasklin)

}  // namespace Morvik
