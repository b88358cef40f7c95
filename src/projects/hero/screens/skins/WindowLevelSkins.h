#pragma once

#include <string>

#include "engine/objects/Map.h"
#include "projects/hero/screens/WindowGallery.h"

namespace engine {
class ToggleGroup;
}

namespace Morvik {

class DataUnitHero;
class ItemLevelSkin;
class ItemLevelSkinInfo;

// All skins in a row: those that the player can wear come first.
class WindowLevelSkins : public WindowGallery {
 public:
  Ref<engine::Rectangle> skinsPlacer;
  Ref<engine::Rectangle> skinInformerPlacer;
  Ref<engine::ToggleGroup> skinsToggleGroup;
  Ref<engine::LayoutSize> skinsPlaceLayoutElement;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  engine::LayoutSize* Row() override;
  int32_t Count() override;
  void SelectAt(int32_t place) override;

 private:
  void UpdateItemsOrders();
  void SetupCurrentSkin(DataUnitHero* skin);
  void UpdateInfo();

  engine::Map<std::string, Ref<ItemLevelSkin>> skins_;  // by the ids of their records
  Ref<ItemLevelSkinInfo> skinInformer_;
  Ref<DataUnitHero> selectedSkin_;
};

}  // namespace Morvik
