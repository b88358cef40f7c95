#pragma once

#include <cstdint>

#include "screens/plates/WorldItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Animator;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The number that floats away from what was hit. Each clip of its animator has to end with DestroySelf.
class Damage : public WorldItem {
 public:
  Ref<engine::TextGraphic> label;
  Ref<engine::Animator> animator;  // its whole number "State" chooses one of the clips, 1 to 4

  // [place in the world, camera, damage, transform to follow]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemDamageContext; }

  using ItemContext::Init;
  void Init(const engine::Vector3& position, engine::Camera* camera, float damage,
            engine::Transform* followed);
  // To that row of a list.
  void Move(int32_t index);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
