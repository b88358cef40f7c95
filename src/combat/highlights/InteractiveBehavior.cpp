/*
 * Ties a usable object to the container that chooses what to highlight. It is listed there while
 * it is interactable; a use becomes a message to its subscribers, and a highlight is handed to a
 * separate component.
 */
#include "combat/highlights/InteractiveBehavior.h"

#include "combat/highlights/IHighlightableObject.h"
#include "combat/highlights/InteractiveContainer.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void InteractiveBehavior::WhenStarted() {
  // The flag may be true from the start, but only this call puts the behaviour on the container's
  // list.
  if (interactable_) SetInteractable(true);
  if (!highligter) highligter = object->Get<IHighlightableObject>();
}

void InteractiveBehavior::WhenDestroyed() { SetInteractable(false); }

// Sets the bare name, while Description() puts a prefix before it, so what was read shouldn't be
// written back.
void InteractiveBehavior::SetDescription(const std::string& description) { object->name = description; }

std::string InteractiveBehavior::Name() { return object->name; }

void InteractiveBehavior::SetInteractable(bool interactable) {
  // Kept even when there is no container yet, as WhenStarted reads it to decide on the listing.
  interactable_ = interactable;
  IInteractiveContainer* container = InteractiveContainer::Instance();
  if (!container) return;
  if (interactable) {
    container->AddInteractive(this);
  } else {
    container->RemoveInteractive(this);
  }
}

void InteractiveBehavior::Use(int32_t playerId) { Event(Message::Use, {playerId}); }

void InteractiveBehavior::SetHighlighted(bool highlighted) {
  if (highligter) highligter->SetHighlighted(highlighted);
}

void InteractiveBehavior::Describe(engine::Type& type) {
  using Self = InteractiveBehavior;
  type.Field("highligter", &Self::highligter);
  type.Field("usePoint", &Self::usePoint);
  type.Field("interactable", &Self::interactable_);
  type.Method("SetInteractable", &Self::SetInteractable);
  type.Method("Use", &Self::Use);
}
ENGINE_TYPE(InteractiveBehavior)

}  // namespace Morvik
