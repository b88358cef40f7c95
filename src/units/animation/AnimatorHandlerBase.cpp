/*
 * Translates the input messages common to all handlers into stored stick values and animation
 * requests. Reaction sorts the messages and passes buttons to the virtual OnButton, where derived
 * handlers step in first and leave the rest to this one.
 */
#include "units/animation/AnimatorHandlerBase.h"

#include "units/animation/AnimationType.h"
#include "world/input/Axis.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

void AnimatorHandlerBase::SetSender(ISender* sender) {
  if (sender) sender->AddSubscriber(this);
}

void AnimatorHandlerBase::Reaction(Message message, const Params& parameters) {
  if (message == Message::Button) {
    const auto mode = parameters.Get<ButtonMode>();
    // Press is dropped, so OnButton hears only the changes and a held button doesn't repeat its
    // request.
    if (mode != ButtonMode::Press) OnButton(parameters.Get<ButtonKey>(), mode == ButtonMode::Down);
  } else if (message == Message::Axis) {
    const auto axis = parameters.Get<Axis>();
    // A message carries one axis; the other keeps its last value until its own message comes.
    if (axis == Axis::Horizontal) axis_.x = parameters.Get<float>();
    if (axis == Axis::Vertical) axis_.z = parameters.Get<float>();
  } else if (message == Message::Hit) {
    Request({AnimationType::Hit});
  }
}

void AnimatorHandlerBase::OnButton(ButtonKey key, bool isDown) {
  if (key == ButtonKey::Grenade) {
    Request({AnimationType::Grenade, isDown ? 1 : 0});
  } else if (key == ButtonKey::Tab && isDown) {
    state_ = state_ == AnimationState::Normal ? AnimationState::Guard : AnimationState::Normal;
    // Sent as a number, because AnimatorSystemBase reads the state as an int32_t.
    Request({AnimationType::State, static_cast<int32_t>(state_)});
  }
}

}  // namespace Morvik
