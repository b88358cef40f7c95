#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Body2D;
}

namespace Morvik {

class ReferenceWeaponHero;

// What the hero throws. It hurts every enemy that it passes, until it is used up or its time is over.
class ThrowingWeapon : public BehaviourBase {
 public:
  bool stick = false;               // it sticks in what it hits
  Ref<engine::SceneObject> Tracer;  // shows its way while it flies

  void Initialize(ReferenceWeaponHero* weapon);

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  Routine Destroyer(float time);
  void StickTo(engine::SceneObject* enemy);

  Ref<ReferenceWeaponHero> weapon_;
  Ref<engine::Body2D> body_;
  float speed_ = 0;            // metres a second
  float penetrationRate_ = 0;  // how many enemies it can still pass
  Routine destroyer_;
};

}  // namespace Morvik
