#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace Morvik {

enum class Message : int32_t;

// A receiver of messages.
class ISubscriber : public virtual engine::Interface {
 public:
  // What logs call it. To set it often renames the scene object behind it.
  virtual std::string Description() = 0;
  virtual void SetDescription(const std::string& description) = 0;
  // Hears every message of the senders it subscribed to, and of those who address it by its service key.
  virtual void Reaction(Message message, const Params& parameters) = 0;
};

}  // namespace Morvik
