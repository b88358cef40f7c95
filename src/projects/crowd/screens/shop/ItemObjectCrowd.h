#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class Toggle;
}  // namespace engine

namespace Morvik {
class DataObjectCrowd;
class ItemPriceView;
}  // namespace Morvik

namespace Morvik::UI {

// A look or an effect on the shelf of the shop. It gets the record and the group of its toggle.
class ItemObjectCrowd : public ListItem {
 public:
  Ref<engine::Image> skinIcon;
  // These two while it isn't available.
  Ref<engine::Rectangle> lockedBG;
  Ref<engine::Rectangle> shoreImagePlacer;
  Ref<engine::Rectangle> usedSkinCheckIcon;  // while it is worn
  Ref<engine::Toggle> skinToggle;
  // In the colours "<type>_back" and "<type>_gradient" of the colour scheme.
  Ref<engine::Image> back;
  Ref<engine::Image> gradient;
  Ref<engine::Transform> pricePlacement;
  Ref<engine::Rectangle> warningMarker;  // until the player has picked a new one

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemObject; }
  int32_t ID() override { return InstanceId(); }

  // Picks it. `forEnter` is for the shop, which does it while it opens: that leaves a new object new.
  void OnItemClick(bool forEnter);
  void Select(bool forEnter) { OnItemClick(forEnter); }
  void UpdateData();

  static void Describe(engine::Type& type);

 private:
  void Colorize();
  void ShowPrice();

  Link<DataObjectCrowd> dataObject_;
  Ref<ItemPriceView> itemPrice_;
};

}  // namespace Morvik::UI
