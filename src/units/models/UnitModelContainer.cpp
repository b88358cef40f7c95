/*
 * Hands out the scene object that was set in modelGO, or null when none was set.
 */
#include "units/models/UnitModelContainer.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

engine::SceneObject* UnitModelContainer::ModelGO() const { return modelGO; }

void UnitModelContainer::Describe(engine::Type& type) { type.Field("modelGO", &UnitModelContainer::modelGO); }
ENGINE_TYPE(UnitModelContainer)

}  // namespace Morvik
