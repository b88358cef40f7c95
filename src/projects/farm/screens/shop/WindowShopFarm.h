#pragma once

#include <string>
#include <vector>

#include "projects/farm/board/WindowFarm.h"
#include "projects/farm/data/bonuses/IShopItemData.h"
#include "ui/views/UTView.h"

namespace engine {
class ScrollView;
class Toggle;
}  // namespace engine

namespace Morvik {

class DataBonusesFarm;
class ISoundSettings;

namespace FARM {
class ItemShop;
}

// The shop: a tab for each currency, and one with an offer of each. A cat watches over it.
class WindowShopFarm : public WindowFarm {
 public:
  Ref<UTView> cat;
  Ref<engine::Button> btnClose;
  Ref<engine::Rectangle> togglesRect;
  // By tab.
  std::vector<Ref<engine::Rectangle>> itemsParent;
  std::vector<Ref<engine::Toggle>> toggles;
  // The currency that a tab sells for, the beginning of the ids of its bonuses, or "home".
  std::vector<std::string> resources;
  Ref<engine::ScrollView> list;      // holds the offers of the current tab
  Ref<engine::SceneObject> nothing;  // in place of the offers, when a tab has none
  int32_t soundCat = -1;

  void Reaction(Message message, const Params& parameters) override;
  // Draws the offers of the current tab.
  void UpdateUI();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  // A number among the parameters chooses the tab, counted from the last one.
  void AfterShow(const Params& parameters) override;

 private:
  using Offers = std::vector<Ref<IShopItemData>>;

  ISoundSettings* SSS();
  void OnTabChanged(bool on, int32_t index);
  void ShowTab(int32_t index);
  void ShowTabBar(int64_t tutorialStep);
  void LayOutTabs();
  Offers BuildBonusesList(const std::string& kind);
  Offers BuildGemsList();
  Offers BuildQuickList();
  void UpdateItems(const Offers& offers);
  void OnCat(UTView* view);
  void OnCatAnim(UTView* view, UIAnimationEvent event);

  std::vector<std::vector<Ref<FARM::ItemShop>>> items_;
  Link<DataBonusesFarm> bonuses_;
  int32_t currentTab_ = 0;
};

}  // namespace Morvik
