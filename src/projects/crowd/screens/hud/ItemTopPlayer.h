#pragma once

#include <vector>

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class PlayerCrowd;

// A row of the live ranking. It gets the crowd, and true to stay on when that dies.
class ItemTopPlayer : public ListItem {
 public:
  Ref<engine::Image> skinsIcon;
  Ref<engine::TextGraphic> skinsAmountText;
  Ref<engine::TextGraphic> nicknameText;
  Ref<engine::TextGraphic> positionTopText;
  Ref<engine::SceneObject> ownSelectionBG;
  std::vector<Ref<engine::Image>> playerColoredObjects;  // keep their alpha
  bool skinsAmountColored = true;
  bool nicknameColored = true;
  bool positionColored = true;
  bool alphaOnDead = false;  // hides the row of a dead crowd

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemBattleTopRating; }
  int32_t ID() override { return InstanceId(); }

  // Shows this crowd from now on.
  void UpdateData(PlayerCrowd* player);

  static void Describe(engine::Type& type);

 private:
  void OnChange();

  Ref<PlayerCrowd> player_;
  bool goControl_ = true;
};

}  // namespace Morvik
