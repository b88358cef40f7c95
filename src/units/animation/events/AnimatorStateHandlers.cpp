/*
 * Passes the entering and leaving of animator states on to the unit's events receiver. The
 * callbacks get it from Receiver, which asks the forwarder on the animator's object and keeps what
 * it finds for later calls. Without a receiver, or once it is destroyed, a callback does nothing.
 */
#include "units/animation/events/AnimatorStateHandlers.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/animation/events/AnimatorEventsForwarder.h"
#include "units/animation/events/AnimatorEventsReceiver.h"

namespace Morvik {

AnimatorEventsReceiver* AnimatorStateReporter::Receiver(engine::Animator* animator) {
  // Only a receiver that was found is kept. While there is none, each call asks again, so one that
  // comes later is still picked up.
  if (!receiver_) {
    if (auto* forwarder = animator->object->Get<AnimatorEventsForwarder>())
      receiver_ = forwarder->AnimatorEventsReceiver();
  }
  // While a unit is cleared away its parts still find each other.
  return receiver_ && !receiver_->IsDestroyed() ? receiver_.Get() : nullptr;
}

void AnimatorEventsHandler::WhenEntered(engine::Animator* animator) {
  if (AnimatorEventsReceiver* receiver = Receiver(animator)) receiver->StartAnimation(key, type);
}

void AnimatorEventsHandler::WhenLeft(engine::Animator* animator) {
  if (AnimatorEventsReceiver* receiver = Receiver(animator)) receiver->StopAnimation(key, type);
}

void AnimatorJumpHandler::WhenLeft(engine::Animator* animator) {
  if (AnimatorEventsReceiver* receiver = Receiver(animator)) receiver->StopJump();
}

void AnimatorEventsHandler::Describe(engine::Type& type) {
  type.Field("key", &AnimatorEventsHandler::key);
  type.Field("type", &AnimatorEventsHandler::type);
}
ENGINE_TYPE(AnimatorEventsHandler)
ENGINE_TYPE(AnimatorStartEventsHandler)
ENGINE_TYPE(AnimatorEndEventsHandler)
ENGINE_TYPE(AnimatorJumpHandler)

}  // namespace Morvik
