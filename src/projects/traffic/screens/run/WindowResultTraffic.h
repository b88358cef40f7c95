#pragma once

#include <utility>

#include "economy/prices/ReferencePriceAds.h"
#include "projects/traffic/screens/pieces/LevelDisabler.h"
#include "projects/traffic/screens/pieces/PassingWindow.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class CounterAnimator;
class DataLevels;
class DataUnitTraffic;
class LevelTraffic;
class ReferenceRewardUniversal;
class SliderAnimator;
}  // namespace Morvik

namespace Morvik::UI::TRAFFIC {

// How far a run has brought the player towards a car.
class NewCarBlock : public engine::Object {
 public:
  Ref<CounterAnimator> counter;
  Ref<SliderAnimator> bar;
  std::vector<Ref<engine::Image>> effects;  // take the colour of its rarity
  Ref<engine::Image> icon;                  // its locked picture
  Ref<engine::Image> iconFill;              // its plain one
  Ref<UTView> view;

  static void Describe(engine::Type& type);
};

// After a won run: what it pays, doubled for an advert, and how near the next cars are. Leaving it chooses
// the page that comes next.
class WindowResultTraffic : public PassingWindow {
 public:
  Ref<engine::TextGraphic> levelText;
  Ref<engine::Button> okButton;
  Ref<engine::Button> x2Button;
  Ref<engine::TextGraphic> rewardText;
  Ref<engine::TextGraphic> bonusText;
  Ref<ReferencePriceAds> priceX2Ads = New<ReferencePriceAds>();
  bool useGarageButton = false;
  Ref<engine::Button> buttonToGarage;
  ReferenceGetter dataUnits{ReferenceType::Units, ""};
  std::vector<Ref<LevelDisabler>> disablers;
  Ref<engine::Rectangle> newCarsPlacer;
  Ref<NewCarBlock> newCarBlock = New<NewCarBlock>();
  Ref<NewCarBlock> newRareCarBlock = New<NewCarBlock>();
  Ref<UTView> view;
  Ref<UTView> viewX2Btn;
  Ref<UTView> viewSkipBtn;
  std::vector<Ref<UTView>> subViews;
  std::string legendaryStringKey = "label_legendary_";
  ReferenceGetter keys{ReferenceType::Longs, "longs.keys"};

  void Reaction(Message message, const Params& parameters) override;
  // Goes on, like the OK button.
  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  // Of a car that has just been unlocked.
  void StopPulse();
  void ShowCar(NewCarBlock* block, DataUnitTraffic* car);
  void UpdateCar(NewCarBlock* block, DataUnitTraffic* car, bool rewarded);
  void IncrementCar(NewCarBlock* block, DataUnitTraffic* car, bool rewarded);
  bool OnCarViewComplete(NewCarBlock* block, DataUnitTraffic* car, UTView* source, UIAnimationEvent event);
  void OnViewComplete(UTView* source, UIAnimationEvent event);
  void SetButtonsState(bool state, bool forADS);
  void DisablersCheck();
  void ShowBonus();
  Routine CountReward(int32_t amount);
  void OnOkClick();
  void OnX2Click();
  void AfterPay(bool result);
  void OnUnlockTween();
  void CompleteLevel(bool x2, Page asked);
  // The page after the level, and the car that it shows. Before the garage comes only a new car, which the
  // window has announced; before the menu also boxes, an upgrade or a colour.
  std::pair<Page, DataUnitTraffic*> NextPage(Page asked);
  // The one whose parts are in the boxes that the player's keys open now; none if they don't suffice.
  DataUnitTraffic* CarForKeys();
  DataLevels* Levels();
  int64_t Played();
  ReferenceRewardUniversal* Reward();

  Ref<engine::Dictionary> data_;
  Ref<LevelTraffic> level_;
  Ref<DataUnitTraffic> newCar_;
  Ref<DataUnitTraffic> newRareCar_;
  Link<DataLevels> dataLevels_;
  Page pageState_ = Page::Base;
  Routine counting_;
};

}  // namespace Morvik::UI::TRAFFIC
