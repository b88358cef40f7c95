#pragma once

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Between ViewInteractiveUse [true] and [false] it tells the UI ShowDropedItem [transform] in each frame in
// which the pointer is over a dropped item.
class InteractiveItemDetector : public engine::Component, public SenderAndSubscriber {
 public:
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;
  void EachFrame() override;
};

}  // namespace Morvik
