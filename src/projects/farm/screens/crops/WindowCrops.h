#pragma once

#include <vector>

#include "projects/farm/board/WindowFarm.h"
#include "ui/lists/IUIItemRect.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class DataLootBoxesFarm;
class DataPlants;
class ItemCropsLevel;
class ItemPickPlant;

namespace FARM {
class ItemShop;
}

// All plants by their rarity, how many have reached each level, and the boxes in which parts of them are
// found.
class WindowCrops : public WindowFarm {
 public:
  Ref<engine::Rectangle> itemsParent;
  Ref<engine::Rectangle> cropsLevelsParent;
  Ref<engine::Rectangle> shopItemsBlocker;  // until all plots were planted once
  Ref<engine::Button> btnClose;
  // Of a card, and the gaps between them.
  int32_t itemSize = 200;
  engine::Vector2 itemSpacing = {20, 30};
  std::vector<Ref<engine::TextGraphic>> types;  // the names of the rarities
  Ref<engine::Rectangle> boxesPanel;
  // The overlay in which a box is opened. A tap closes it.
  Ref<engine::Rectangle> unlockGO;
  Ref<engine::Button> unlockGOButton;
  Ref<engine::TextGraphic> textUnlock;
  Ref<engine::TextGraphic> textUnlockVal;  // the gems for a duplicate
  Ref<engine::Button> btnInfo;
  Ref<engine::Button> btnCheat;
  int32_t soundOpenBox = -1;

  void Reaction(Message message, const Params& parameters) override;
  void UpdatePurchases();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  DataPlants* Plants();
  DataLootBoxesFarm* LootBoxes();
  void CreatePlants();
  void CreateLevels();
  void ShowOpening(const Params& parameters);
  void ShowFound(const Params& parameters);
  void CloseUnlockGO();
  void HideOpening();
  void Cheat();

  std::vector<Ref<FARM::ItemShop>> shopItems_;
  std::vector<Ref<ItemCropsLevel>> levelItems_;
  Ref<ItemPickPlant> unlockedPlant_;
  double openBoxStartTime_ = 0;
  Link<DataPlants> plants_;
  Link<DataLootBoxesFarm> lootBoxes_;
};

}  // namespace Morvik
