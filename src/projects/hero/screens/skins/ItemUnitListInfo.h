#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "projects/hero/data/skins/EnamNames.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUnitHero;
class ItemLevelSkin;
class SoundEventsContainerMono;

// The skins, one group at a time, and a draw of those in it that the player doesn't own.
class ItemUnitListInfo : public ListItem {
 public:
  Ref<engine::TextGraphic> skinGroupName;
  Ref<engine::Button> preGroupButton;
  Ref<engine::Button> nextGroupButton;
  std::vector<EnamNames> availableGroups;
  bool loopGroupSwitcher = true;  // from the last group to the first
  Ref<engine::Rectangle> skinsPlacer;
  Ref<engine::TextGraphic> freeGoldAmountText;
  ReferenceGetter getFreeCoinAction;  // an action for an advert
  Ref<engine::Button> getRandomSkinButton;
  Ref<engine::TextGraphic> randomSkinCostAmount;
  Ref<SoundEventsContainerMono> soundsContainer;  // "getRandomSkin" and "rouleteSpin"
  ReferenceGetter goldCoinsResource{ReferenceType::Resources, "resources.gold"};
  std::vector<Ref<engine::Button>> lockButtons;  // during a draw

  void Initialize(const Params&) override { UpdateData(); }
  UIItemType ItemType() override { return UIItemType::ItemUnitListInfo; }
  void UpdateData();
  void UpdateItemsOrders();
  void LockElements(bool state);
  void GetRandomSkin();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override { UpdateFreeGold(); }
  void WhenDisabled() override;

 private:
  void MakeTiles();
  void UpdateAvailableToBuy();
  void UpdateUnlockButton();
  void UpdateFreeGold();
  void OnNextGroup();
  void OnPreGroup();
  void SwitchGroup(int32_t group);
  void OnRandomSkinPress();

  Routine RandomBuyAnimation();
  Routine Move(float time, int32_t count);
  void Buy(DataUnitHero* skin);

  int32_t currentGroup_ = 0;
  engine::Map<std::string, Ref<ItemLevelSkin>> skins_;  // by the ids of their references
  std::vector<Ref<DataUnitHero>> availableToBuy_;
  Routine draw_;
};

}  // namespace Morvik
