/*
 * Registers each loader under its own static type as soon as it is created, and empties that entry
 * on destruction.
 */
#include "combat/loaders/LoaderService.h"

#include "core/services/StaticContainer.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void LoaderService::WhenCreated() {
  object->KeepAcrossScenes();
  SaveInstance();
}

void LoaderService::SaveInstance() { StaticContainer::Set(StaticType(), this); }

void LoaderService::DeleteInstance() { StaticContainer::Set(StaticType(), nullptr); }

}  // namespace Morvik
