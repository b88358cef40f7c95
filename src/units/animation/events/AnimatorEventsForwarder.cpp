/*
 * Keeps a link to the events receiver that is set from outside, and hands it out; before that it
 * is empty.
 */
#include "units/animation/events/AnimatorEventsForwarder.h"

#include "engine/objects/Type.h"
#include "units/animation/events/AnimatorEventsReceiver.h"

namespace Morvik {

AnimatorEventsReceiver* AnimatorEventsForwarder::AnimatorEventsReceiver() const { return receiver_; }

void AnimatorEventsForwarder::SetAnimatorEventsReceiver(Morvik::AnimatorEventsReceiver* receiver) {
  receiver_ = receiver;
}

ENGINE_TYPE(AnimatorEventsForwarder)

}  // namespace Morvik
