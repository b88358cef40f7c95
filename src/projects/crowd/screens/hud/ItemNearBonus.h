#pragma once

#include "projects/crowd/screens/hud/ScreenPointer.h"

namespace engine {
class Image;
}

namespace Morvik {

class PlayerCrowd;

// Points to the bonus that is nearest to the player's crowd. It gets the crowd.
class ItemNearBonus : public ScreenPointer {
 public:
  Ref<engine::Image> image;
  Ref<engine::SceneObject> enabler;  // while there is one

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemNearBonus; }

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  Routine GetNear();
  void Follow(engine::SceneObject* bonus);

  Ref<PlayerCrowd> player_;
  Ref<engine::SceneObject> currentBonus_;
  Ref<engine::Transform> root_;
};

}  // namespace Morvik
