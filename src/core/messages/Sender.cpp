/*
 * Guards the entry to the subscriber list and delivers messages straight from it.
 */
#include "core/messages/Sender.h"

#include "engine/objects/Log.h"

namespace Morvik {

void Sender::AddSubscriber(ISubscriber* subscriber) {
  // Null is logged and kept out, because Event calls the entries without a check.
  if (!subscriber) return engine::Log::Error("Subscriber is null! " + Description());
  if (!subscribers_.Contains(subscriber)) subscribers_.Add(subscriber);
}

void Sender::Event(Message message, const Params& parameters) {
  subscribers_.ForEach([&](ISubscriber* subscriber) { subscriber->Reaction(message, parameters); });
}

}  // namespace Morvik
