#pragma once

#include "economy/prices/ReferencePriceAds.h"
#include "projects/traffic/data/cars/PageUnlock.h"
#include "ui/views/UTView.h"
#include "ui/windows/WindowCollection.h"

namespace engine {
class Grid;
class ScrollPages;
class ScrollView;
class TextGraphic;
class Toggle;
class ToggleGroup;
}  // namespace engine

namespace Morvik {
class DataUnitTraffic;
class DataUnitsTraffic;
class ItemGridTraffic;
}  // namespace Morvik

namespace Morvik::UI::TRAFFIC {

class ItemColorTraffic;
class ItemUnitTraffic;
class ItemUnitUpgradeTraffic;

// All cars of the game, on pages. The one that is looked at stands behind the window and is the current car;
// when the garage closes, the last of them that the player owns is.
class WindowGarageTraffic : public WindowCollection {
 public:
  std::vector<Ref<ItemUnitUpgradeTraffic>> itemsCharacter;  // one for each stat
  // One of these is seen: for a car to be had for an advert, an owned and a locked one.
  Ref<engine::Rectangle> buttonsPlace;
  Ref<engine::Rectangle> colorsPlace;
  Ref<engine::Rectangle> lockedPlace;
  Ref<engine::Button> buttonADSGetMoney;
  Ref<engine::Button> buttonBuy;  // for an advert
  Ref<engine::Button> buttonNext;
  Ref<ReferencePriceAds> buyCarPriceADS = New<ReferencePriceAds>();
  Ref<engine::Button> buttonBuyRandom;  // one of the page, for money
  Ref<engine::TextGraphic> priceText;   // of that
  Ref<engine::Image> priceIcon;
  Ref<engine::ScrollPages> scrollSnap;
  Ref<engine::ScrollView> unitsScroll;
  Ref<engine::TextGraphic> title;  // its rarity
  Ref<engine::TextGraphic> titleCarName;
  std::string legendaryStringKey = "label_legendary_";
  std::string toggleItemPath = "UI/Items/ItemToggle";
  Ref<engine::Rectangle> pageTogglesPlacer;
  Ref<engine::ToggleGroup> pagesToggleGroup;
  int32_t buySound = -1;
  ReferenceGetter dataMoney;
  Ref<engine::Grid> grid;  // of the pages, which are square
  bool automaticCellSize = true;
  int64_t cellSize = 880;
  int64_t elementsAtPage = 6;
  Ref<engine::Rectangle> colorsLeftParent;
  Ref<engine::Rectangle> colorsRightParent;
  Ref<engine::Rectangle> colorsNewCaption;
  Ref<engine::SceneObject> colorsObject;
  Ref<engine::Button> splashCloseButton;
  Ref<UTView> view;
  std::vector<Ref<UTView>> subViews;

  void Reaction(Message message, const Params& parameters) override;
  engine::Transform* GetItemsParent(int32_t index) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  // Cars that are obtained in the same way, and the mark that is on while they are seen.
  struct GridPage {
    PageUnlock kind;
    Ref<ItemGridTraffic> grid;
    Ref<engine::Toggle> toggle;
    std::vector<Ref<DataUnitTraffic>> cars;

    void Name() const;  // says how its cars are obtained
  };

  DataUnitsTraffic* DataUnits();
  GridPage& PageOf(PageUnlock kind, int64_t number);
  void AddPage(PageUnlock kind);
  const GridPage* CurrentPage() const;
  ItemUnitTraffic* Card(DataUnitTraffic* car) const;
  Routine SetSizes();

  void OnChangeUnit();
  void OnPageTurned(bool isOn);
  void UpdateTitle();
  void UpdateCharacters();
  void UpdateButtonsState();
  void UpdateColors();
  void UpdatePage();
  void UpdateRandomPurchase();
  void UpdatePreview();

  void Select(DataUnitTraffic* car);
  // The next owned one of the page, or its first car.
  DataUnitTraffic* NextCar() const;
  void SelectNext();
  void OnBuyCase();
  void OnBuyClick();
  Routine RandomBuyAnimation();
  Routine Move(float time, int32_t count);
  void Buy(DataUnitTraffic* car);
  void SetBuying(bool state);
  void OnSplashClose();
  void OnViewComplete(UTView* source, UIAnimationEvent event);

  std::vector<GridPage> gridPages_;
  std::vector<Ref<ItemColorTraffic>> itemsColors_;
  Ref<ItemColorTraffic> textColorItem_;
  Ref<DataUnitTraffic> selectedUnit_;
  Ref<DataUnitTraffic> lastBoughtUnit_;  // the last owned one that was selected
  Ref<DataUnitTraffic> previewedUnit_;
  std::vector<Ref<DataUnitTraffic>> availableToBuy_;  // on this page, by a random purchase
  Ref<IPrice> refPrice_;                              // of that
  Link<DataUnitsTraffic> dataUnits_;
  Routine draw_;
  bool isBuying_ = false;
};

}  // namespace Morvik::UI::TRAFFIC
