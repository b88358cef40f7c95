#pragma once

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace Morvik::Samples {

// Lets the player beside it use what the use button stands over.
class UseKey : public engine::Component, public Subscriber {
 public:
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;

 private:
  Link<engine::Transform> near_;
};

}  // namespace Morvik::Samples
