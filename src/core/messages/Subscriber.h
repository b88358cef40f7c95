#pragma once

#include <string>

#include "core/messages/ISubscriber.h"
#include "core/messages/Message.h"
#include "core/messages/Sender.h"

namespace Morvik {

// For a class that hears messages, beside its base. It only adds its Reaction:
//
//   class ItemCoin : public UTItem, public Subscriber {
class Subscriber : public virtual ISubscriber {
 public:
  // "[ItemCoin] Gold": its class and the name of its scene object, which the setter changes.
  std::string Description() override;
  void SetDescription(const std::string& description) override;
};

// The same for one that has subscribers of its own too.
class SenderAndSubscriber : public Sender, public Subscriber {
 public:
  std::string Description() override { return Subscriber::Description(); }
  void SetDescription(const std::string& description) override { Subscriber::SetDescription(description); }
};

}  // namespace Morvik
