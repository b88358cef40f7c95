/*
 * Reuses parked components by key and copies a template only when none is left. Both forms of
 * DoGet ask Take first; the path form then loads the template, finds the component of the wanted
 * type and goes on to the prefab form. PutIntoPool is the way back into the queue that Take
 * empties from the front.
 */
#include "core/pools/PoolManager.h"

#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

using engine::Component;

Component* PoolManager::Take(const std::string& key) {
  std::deque<Link<Component>>& parked = poolDictionary_[key];
  while (!parked.empty()) {
    Component* component = parked.front();
    // Leaves the queue before it is woken, so that a callback which uses the same key can't be
    // given this entry again.
    parked.pop_front();
    if (!component) continue;  // destroyed while it was parked, or with the scene in which the pool stood
    component->object->SetActive(true);
    if (!component->IsDestroyed()) return component;  // a callback of its waking may have destroyed it
  }
  return nullptr;
}

engine::Object* PoolManager::DoGet(const std::string& key, Component* prefab) {
  if (Component* parked = Take(key)) return parked;
  if (!prefab || prefab->IsDestroyed()) return nullptr;
  Component* copy = engine::Instantiate(prefab);
  if (copy) copy->object->name = prefab->object->name;
  return copy;
}

engine::Object* PoolManager::DoGet(const std::string& key, const std::type_info& type,
                                   const std::string& path) {
  if (Component* parked = Take(key)) return parked;
  IResourcesLoader* loader = ResourcesLoader();
  auto* prefab =
      As<engine::SceneObject>(loader ? loader->DoLoad(type, path) : engine::Resources::Load(path, type));
  if (!prefab) return nullptr;
  for (Component* component : prefab->Components()) {
    // The first component that fits the type is copied together with its object. The qualified
    // call stays with this class even if a derived one overrides DoGet.
    if (component->ObjectType().IsA(type)) return PoolManager::DoGet(key, component);
  }
  return nullptr;
}

void PoolManager::PutIntoPool(const std::string& key, Component* component) {
  if (!component || component->IsDestroyed()) return;
  engine::Transform* place = pool ? pool.Get() : transform;
  if (component->transform->Parent() != place) component->transform->SetParent(place);
  component->object->SetActive(false);
  poolDictionary_[key].push_back(component);
}

void PoolManager::Describe(engine::Type& type) { type.Field("pool", &PoolManager::pool); }

ENGINE_TYPE(PoolManager)

}  // namespace Morvik
