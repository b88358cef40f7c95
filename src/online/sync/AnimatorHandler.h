#pragma once

#include "core/messages/Subscriber.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"
#include "units/animation/IAnimatorHandler.h"

namespace Morvik::NET {

// Turns what a unit's net player and its hit points tell into the messages that animate it, where
// Morvik::AnimatorHandler does so with the input.
class AnimatorHandler : public engine::Component,
                        public SenderAndSubscriber,
                        public virtual IAnimatorHandler {
 public:
  void SetSender(ISender*) override {}
  // Subscribes to it.
  void SetPlayer(INetPlayer* player) override;
  std::string Description() override { return SenderAndSubscriber::Description(); }
  void SetDescription(const std::string& description) override {
    SenderAndSubscriber::SetDescription(description);
  }
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;
  void EachFrame() override { UpdateAnimator(); }
  // Sends Movement [velocity, speed] and, with a net player, Aiming [point].
  virtual void UpdateAnimator();

 private:
  Link<INetPlayer> netPlayer_;
  engine::Vector3 velocity_;
};

}  // namespace Morvik::NET
