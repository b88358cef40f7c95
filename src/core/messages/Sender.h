#pragma once

#include "core/messages/ISender.h"
#include "core/messages/ISubscriber.h"
#include "engine/objects/LiveList.h"

namespace Morvik {

// The subscribers of a sender and the delivery to them, for all senders alike. A class that derives from it
// only adds its Description.
class Sender : public virtual ISender {
 public:
  engine::LiveList<ISubscriber>& Subscribers() override { return subscribers_; }
  void AddSubscriber(ISubscriber* subscriber) override;
  void RemoveSubscriber(ISubscriber* subscriber) override { subscribers_.Remove(subscriber); }
  void Event(Message message, const Params& parameters) override;

 private:
  engine::LiveList<ISubscriber> subscribers_;
};

}  // namespace Morvik
