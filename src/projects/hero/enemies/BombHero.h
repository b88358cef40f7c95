#pragma once

#include "core/services/BehaviourBase.h"
#include "projects/hero/enemies/IEnemyBombHero.h"

namespace engine {
class SpriteRenderer;
}

namespace Morvik {

class SoundGetter;

// A bomb. Whoever comes into its trigger lights it.
class BombHero : public BehaviourBase, public virtual IEnemyBombHero {
 public:
  float fuse = 0.8f;    // seconds
  float radius = 3.2f;  // metres within which it hurts
  float damage = 3;     // of enemies; the hero has just one life
  int32_t effectId = 0;
  Ref<engine::SpriteRenderer> picture;  // it blinks, and shows the glowing one behind it
  Ref<engine::SceneObject> reach;       // a ring around all whom it will hurt, while it burns
  Ref<SoundGetter> sound;

  engine::Transform* TransformEmemyBomb() override { return transform; }
  int32_t GetObjectId() override { return object->id; }
  void CallExplode(float delay) override;
  void Light() override { CallExplode(fuse); }

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  Routine Burn(float delay, float bottom);
  void Explode();

  bool isLit_ = false;
};

}  // namespace Morvik
