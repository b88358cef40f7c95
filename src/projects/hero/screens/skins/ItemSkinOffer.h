/*
 * Declares a list item that shows one skin's icon and announces the skin when its button is
 * pressed.
 */
#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Morvik {

class DataUnitHero;

// A skin that the player may try.
class ItemSkinOffer : public ListItem {
 public:
  Ref<engine::Image> skinIcon;
  Ref<engine::Button> applySkinButton;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLevelSkin; }
  int32_t ID() override { return InstanceId(); }
  void Select();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void UpdateData();

  // May be null: Select then does nothing, and the icon stays as it was.
  Ref<DataUnitHero> dataUnit_;
};

}  // namespace Morvik
