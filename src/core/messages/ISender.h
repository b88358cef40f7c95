#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace engine {
template <class T>
class LiveList;
}

namespace Morvik {

class ISubscriber;
enum class Message : int32_t;

// A source of messages.
class ISender : public virtual engine::Interface {
 public:
  // What logs call it. To set it often renames the scene object behind it.
  virtual std::string Description() = 0;
  virtual void SetDescription(const std::string& description) = 0;
  // The list itself, in the order of subscription.
  virtual engine::LiveList<ISubscriber>& Subscribers() = 0;
  // Each subscriber stands in the list once.
  virtual void AddSubscriber(ISubscriber* subscriber) = 0;
  virtual void RemoveSubscriber(ISubscriber* subscriber) = 0;
  // Calls the Reaction of each subscriber at once, in their order.
  virtual void Event(Message message, const Params& parameters) = 0;
};

}  // namespace Morvik
