/*
 * Builds scene objects, attaches their components and takes both down again. Add makes a
 * component, Adopt gives it its place in the order, and Begin passes it to the client's Scenes if
 * the object is already created. Templates stay out of the scenes throughout.
 */
#include "engine/SceneObject.h"

#include "engine/Client.h"
#include "engine/Type.h"

namespace engine {

SceneObject::SceneObject(std::string name, Transform* transform)
    : name(std::move(name)), id(++Client::Current().scenes.lastId_), transform(transform) {}

SceneObject::~SceneObject() {
  // The list is emptied first, so that a child's destruction cannot change it during the loop.
  // Components then go in reverse order of adoption.
  for (Transform* child : std::exchange(transform->children_, {})) delete child->object;
  for (auto component = components_.rbegin(); component != components_.rend(); ++component) delete *component;
}

// Remembers the object that was being made before, so that nested makings restore it when they
// end.
SceneObject::Making::Making(SceneObject* object)
    : previous(std::exchange(Client::Current().scenes.making_, object)) {}

SceneObject::Making::~Making() { Client::Current().scenes.making_ = previous; }

void SceneObject::Adopt(Component* component) {
  components_.push_back(component);
  // Components come in the order of their creation, below the order number of their class.
  auto classOrder = static_cast<uint64_t>(component->ObjectType().Order() + int64_t{0x80000000});
  // The class order fills the upper half, shifted to be unsigned: -1 becomes 0x7FFFFFFF and sorts
  // before 0, which becomes 0x80000000. The running number decides within a class.
  component->order_ = classOrder << 32 | Client::Current().scenes.created_++;
}

void SceneObject::Begin(Component* component) {
  if (!created_ || template_) return;
  Scenes& scenes = Client::Current().scenes;
  scenes.Create(component);
  scenes.Settle(component);
}

Component* SceneObject::Add(const engine::Type& type) {
  // Types that are no component or are abstract yield null.
  if (!type.IsA(typeid(Component)) || type.IsAbstract()) return nullptr;
  // Must precede Make, so that making_ names this object while the constructor runs.
  Making making(this);
  auto* component = static_cast<Component*>(type.Make());
  Adopt(component);
  Begin(component);
  return component;
}

void SceneObject::Enter(Transform* parent) { Client::Current().scenes.Enter(this, parent); }

void SceneObject::FreeTemplate(SceneObject* object) { delete object; }

void SceneObject::SetActive(bool active) {
  if (activeSelf_ == active) return;
  activeSelf_ = active;
  if (!template_) Client::Current().scenes.Update(this);
}

void SceneObject::SetLayer(int32_t layer, bool withAllBelow) {
  layer_ = layer;
  if (!withAllBelow) return;
  for (Transform* child : transform->Children()) child->object->SetLayer(layer, true);
}

}  // namespace engine
