#pragma once

#include <cstdint>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace Morvik::Samples {

// Keeps the hit points beside it within the reach of weapons: what has risen again comes back to its first
// layer.
class PracticeTarget : public engine::Component, public Subscriber {
 public:
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenCreated() override;

 private:
  int32_t layer_ = 0;
};

}  // namespace Morvik::Samples
