/*
 * Marks a place that joins its group in the catalogue at its start, and on the Spawn message rolls
 * whether to ask for a hideout. The catalogue then calls back for the group, size, position and
 * rotation. Without a catalogue nothing is spawned.
 */
#include "combat/scenery/HideoutSpawner.h"

#include "combat/scenery/IHideouts.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void HideoutSpawner::WhenStarted() {
  if (auto* hideouts = OptionalServices::Hideouts()) hideouts->AddSpawnerToGroup(this);
}

void HideoutSpawner::Spawn() {
  // With a probability of 0.3, a roll of 0.2 goes on and one of 0.5 ends here. A failed roll never
  // reaches the catalogue, so it uses up nothing of the group's limit.
  if (engine::Client::Current().random.Float(0, 1) > probability) return;
  auto* hideouts = OptionalServices::Hideouts();
  // The hideout becomes a sibling of this place, not its child, so switching the place off doesn't
  // hide it.
  if (engine::SceneObject* hideout = hideouts ? hideouts->Instantiate(this) : nullptr)
    hideout->transform->SetParent(transform->Parent());
}

engine::Vector3 HideoutSpawner::Position() { return transform->Position(); }

engine::Quaternion HideoutSpawner::Rotation() { return transform->Rotation(); }

HideoutSize HideoutSpawner::RandomSize() { return ExtensionMethods::RandomElement(sizes); }

std::string HideoutSpawner::Description() { return object->name; }

void HideoutSpawner::Reaction(Message message, const Params&) {
  if (message == Message::Spawn) Spawn();
}

void HideoutSpawner::Describe(engine::Type& type) {
  type.Field("group", &HideoutSpawner::group);
  type.Field("theme", &HideoutSpawner::theme);
  type.Field("sizes", &HideoutSpawner::sizes);
  type.Field("probability", &HideoutSpawner::probability);
  type.Field("gizmosColor", &HideoutSpawner::gizmosColor);
}
ENGINE_TYPE(HideoutSpawner)

}  // namespace Morvik
