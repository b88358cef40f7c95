/*
 * Builds, copies and frees trees of objects with their components. An object starts as a template,
 * and Enter hands it to the client's Scenes. Making marks the object that new components belong to
 * in a variable of the client, Adopt lists the constructed component, and Begin takes it as far as
 * the object's stage allows. Copy walks the tree in passes that share the copy_ pointers left in
 * the originals.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <memory>

#include "engine/content/FieldCopier.h"
#include "engine/content/Fields.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Callout.h"
#include "engine/scene/Client.h"

namespace engine {

// Only stores the transform's address: its memory is still raw here, as the transform is
// constructed after the object.
SceneObject::SceneObject(std::string name, Transform* transform)
    : name(std::move(name)), id(++Client::Current().scenes.lastId_), transform(transform) {}

// The list of children is emptied before they are deleted, so the loop runs over one that nothing
// else can reach. Components go in reverse order of their adoption, which puts the transform last.
SceneObject::~SceneObject() {
  for (Transform* child : std::exchange(transform->children_, {})) delete child->object;
  for (auto component = components_.rbegin(); component != components_.rend(); ++component) delete *component;
}

// Keeps the previous object so that makings can nest: CopyParts copies the children while its own
// making is still open.
SceneObject::Making::Making(SceneObject* object)
    : previous(std::exchange(Client::Current().scenes.making_, object)) {}

SceneObject::Making::~Making() { Client::Current().scenes.making_ = previous; }

void SceneObject::Adopt(Component* component) {
  components_.push_back(component);
  // Components come in the order of their creation, below the order number of their class.
  auto classOrder = static_cast<uint64_t>(component->ObjectType().Order() + int64_t{0x80000000});
  // The added 2^31 lets negative order numbers sort first as unsigned ones: -1 becomes 2147483647
  // and 0 becomes 2147483648. The creation count below decides only within the same number.
  component->order_ = classOrder << 32 | Client::Current().scenes.created_++;
}

void SceneObject::Begin(Component* component) {
  Fields::MakeRecords(component);
  if (IsTemplate()) return;
  Scenes& scenes = Client::Current().scenes;
  if (IsDestroyed()) return scenes.SetLife(component, life_);
  // An object that is merely placed has not been activated yet, so its new component waits with
  // it.
  if (stage_ != Stage::Created) return;
  scenes.Create(component);
  scenes.Settle(component);
}

SceneObject* SceneObject::CreateTemplate(std::string name, const engine::Type& transform) {
  auto* object = new SceneObject(std::move(name), static_cast<Transform*>(operator new(transform.Size())));
  Making making(object);
  object->Adopt(static_cast<Component*>(transform.Construct(object->transform)));
  return object;
}

Component* SceneObject::Add(const engine::Type& type) {
  if (!type.IsA(typeid(Component)) || type.IsA(typeid(Transform)) || !type.CanMake()) return nullptr;
  Making making(this);
  // The constructor may raise an error.
  std::unique_ptr<void, void (*)(void*)> memory(operator new(type.Size()), operator delete);
  auto* component = static_cast<Component*>(type.Construct(memory.get()));
  // Given up only after construction: if the constructor throws, the unique_ptr frees the memory;
  // later the object's destructor deletes the component.
  memory.release();
  Adopt(component);
  Begin(component);
  return component;
}

void SceneObject::CallOnComponents(std::string_view name) {
  Callout::ToAll(this, [&](Component* component) {
    const Method* method = component->ObjectType().FindMethod(name);
    if (method && method->parameters.empty()) method->call(component, *method, nullptr);
  });
}

SceneObject* SceneObject::Copy() const {
  SceneObject* copy = CopyParts();
  FieldCopier copier;
  CopyFields(copier);
  copier.Finish();
  // Comes last because CopyFields finds each counterpart through copy_, and a pointer left behind
  // would mislead the next copy.
  Forget();
  return copy;
}

// The whole tree first, with fields as its classes make them: they may refer to any part of it.
SceneObject* SceneObject::CopyParts() const {
  SceneObject* copy = CreateTemplate(name, transform->ObjectType());
  copy->tag = tag;
  copy->layer_ = layer_;
  copy->activeSelf_ = activeSelf_;
  copy_ = copy;
  transform->copy_ = copy->transform;
  Making making(copy);
  copy->components_.reserve(components_.size());
  for (Component* component : components_) {
    // CreateTemplate has already made the transform. A destroyed component keeps a null copy_, so
    // CopyFields passes over it too.
    if (component == transform || component->destroyedItself_) continue;
    const engine::Type& type = component->ObjectType();
    if (!type.CanMake()) {
      Log::Error(Text::Format("{0} is left out of a copy: the class lacks an ENGINE_TYPE", type.Name()),
                 component);
      continue;
    }
    component->copy_ = static_cast<Component*>(type.Construct(operator new(type.Size())));
    copy->Adopt(component->copy_);
  }
  copy->transform->children_.reserve(transform->children_.size());
  for (Transform* child : transform->children_)
    child->object->CopyParts()->transform->Attach(copy->transform);
  return copy;
}

void SceneObject::CopyFields(FieldCopier& copier) const {
  for (Component* component : components_) {
    if (component->copy_) copier.CopyFields(component->copy_, component);
  }
  for (Transform* child : transform->children_) child->object->CopyFields(copier);
}

// Pairs components and children by position, so the copy needs at least as many children as the
// original, in the same order.
void SceneObject::Complete(const SceneObject& original, FieldCopier& copier) {
  const size_t shared = std::min(components_.size(), original.components_.size());
  for (size_t i = 0; i < shared; i++) copier.Complete(components_[i], original.components_[i]);
  for (size_t i = 0; i < original.transform->children_.size(); i++) {
    transform->children_[i]->object->Complete(*original.transform->children_[i]->object, copier);
  }
}

void SceneObject::Forget() const {
  copy_ = nullptr;
  for (Component* component : components_) component->copy_ = nullptr;
  for (Transform* child : transform->children_) child->object->Forget();
}

void SceneObject::Enter(Transform* parent) { Client::Current().scenes.Enter(this, parent); }

void SceneObject::FreeTemplate(SceneObject* object) { delete object; }

// On a template only the flag changes, and Scenes isn't told.
void SceneObject::SetActive(bool active) {
  if (activeSelf_ == active) return;
  activeSelf_ = active;
  if (!IsTemplate()) Client::Current().scenes.Update(this);
}

void SceneObject::SetLayer(int32_t layer, bool withAllBelow) {
  layer_ = layer;
  Collider::AllChanged(transform);
  if (!withAllBelow) return;
  for (Transform* child : transform->Children()) child->object->SetLayer(layer, true);
}

void SceneObject::Describe(engine::Type& type) { type.Method("SetActive", &SceneObject::SetActive); }
ENGINE_TYPE(SceneObject)

}  // namespace engine
