#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/physics/Collision.h"
#include "projects/hero/world/ChestType.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace Morvik {

class SoundGetter;

// A chest on an island. It opens when the hero hits it: some give him a weapon, the others gold.
class ChestHero : public BehaviourBase {
 public:
  ChestType type = ChestType::Weapon;
  std::vector<int64_t> tiers;  // of the weapon; none: any
  Ref<engine::SpriteRenderer> picture;
  Ref<engine::Sprite> openSprite;
  Ref<SoundGetter> sound;
  Ref<SoundGetter> bumpSound;  // when the hero runs into its side

  bool IsOpen() const { return isOpen_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCollisionBegan(const engine::Collision& collision) override;

 private:
  void Open();

  bool isOpen_ = false;
};

}  // namespace Morvik
