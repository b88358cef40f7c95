#pragma once

#include "core/services/IStatic.h"
#include "engine/objects/Event.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace Morvik {

class DataWeaponsHero;
enum class WeaponHeroType : int32_t;

// The hero, as everything around him knows him.
class IPlayerHero : public virtual IStatic {
 public:
  virtual engine::Transform* TransformPlayer() = 0;
  // How he looked when he last died.
  virtual engine::Sprite* HeroDeathSprite() = 0;
  virtual bool IsDead() = 0;
  // Whether the camera follows him.
  virtual bool CameraCanMove() = 0;
  virtual void SetCameraCanMove(bool value) = 0;
  virtual engine::Event<>& OnPlayerDeath() = 0;
  virtual engine::SpriteRenderer* PlayerSkin() = 0;
  virtual WeaponHeroType CurrentBonus() = 0;
  // Those of the current skin.
  virtual DataWeaponsHero* DataWeapons() = 0;

  // Whatever touches him calls one of these.
  virtual void DropShield() = 0;
  virtual void OnBonusCollidedEnemy(engine::SceneObject* enemy) = 0;
  virtual void OnEnemyDidHitWithAxe() = 0;
  virtual void OnHitChestInFront() = 0;
  virtual void OnHitEnemyInFront(bool isBomber) = 0;
  virtual void OnEnemyDidLandedOnHead() = 0;
  virtual void OnHitByBombExplosion() = 0;

  // Gives him a kind of weapon; with `fromStart` it is remembered as the last one.
  virtual void ApplyBonus(WeaponHeroType bonusType, bool fromStart) = 0;
  // The player has tapped.
  virtual void PerformMovement() = 0;
  template <class T>
  T* FindComponent() {
    return TransformPlayer()->object->Get<T>();
  }
  virtual void DropCurrentWeapon() = 0;
};

}  // namespace Morvik
