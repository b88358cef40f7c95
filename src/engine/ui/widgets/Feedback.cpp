/*
 * Turns the state of the pointer and the control into a look, once per frame. EachFrame picks the
 * look and notices refused presses, Show applies what differs from the last look, and ShakeHead
 * then adds the sideways swing. Show has to run first, as ShakeHead goes by the look it stored and
 * paints over its shade colour. The content is moved only by relative steps, so each step must
 * later be taken back by an equal one.
 */
#include "engine/ui/widgets/Feedback.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Pointers.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

namespace {

constexpr float shakeTime = 0.5f;

}  // namespace

void Feedback::WhenDisabled() {
  Show(Look::Plain);
  shaking_ = 0;
  // With no time left the offset comes out as 0, which brings the content back to its place.
  ShakeHead();
}

void Feedback::EachFrame() {
  const auto* control = object->Get<Control>();
  const bool isLocked = control && !control->interactable;
  const bool isDeaf = control && !isLocked && !control->IsEnabled();  // nothing would come of a press
  const Pointers::Contact contact =
      isDeaf ? Pointers::Contact::None : Client::Current().Of<Pointers>().ContactWith(transform);
  const bool isPressed = contact == Pointers::Contact::Press;
  // True only in the frame in which the press begins; holding it down doesn't start the shaking
  // again.
  const bool isRefused = isLocked && isPressed && !wasPressed_;
  wasPressed_ = isPressed;
  if (isRefused) {
    shaking_ = shakeTime;
    refused();
  }
  Show(isLocked                              ? Look::Locked
       : isPressed                           ? Look::Pressed
       : contact == Pointers::Contact::Hover ? Look::Hovered
                                             : Look::Plain);
  ShakeHead();
}

void Feedback::Show(Look look) {
  // Also when nothing has changed: a copy is born with the shade of its original.
  if (shade) {
    shade->SetEnabled(look == Look::Hovered || look == Look::Pressed ||
                      (look == Look::Locked && shaking_ > 0));
  }
  if (look == look_) return;
  const Look before = std::exchange(look_, look);
  if (shade) shade->color = look == Look::Pressed ? Color{0, 0, 0, 0.18f} : Color{1, 1, 1, 0.16f};
  if (look == Look::Pressed || before == Look::Pressed) {
    // With a sink of 6 the content goes down by 6 when the press begins and up by 6 when it ends.
    // A change of sink in between would leave it displaced.
    MoveContent({0, look == Look::Pressed ? -sink : sink, 0});
  }
  auto* image = object->Get<Image>();
  if (image && lockedSprite && (look == Look::Locked || before == Look::Locked)) {
    image->SetOverrideSprite(look == Look::Locked ? lockedSprite.Get() : nullptr);
  }
}

void Feedback::ShakeHead() {
  constexpr float turns = 3;
  // Time alone doesn't decide: after it has run out, one more pass is needed to take back the last
  // offset.
  if (shaking_ == 0 && aside_ == 0) return;

  // On a wide button, less would be overlooked.
  const auto* rectangle = As<Rectangle>(transform);
  // 8% of the width within limits: 300 gives 24, 100 gives 20 and 1000 gives 44.
  const float width = std::clamp(rectangle ? 0.08f * rectangle->Width() : 0, 20.0f, 44.0f);
  const float left = shaking_ / shakeTime;
  // While left falls from 1 to 0 the sine makes three full swings that grow smaller, starting and
  // ending at 0.
  const float aside = width * left * std::sin(left * turns * 2 * std::numbers::pi_v<float>);
  // Moves by the difference from the last offset: from 5 to 8 is a step of 3.
  MoveContent({aside - std::exchange(aside_, aside), 0, 0});
  if (shade && look_ == Look::Locked) shade->color = {1, 0.25f, 0.2f, 0.7f * left};
  shaking_ = std::max(0.0f, shaking_ - Client::Current().clock.RealDelta());
}

void Feedback::MoveContent(const Vector3& step) {
  for (Transform* child : transform->Children()) {
    // The shade covers the object itself, so it stays while the other children move.
    if (!shade || child != shade->transform) child->SetLocalPosition(child->LocalPosition() + step);
  }
}

void Feedback::Describe(engine::Type& type) {
  type.Field("shade", &Feedback::shade);
  type.Field("lockedSprite", &Feedback::lockedSprite);
  type.Field("sink", &Feedback::sink);
}
ENGINE_TYPE(Feedback)

}  // namespace engine
