/*
 * Registers the fields of a mini-game entry with the engine's type description, under the names
 * they have in the class.
 */
#include "projects/skelvane/map/processors/ManagedAction.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ManagedAction::Describe(engine::Type& type) {
  type.Field("type", &ManagedAction::type);
  type.Field("page", &ManagedAction::page);
  type.Field("completionPercent", &ManagedAction::completionPercent);
  type.Field("ability", &ManagedAction::ability);
  type.Field("affectsChance", &ManagedAction::affectsChance);
}
ENGINE_TYPE(ManagedAction)

}  // namespace Morvik
