#pragma once

#include <cstdint>

#include "engine/scene/SceneObject.h"

namespace Morvik {

enum class EnemyEmotionTypeHero : int32_t;
enum class EnemyTypeHero : int32_t;

// An enemy on an island. It is found on the object that was touched, or above it.
class IEnemyHero : public virtual engine::Interface {
 public:
  virtual EnemyTypeHero Type() = 0;
  virtual bool IsAttacking() = 0;
  virtual bool IsDead() = 0;
  virtual engine::Transform* TransformEmemy() = 0;
  // Shows a feeling over its head, with that probability in percent.
  virtual void AskForEmotion(EnemyEmotionTypeHero type, int32_t posibilityPercent) = 0;
  virtual void GetDamage(float damage) = 0;
  template <class T>
  T* FindComponent() {
    return TransformEmemy()->object->Get<T>();
  }
  virtual int32_t GetObjectId() = 0;
  virtual void Kill() = 0;
  virtual void OnHitByPlayerWeapon(float damage) = 0;
  virtual void OnHitByThrowingWeapon(float damage) = 0;
};

}  // namespace Morvik
