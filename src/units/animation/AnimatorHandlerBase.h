#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "engine/scene/SceneObject.h"
#include "units/animation/AnimationState.h"
#include "units/animation/IAnimatorHandler.h"

namespace Morvik {

enum class ButtonKey : int32_t;

// What the handlers of input share: the stick, the stance, grenades and hits.
class AnimatorHandlerBase : public engine::Component,
                            public SenderAndSubscriber,
                            public virtual IAnimatorHandler {
 public:
  void SetSender(ISender* sender) override;
  void SetPlayer(INetPlayer*) override {}

  std::string Description() override { return "[AnimatorHangler] " + object->name; }
  void SetDescription(const std::string& description) override { object->name = description; }
  void Reaction(Message message, const Params& parameters) override;

 protected:
  // It goes down or comes up. Handlers call this one for the buttons that they don't know.
  virtual void OnButton(ButtonKey key, bool isDown);
  // The parameters begin with an AnimationType.
  void Request(const Params& parameters) { Event(Message::AnimationRequest, parameters); }

  engine::Vector3 axis_;  // the stick: x sideways, z forward

 private:
  AnimationState state_ = AnimationState::Normal;
};

}  // namespace Morvik
