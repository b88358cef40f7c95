#pragma once

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace Morvik::Samples {

// The hero in the lobby, beside his CustomizationToon. He puts on the skin that the player chose, and tells
// his looks at each SignIn: the equipment window may be younger than he is.
class HeroArena : public engine::Component, public Subscriber {
 public:
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::Samples
