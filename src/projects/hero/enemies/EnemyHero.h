#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Map.h"
#include "engine/physics/Collision.h"
#include "projects/hero/enemies/EnemyEmotionTypeHero.h"
#include "projects/hero/enemies/EnemyTypeHero.h"
#include "projects/hero/enemies/EnemyWayHero.h"
#include "projects/hero/enemies/IEnemyHero.h"

namespace engine {
class Body2D;
class SpriteRenderer;
}  // namespace engine

namespace Morvik {

class SoundGetter;

// An enemy on an island. It looks to the left, from where the hero comes.
class EnemyHero : public BehaviourBase, public virtual IEnemyHero {
 public:
  EnemyTypeHero type = EnemyTypeHero::Simple;
  EnemyWayHero way = EnemyWayHero::Stands;
  float hitPoints = 1;
  float sight = 9;                 // metres within which it notices the hero
  float reach = 2.6f;              // of its axe
  float pause = 1.6f;              // seconds between two jumps or blows
  engine::Vector2 jump = {3, 12};  // metres a second, towards the hero and up
  float range = 1.5f;              // metres from its place beyond which no jump takes it further away
  Ref<Clamper> coins = New<Clamper>(1, 2, 3);
  float coinProbability = 1;
  Ref<engine::SpriteRenderer> picture;
  Ref<engine::Transform> axe;                               // turns during a blow
  engine::Map<EnemyEmotionTypeHero, std::string> emotions;  // paths of pictures
  Ref<SoundGetter> deathSound;

  EnemyTypeHero Type() override { return type; }
  bool IsAttacking() override { return isAttacking_; }
  bool IsDead() override { return hitPoints <= 0; }
  engine::Transform* TransformEmemy() override { return transform; }
  int32_t GetObjectId() override { return object->id; }
  void AskForEmotion(EnemyEmotionTypeHero emotion, int32_t posibilityPercent) override;
  void GetDamage(float damage) override;
  void Kill() override;
  void OnHitByPlayerWeapon(float damage) override;
  void OnHitByThrowingWeapon(float damage) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachStep() override;
  void WhenCollisionBegan(const engine::Collision& collision) override;

 private:
  void Act(const engine::Vector2& wayToHero);
  Routine Swing();
  void Strike();
  void BreakOffBlow();
  Routine Flinch();
  void Fade();

  Ref<engine::Body2D> body_;
  bool hasNoticed_ = false;
  bool isAttacking_ = false;
  float rest_ = 0;   // seconds until its next jump or blow
  float place_ = 0;  // where it began, within its stage
  Routine swing_;
  Routine flinch_;
};

}  // namespace Morvik
