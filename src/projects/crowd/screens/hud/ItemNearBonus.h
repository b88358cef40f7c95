#pragma once

#include "projects/crowd/screens/hud/ScreenPointer.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class PlayerCrowd;

// Points to the bonus that is nearest to the player's crowd, and says what it brings once that is in sight.
// It gets the crowd.
class ItemNearBonus : public ScreenPointer {
 public:
  Ref<engine::Image> image;
  Ref<engine::TextGraphic> amount;
  Ref<engine::TextGraphic> description;
  Ref<engine::SceneObject> enabler;  // while there is one

  bool HasBonus() const { return root_; }

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemNearBonus; }

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  engine::Vector2 Reserved() const override;

 private:
  Routine GetNear();
  bool KeepsGoal(const engine::SceneObject* other);
  void Follow(engine::SceneObject* bonus);
  void Point();
  bool HasRoomToTell() const;

  Ref<PlayerCrowd> player_;
  Ref<engine::SceneObject> currentBonus_;
  float nearest_ = 0;  // metres: how close the player has come to it
  Ref<engine::Transform> root_;
};

}  // namespace Morvik
