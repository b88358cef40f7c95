/*
 * Keeps one info for each collider number, so that a touched collider leads back to the object it
 * belongs to.
 */
#include "projects/crowd/crowds/ColliderInfoContainer.h"

#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "units/controllers/IColliderInfo.h"

namespace Morvik {

// Without a collider there is no key and nothing is stored. A second info under the same collider
// replaces the first.
void ColliderInfoContainer::Register(IColliderInfo* info) {
  if (engine::Collider* collider = info->Collider()) infos_[collider->Number()] = info;
}

void ColliderInfoContainer::UnRegister(IColliderInfo* info) {
  if (engine::Collider* collider = info->Collider()) infos_.erase(collider->Number());
}

// A null collider and an unknown one both give null.
IColliderInfo* ColliderInfoContainer::GetInfo(engine::Collider* collider) {
  const auto found = collider ? infos_.find(collider->Number()) : infos_.end();
  return found != infos_.end() ? found->second.Get() : nullptr;
}

ENGINE_TYPE(ColliderInfoContainer)

}  // namespace Morvik
