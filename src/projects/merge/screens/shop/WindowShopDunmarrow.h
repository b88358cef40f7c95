#pragma once

#include <vector>

#include "projects/merge/screens/shop/OptimazingType.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class LayoutGroup;
class ScrollView;
class SizeFitter;
}  // namespace engine

namespace Morvik {

class DataPermanentBonus;
class DataPermanentBonuses;
class ItemShopOthersDunmarrows;
class ItemShopUnitDunmarrows;
class ReferenceBonusGrade;

// The shop: all units on one tab, the upgrades that have their place here on the other. The items ask for
// each purchase themselves, and also keep themselves up to date, so the lists are made only once for each
// language.
class WindowShopDunmarrow : public Window {
 public:
  OptimazingType optimisation = OptimazingType::None;
  Ref<engine::Rectangle> scrollSeparator;  // the part of the lists that is in view
  Ref<engine::ScrollView> unitsScroller, bonusesScroller;
  Ref<engine::SizeFitter> unitsSizeFitter, bonusesSizeFitter;
  Ref<engine::LayoutGroup> unitsGroup, bonusesGroup;
  Ref<engine::Button> btnTabUnits, btnTabOthers;
  Ref<engine::SceneObject> lockOthers;  // until the guide opens the upgrades
  Ref<engine::SceneObject> imgTabUnits, imgTabUnitsDisabled, imgTabOthers, imgTabOthersDisabled;
  Ref<engine::Transform> unitElementsPlacer, othersElementsPlacer;
  Ref<engine::Transform> unitPlacer, othersPlacer;  // the two tabs
  int32_t timeToShowNoSlotCaption = 2;              // seconds

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void EachFrame() override;
  // With a 1 it opens on the upgrades.
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  // A grade on the tab of the upgrades.
  struct Offer {
    Ref<ReferenceBonusGrade> grade;
    Ref<DataPermanentBonus> bonus;
    Ref<ItemShopOthersDunmarrows> item;

    // Those that can be bought now come first, then the locked ones, then the owned.
    int32_t Group() const;
  };

  int64_t TutorialStep();
  void SetScrolling(bool enabled);
  void SetOthersLocked(bool isLocked);
  void SetTab(bool others);
  void OnUnitsActivate();
  void OnOthersActivate();
  void DropLists();
  void UpdateUnits();
  void UpdateOthers();
  void ResortBonuses();
  void SortOthers();
  void ShowNoSlotCaption();
  void OpenExchangeWindow();

  void UpdateUnitItemsView();
  void UpdateBonusItemsView();

  Link<DataPermanentBonuses> dataPermanentBonuses_;
  std::vector<Ref<ItemShopUnitDunmarrows>> unitsItems_;
  std::vector<Offer> dataBonuses_;
  float unitsPosition_ = 1;  // of the scrollers, when the lists were last trimmed
  float bonusesPosition_ = 1;
};

}  // namespace Morvik
