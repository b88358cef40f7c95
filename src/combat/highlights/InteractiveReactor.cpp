/*
 * Links an interactive behaviour to an animator and to the container of reactors. Once started,
 * the reactor is registered with the container and subscribed to its behaviour, whose Use message
 * leads through Reaction to Use, and from there to the animator and the container.
 */
#include "combat/highlights/InteractiveReactor.h"

#include "combat/highlights/IInteractiveBehaviour.h"
#include "combat/highlights/InteractiveContainer.h"
#include "core/messages/Message.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void InteractiveReactor::WhenStarted() {
  // A behaviour that was set beforehand wins over the one on the object.
  if (!interactive) interactive = object->Get<IInteractiveBehaviour>();
  if (IInteractiveContainer* container = InteractiveContainer::Instance()) container->AddReactor(this);
  if (interactive) interactive->AddSubscriber(this);
}

void InteractiveReactor::SetDescription(const std::string& description) { object->name = description; }

std::string InteractiveReactor::Name() { return object->name; }

void InteractiveReactor::Reaction(Message message, const Params& parameters) {
  // Use is virtual, so a subclass answers the message in its own way.
  if (message == Message::Use) Use(parameters.Get<int32_t>());
}

void InteractiveReactor::Use(int32_t playerId) {
  // Without an animator the use is still reported.
  if (animator) animator->SetInt(parameter, 1);
  Report(playerId, oneTime);
}

void InteractiveReactor::Report(int32_t playerId, bool isLast) {
  IInteractiveContainer* container = InteractiveContainer::Instance();
  if (!container) return;
  // On the last use both are taken out first, so UsedReactor then gets the id of a reactor that
  // has already left.
  if (isLast) {
    if (interactive) container->RemoveInteractive(interactive);
    container->RemoveReactor(this);
  }
  container->UsedReactor(id_, playerId);
}

void InteractiveReactor::Describe(engine::Type& type) {
  using Self = InteractiveReactor;
  type.Field("animator", &Self::animator);
  type.Field("parameter", &Self::parameter);
  type.Field("interactive", &Self::interactive);
  type.Field("oneTime", &Self::oneTime);
}
ENGINE_TYPE(InteractiveReactor)

}  // namespace Morvik
