/*
 * Holds the current client's table of services by key and a count of lookups for each key. Set
 * changes the table before it sends its message, so a subscriber that calls Get in response sees
 * the new state. Removal sends the same message as registration.
 */
#include "core/services/StaticContainer.h"

#include "core/messages/Message.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace Morvik {

StaticContainer* StaticContainer::Instance() { return &engine::Client::Current().Of<StaticContainer>(); }

void StaticContainer::Set(StaticType key, IStatic* service) {
  StaticContainer* container = Instance();
  if (service) {
    container->services_.set(key, service);
  } else {
    container->services_.erase(key);
    container->lookups_.erase(key);  // its successor, as in the next match, has to be looked up anew
  }
  container->Event(Message::StaticInicialized, {key});
}

IStatic* StaticContainer::Get(StaticType key) {
  const Link<IStatic>* service = Instance()->services_.find(key);
  return service ? service->ToCall() : nullptr;
}

void StaticContainer::ReportWrongClass(StaticType key) {
  engine::Log::Info(engine::Text::Format("Static with type {0} not initialized! Fix IT!", key));
}

void StaticContainer::CountLookup(StaticType key) {
  // The first lookup counts 1 and stays quiet, the second counts 2 and logs an error. Only
  // clearing the key starts the count again; replacing the service doesn't.
  int32_t count = ++Instance()->lookups_[key];
  if (count > 1) engine::Log::Error(engine::Text::Format("Too more calls: {0}=>{1}", key, count));
}

}  // namespace Morvik
