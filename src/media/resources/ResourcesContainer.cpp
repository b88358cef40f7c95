/*
 * Turns a resource's number into a new object in the scene. The first lookup builds a map from id
 * to resource, and each original is loaded when its id is first asked for, then kept for later
 * copies. InstantiateResource goes through both and hangs the copy below container.
 */
#include "media/resources/ResourcesContainer.h"

#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"

namespace Morvik {

const engine::Map<int32_t, Ref<IResource>>& ResourcesContainer::Dictionary() {
  if (!dictionary_.empty()) return dictionary_;
  for (IResource* resource : Resources()) {
    // The first resource with an id keeps it, and Check relies on this to find the others.
    if (resource && !dictionary_.contains(resource->ID())) dictionary_.set(resource->ID(), resource);
  }
  return dictionary_;
}

engine::SceneObject* ResourcesContainer::InstantiateResource(int32_t id, const engine::Vector3& position,
                                                             const engine::Quaternion& rotation) {
  const Ref<IResource>* resource = Dictionary().find(id);
  if (!resource) return nullptr;
  // A failed load is stored too: later calls do not load again, but each logs the error.
  if (!loadedResources_.contains(id))
    loadedResources_.set(id, engine::Resources::Load<engine::SceneObject>(path + (*resource)->Path()));
  engine::SceneObject* original = loadedResources_[id];
  if (!original) {
    engine::Log::Error(engine::Text::Format("Loading error: '{0}'", path + (*resource)->Path()), this);
    return nullptr;
  }
  engine::SceneObject* copy = engine::Instantiate(original, position, rotation);
  // Until WhenStarted has run, container may be unset, and the object's own transform stands in.
  copy->transform->SetParent(container ? container.Get() : transform);
  return copy;
}

void ResourcesContainer::WhenStarted() {
  if (!container) container = transform;
}

void ResourcesContainer::Check(engine::Faults& faults) {
  for (IResource* resource : Resources()) {
    // If two resources have id 7, the map holds the first, so only the second is reported.
    if (resource && *Dictionary().find(resource->ID()) != resource)
      faults.push_back(engine::Text::Format("Two resources have the id {0}", resource->ID()));
  }
}

void ResourcesContainer::Describe(engine::Type& type) {
  type.Field("container", &ResourcesContainer::container);
  type.Field("path", &ResourcesContainer::path);
  type.Rule<&ResourcesContainer::Check>();
}
ENGINE_TYPE(ResourcesContainer)

}  // namespace Morvik
