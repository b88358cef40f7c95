#include "core/messages/EventsQueue.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/helpers/IsPlayerBusy.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Input.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

using engine::Log;
using engine::Text;

namespace {

Page CurrentPage() {
  IUI* ui = OptionalServices::UI();
  return ui ? ui->CurrentPage() : Page::None;
}

bool IsHub(Page page) { return page == Page::Base || page == Page::Main; }

float Untouched() { return engine::Client::Current().Of<engine::Input>().Untouched(); }

}  // namespace

void EventsQueue::AddToQueue(Morvik::StaticType emitter, Message message, bool immediate,
                             const Params& parameters) {
  AddToQueue(emitter, message, immediate, 0, parameters);
}

void EventsQueue::AddToQueue(Morvik::StaticType emitter, Message message, bool immediate, int32_t priority,
                             const Params& parameters) {
  auto* event = New<EventData>(emitter, message, priority, parameters);
  queue_.push_back(event);
  Log::Warning(Text::Format("Add event to queue: {0}, {1}, {2}, {3}", emitter, message, immediate,
                            ExtensionMethods::ToStringDebug(parameters)));
  if (immediate && (IsUrgent(event) || !rest_.IsRunning())) SendFromQueue();
}

void EventsQueue::RemoveFromQueue(Page page, const std::string& text) {
  auto asksForIt = [&](const Ref<EventData>& event) {
    return event->Parameters.Get<Page>() == page && event->Tells(text);
  };
  auto first = std::find_if(queue_.begin(), queue_.end(), asksForIt);
  if (first != queue_.end()) queue_.erase(first);
}

bool EventsQueue::IsUrgent(const EventData* event) const {
  return event->Priority > 0 && std::ranges::count(patient, event->Parameters.Get<Page>()) == 0;
}

EventData* EventsQueue::MostUrgent() const {
  auto lessUrgent = [this](EventData* a, EventData* b) {
    return std::pair(IsUrgent(a), a->Priority) < std::pair(IsUrgent(b), b->Priority);
  };
  return *std::max_element(queue_.begin(), queue_.end(), lessUrgent);  // the first among equals
}

void EventsQueue::SendFromQueue() {
  // A delivery also ends when the queue is switched off meanwhile; its message then waits for the next
  // release.
  if (delivery_.IsRunning() || queue_.empty()) return;
  EventData* next = MostUrgent();
  Log::Info(Text::Format(ExtensionMethods::FormatString("SendFromQueue: {0}", "color:magenta"),
                         ExtensionMethods::ToStringDebug(next->Parameters)));
  Start(Deliver(next), &delivery_);
}

void EventsQueue::SendFromQueue(Page left) {
  const Page shown = std::exchange(shown_, Page::None);
  const auto isUrgent = [this](EventData* event) { return IsUrgent(event); };
  if (pause <= 0 || shown == Page::None || left != shown || std::ranges::any_of(queue_, isUrgent))
    return SendFromQueue();
  rest_.Stop();
  Start(Rest(), &rest_);
}

// After the pause it waits until the player hasn't touched anything for as long again. After a shorter while
// he is often about to tap, and the page would take that tap or be closed by it before he has seen it.
Routine EventsQueue::Rest() {
  const engine::Clock& clock = engine::Client::Current().clock;
  co_await Seconds(pause);
  for (float calm = 0; calm < pause;) {
    co_await NextFrame();
    calm = Untouched() == 0 ? 0 : calm + clock.Delta();
  }
  // The way back from any other page releases it as well.
  if (IsHub(CurrentPage())) SendFromQueue();
}

Routine EventsQueue::Deliver(Ref<EventData> event) {
  co_await FrameEnd();
  co_await FrameEnd();
  if (pause > 0 && Untouched() == 0) {
    const Page page = CurrentPage();
    const float start = engine::Client::Current().clock.Now();
    while (IsPlayerBusy(start)) co_await NextFrame();
    // His hand may have opened another page, from which the way back releases the next one.
    if (CurrentPage() != page && !IsHub(CurrentPage())) co_return;
    if (!queue_.empty()) event = MostUrgent();
  }
  if (!queue_.empty()) Send(event);
}

void EventsQueue::Send(EventData* event) {
  shown_ = event->Parameters.Get<Page>();
  // After an error too it leaves the queue, or it would hold up the others for ever.
  Log::Guard(this, [&] { event->Send(); });
  std::erase(queue_, Ref<EventData>(event));
}

void EventsQueue::Describe(engine::Type& type) {
  type.Field("pause", &EventsQueue::pause);
  type.Field("patient", &EventsQueue::patient);
}
ENGINE_TYPE(EventsQueue)

}  // namespace Morvik
