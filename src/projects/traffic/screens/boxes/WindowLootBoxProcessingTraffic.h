#pragma once

#include <vector>

#include "economy/boxes/PriceBase.h"
#include "economy/prices/ReferencePriceAds.h"
#include "engine/maths/Color.h"
#include "media/sound/SoundGetter.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class ScrollView;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataLootBoxUniversal;
class DataUnitTraffic;
class DragSnapper;
class ItemResourceTraffic;
class ReferenceRewardRandom;
}  // namespace Morvik

namespace Morvik::UI::TRAFFIC {
class ItemCharacterViewTraffic;
class ItemRewardInfoTraffic;
}  // namespace Morvik::UI::TRAFFIC

namespace Morvik::UI::SKELVANE {

// Opens a box of the taxi game: a strip of prizes runs below an arrow and stops at the one that is won. It is
// the player's before the strip begins to run.
class WindowLootBoxProcessingTraffic : public Window {
 public:
  bool timeScaleAnimations = false;  // the strip is the faster the more boxes were opened
  // One after another.
  Ref<engine::Rectangle> panelOpen;
  Ref<engine::Rectangle> panelProcessing;
  Ref<engine::Rectangle> panelGotten;
  Ref<UTView> viewOpen;
  Ref<UTView> viewProcessing;
  Ref<UTView> viewGotReady;

  Ref<engine::Image> lootboxImage;
  Ref<engine::Button> buttonOpen;
  Ref<engine::Rectangle> itemsResourcePlace;  // of the keys that it costs

  Ref<engine::Rectangle> itemsRewardsPlace;
  Ref<engine::ScrollView> scrollRewards;
  Ref<DragSnapper> dragSnaper;
  Ref<engine::Rectangle> arrowTransform;
  Ref<UTView> viewArrow;

  Ref<engine::Image> imageRewardIcon;
  Ref<engine::Image> imageRewardBG;
  Ref<engine::Image> imagePreRewardBG;
  Ref<engine::TextGraphic> textRewardName;
  Ref<engine::TextGraphic> textRewardType;
  Ref<engine::TextGraphic> textRewardOrder;
  Ref<engine::Image> rewardOrderPlace;
  Ref<engine::Rectangle> charactersPlace;  // of a car's stats
  Ref<engine::TextGraphic> moneyAmountText;
  Ref<engine::TextGraphic> textButtonOk;
  Ref<engine::Button> buttonOk;
  Ref<engine::Button> buttonADS;
  Ref<engine::Button> buttonSelect;
  Ref<ReferencePriceAds> anotherReward = New<ReferencePriceAds>();

  Ref<SoundGetter> soundLootBoxOpen;
  Ref<SoundGetter> commonRareSounds;
  Ref<SoundGetter> legendRareSounds;
  Ref<SoundGetter> newCarGotSounds;
  Ref<SoundGetter> defaultGotSound;

  void Show(bool show, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void ActuateAll();
  void UpdateOpenPanel();
  void UpdateKeys();
  void ShowPanelProcessing();
  void RewardChooseRandomiser();
  Routine Spin();
  bool Draw();
  void UpdateRewards(const std::vector<Ref<IReference>>& rewards);
  void ShowPanelGotten();
  void ShowButtons();
  void UpdatePanelGotten();
  void UpdateCharacters(DataUnitTraffic* car);
  void PlayGotSound();
  engine::Color SchemeColor(const std::string& key, const engine::Color& otherwise);
  DataUnitTraffic* WonCar();

  void OnOpenClick();
  void OnOkClick();
  void OnADSClick();
  void OnADSComplete(bool success);
  void OnSelectClick();
  void OnViewAnimationComplete(UTView* source, UIAnimationEvent event);

  Ref<DataLootBoxUniversal> dataLootBox_;
  PriceBase priceBase_ = PriceBase::None;
  bool additionalADS_ = false;
  int32_t rouletesCount_ = 0;  // more spins to be had for adverts
  bool isNew_ = false;         // the won car wasn't the player's before
  int32_t winner_ = 0;         // its place on the strip
  Ref<ReferenceRewardRandom> gottenReward_;
  Ref<IPrice> granted_;  // the same with its amount
  std::vector<Ref<TRAFFIC::ItemCharacterViewTraffic>> itemsCharacter_;
  std::vector<Ref<TRAFFIC::ItemRewardInfoTraffic>> itemsRewards_;
  std::vector<Ref<ItemResourceTraffic>> itemsResources_;
  Routine spin_;
};

}  // namespace Morvik::UI::SKELVANE
