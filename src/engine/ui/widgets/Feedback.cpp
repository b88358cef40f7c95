#include "engine/ui/widgets/Feedback.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Pointers.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

void Feedback::EachFrame() {
  const auto* control = object->Get<Control>();
  if (control && !control->interactable) return Show(Look::Locked);
  switch (Client::Current().Of<Pointers>().ContactWith(transform)) {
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
    const Vector3 step = {0, look == Look::Pressed ? -sink : sink, 0};
    for (Transform* child : transform->Children()) {
      if (!shade || child != shade->transform) child->SetLocalPosition(child->LocalPosition() + step);
    }
  }
  auto* image = object->Get<Image>();
  if (image && lockedSprite && (look == Look::Locked || before == Look::Locked)) {
    image->SetOverrideSprite(look == Look::Locked ? lockedSprite.Get() : nullptr);
  }
}

void Feedback::Describe(engine::Type& type) {
  type.Field("shade", &Feedback::shade);
  type.Field("lockedSprite", &Feedback::lockedSprite);
  type.Field("sink", &Feedback::sink);
}
ENGINE_TYPE(Feedback)

}  // namespace engine
