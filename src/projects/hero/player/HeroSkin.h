#pragma once

#include <cstdint>

#include "engine/objects/Ref.h"
#include "projects/hero/player/DeathType.h"

namespace engine {
class SceneObject;
class Sprite;
struct Vector2;
}  // namespace engine

namespace Morvik {

class DataUnitHero;

namespace HERO {

class PlayerHero;

// The skin that the hero wears: his picture, alive or dead, with the collider that fits it, his light and his
// trail.
class HeroSkin {
 public:
  explicit HeroSkin(PlayerHero* hero);

  DataUnitHero* CurrentUnit() const { return currentUnit_; }
  void SetCurrentUnit(DataUnitHero* unit);
  // How he looked when he last died.
  engine::Sprite* HeroDeathSprite() const { return heroDeathSprite_; }

  void ShowAlive();
  void ShowDeath(DeathType type);
  void EnableVisual(bool value);
  void EnableTrails(bool value);
  // They forget the way to where he is now.
  void RestartTrails();

 private:
  void UpdateLight();
  void SetTrail(int64_t number);
  void SetCollider(const engine::Vector2& offset, const engine::Vector2& size);

  Link<PlayerHero> hero_;
  Ref<DataUnitHero> currentUnit_;
  Ref<engine::Sprite> heroDeathSprite_;
  Ref<engine::SceneObject> light_;
  Ref<engine::SceneObject> currentTrail_;
};

}  // namespace HERO
}  // namespace Morvik
