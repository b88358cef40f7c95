/*
 * Keeps a collider in two lists: that of its transform, linked through next_, and that of the
 * changes in its space. Changed() and Moved() only enter it in the second, and the space takes it
 * out again in TakeChanges(). A change of carrier is flagged for whole subtrees.
 */
#include "engine/physics/Collider.h"

#include "engine/objects/Type.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/Client.h"

namespace engine {

Collider::Collider() : number_(Client::Current().Of<Contacts>().NextNumber()) {}

void Collider::SetMaterial(PhysicsMaterial* material) {
  material_ = material;
  Changed();
}

void Collider::SetTrigger(bool trigger) {
  trigger_ = trigger;
  Changed();
}

void Collider::Changed() {
  hasChanged_ = true;
  Moved();
}

void Collider::AllChanged(const Transform* transform) {
  for (Collider* collider = transform->colliders_; collider; collider = collider->next_) collider->Changed();
}

void Collider::Moved() {
  // A place of 0 or more means that it is listed already, so many changes in a row make one entry.
  if (changedPlace_ >= 0 || !IsOn()) return;
  std::vector<Collider*>& changed = Space().changed_;
  changedPlace_ = static_cast<int32_t>(changed.size());
  changed.push_back(this);
}

void Collider::CarrierChanged(const Transform* root) {
  for (Collider* collider = root->colliders_; collider; collider = collider->next_) {
    collider->mayHaveNewCarrier_ = true;
    collider->Changed();
  }
  for (const Transform* child : root->Children()) CarrierChanged(child);
}

void Collider::WhenEnabled() {
  next_ = std::exchange(transform->colliders_, this);
  mayHaveNewCarrier_ = true;
  Changed();
}

void Collider::WhenDisabled() {
  Collider** link = &transform->colliders_;
  while (*link != this) link = &(*link)->next_;
  *link = next_;
  // The entry is blanked, not erased, because erasing would shift the places that other colliders
  // remember.
  if (changedPlace_ >= 0) Space().changed_[changedPlace_] = nullptr;
  changedPlace_ = -1;
}

void Collider::Describe(engine::Type& type) {
  type.Field("trigger", &Collider::trigger_);
  type.Field("material", &Collider::material_);
}
ENGINE_TYPE(Collider)

}  // namespace engine
