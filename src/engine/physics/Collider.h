#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/objects/Prefetch.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

class Collider;
class PhysicsMaterial;

// The colliders that share a space, in so far as it doesn't matter what kind of space that is.
class ColliderSpace {
 protected:
  // Calls the function for all that have changed since the last time. A little earlier it calls the other
  // one, which may prefetch what belongs to them.
  template <class Function, class Preparation>
  void TakeChanges(Function function, Preparation prepare);

 private:
  friend class Collider;
  std::vector<Collider*> changed_;
};

// The extent of an object: what can be touched and is hit by rays. The layers of two objects decide whether
// they touch each other.
class Collider : public Component {
 public:
  PhysicsMaterial* Material() const { return material_; }
  void SetMaterial(PhysicsMaterial* material);

  // Lets everything through and only tells who is in it.
  bool IsTrigger() const { return trigger_; }
  void SetTrigger(bool trigger);
  // The nearest object above that has a body, itself included. None for what stands fast.
  virtual SceneObject* Carrier() const = 0;
  virtual Vector3 CarrierVelocity() const = 0;  // 0 without a body

  uint32_t Number() const { return number_; }  // of its creation

  // Its place, size or settings are different.
  void Changed();
  // The same for all on an object.
  static void AllChanged(const Transform* transform);
  // It is as it was, but its object may stand elsewhere, or be turned or scaled.
  void Moved();
  // The colliders on this object and below may have another carrier than before.
  static void CarrierChanged(const Transform* root);
  bool MayHaveNewCarrier() const { return mayHaveNewCarrier_; }
  // Whether these things have happened since the last call.
  bool TakeCarrierChange() { return std::exchange(mayHaveNewCarrier_, false); }
  bool TakeChange() { return std::exchange(hasChanged_, false); }

  static void Describe(engine::Type& type);

 protected:
  Collider();

  virtual ColliderSpace& Space() const = 0;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenFieldsChanged() override { Changed(); }

 private:
  friend class ColliderSpace;
  friend class Transform;

  const uint32_t number_;
  Ref<PhysicsMaterial> material_;
  bool trigger_ = false;
  bool mayHaveNewCarrier_ = true;
  bool hasChanged_ = true;
  int32_t changedPlace_ = -1;  // in the list of its space; -1: not there
  Collider* next_ = nullptr;   // on the same object
};

template <class Function, class Preparation>
void ColliderSpace::TakeChanges(Function function, Preparation prepare) {
  constexpr size_t ahead = 3;
  for (size_t i = 0; i < changed_.size(); i++) {
    if (i + 2 * ahead < changed_.size()) Prefetch(changed_[i + 2 * ahead]);
    if (const Collider* later = i + ahead < changed_.size() ? changed_[i + ahead] : nullptr) prepare(later);
    Collider* collider = changed_[i];
    if (!collider) continue;
    collider->changedPlace_ = -1;
    function(collider);
  }
  changed_.clear();
}

}  // namespace engine
