#include "engine/ui/widgets/Feedback.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Pointers.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

void Feedback::WhenDisabled() {
  Show(Look::Plain);
  shaking_ = 0;
  ShakeHead(false);
}

void Feedback::EachFrame() {
  const auto* control = object->Get<Control>();
  const bool isLocked = control && !control->interactable;
  const Pointers::Contact contact = Client::Current().Of<Pointers>().ContactWith(transform);
  ShakeHead(isLocked && contact == Pointers::Contact::Press);
  if (isLocked) return Show(Look::Locked);
  switch (contact) {
    case Pointers::Contact::None:
      return Show(Look::Plain);
    case Pointers::Contact::Hover:
      return Show(Look::Hovered);
    case Pointers::Contact::Press:
      return Show(Look::Pressed);
  }
}

void Feedback::Show(Look look) {
  // Also when nothing has changed: a copy is born with the shade of its original.
  if (shade) shade->SetEnabled(look == Look::Hovered || look == Look::Pressed);
  if (look == look_) return;
  const Look before = std::exchange(look_, look);
  if (shade) shade->color = look == Look::Pressed ? Color{0, 0, 0, 0.18f} : Color{1, 1, 1, 0.16f};
  if (look == Look::Pressed || before == Look::Pressed) {
    MoveContent({0, look == Look::Pressed ? -sink : sink, 0});
  }
  auto* image = object->Get<Image>();
  if (image && lockedSprite && (look == Look::Locked || before == Look::Locked)) {
    image->SetOverrideSprite(look == Look::Locked ? lockedSprite.Get() : nullptr);
  }
}

void Feedback::ShakeHead(bool isPressed) {
  constexpr float duration = 0.4f, width = 16, turns = 3;
  if (isPressed && !wasPressed_) shaking_ = duration;
  wasPressed_ = isPressed;
  if (shaking_ == 0 && aside_ == 0) return;

  const float left = shaking_ / duration;
  const float aside = width * left * std::sin(left * turns * 2 * std::numbers::pi_v<float>);
  MoveContent({aside - std::exchange(aside_, aside), 0, 0});
  shaking_ = std::max(0.0f, shaking_ - Client::Current().clock.RealDelta());
}

void Feedback::MoveContent(const Vector3& step) {
  for (Transform* child : transform->Children()) {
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
