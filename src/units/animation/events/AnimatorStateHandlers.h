#pragma once

#include <cstdint>
#include <string>

#include "engine/animation/StateHandler.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class AnimatorEventsReceiver;

// Base of what stands on a state of a controller and reports it to the unit. What happens while the model has
// no forwarder, or that has no receiver, is lost.
class AnimatorStateReporter : public engine::StateHandler {
 protected:
  AnimatorEventsReceiver* Receiver(engine::Animator* animator);

 private:
  Link<AnimatorEventsReceiver> receiver_;
};

// Reports the start and the end of its state.
class AnimatorEventsHandler : public AnimatorStateReporter {
 public:
  std::string key;
  int32_t type = 1;

  void WhenEntered(engine::Animator* animator) override;
  void WhenLeft(engine::Animator* animator) override;

  static void Describe(engine::Type& type);
};

// Only the start, and only the end: for an action that runs through several states.
class AnimatorStartEventsHandler : public AnimatorEventsHandler {
 public:
  void WhenLeft(engine::Animator*) override {}
};
class AnimatorEndEventsHandler : public AnimatorEventsHandler {
 public:
  void WhenEntered(engine::Animator*) override {}
};

// Reports the end of a jump.
class AnimatorJumpHandler : public AnimatorStateReporter {
 public:
  void WhenLeft(engine::Animator* animator) override;
};

}  // namespace Morvik
