#pragma once

#include "economy/prices/ReferencePriceAds.h"
#include "media/sound/SoundGetter.h"
#include "projects/traffic/screens/garage/WindowCarTraffic.h"

namespace Morvik {
class AdvertWait;
class ItemResourceTraffic;
class SliderAnimator;
}  // namespace Morvik

namespace Morvik::TRAFFIC::UI {
class UnitPartsTraffic;
}  // namespace Morvik::TRAFFIC::UI

namespace Morvik::UI::TRAFFIC {

class ItemLootboxTraffic;

// Boxes with money and with parts of a legendary car. Each costs a key. Who has all the parts has the car.
class WindowLootboxesTraffic : public WindowCarTraffic {
 public:
  Ref<engine::Image> garageBG;
  Ref<engine::Sprite> commonGarage;
  Ref<engine::Sprite> advancedGarage;  // for the rarest cars
  Ref<engine::Rectangle> carPartsPlace;
  Ref<engine::TextGraphic> textProgress;
  Ref<engine::TextGraphic> textProgressCaption;
  Ref<SliderAnimator> sliderProgress;
  Ref<engine::Button> buttonBack;  // while keys are missing
  Ref<engine::Button> buttonFreeKeys;
  Ref<engine::Button> buttonExit;  // when all boxes are open
  Ref<ReferencePriceAds> priceKeysADS = New<ReferencePriceAds>();
  Ref<AdvertWait> waitForKeys;  // on their button
  Ref<engine::Rectangle> keysPlace;
  std::string onKeySprite;
  std::string offKeySprite;
  std::vector<Ref<engine::Rectangle>> rowsLootboxes;
  ReferenceGetter keyLongs;
  ReferenceGetter lootboxData;
  Ref<SoundGetter> soundGetMoney;
  Ref<SoundGetter> soundGetDetail;
  Ref<engine::Rectangle> warningPlace;
  Ref<UTView> viewWarning;
  Ref<UTView> viewADSButton;

  void Reaction(Message message, const Params& parameters) override;
  void Show(bool show, const Params& parameters = {}) override;
  // Who has all parts gets the car first.
  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;
  void OnViewComplete(UTView* source, UIAnimationEvent event) override;

 private:
  float PartsOwned();
  float PartsShare();
  // As the board of the car counts them.
  float PartsOnBoard();
  // More than this car needs, and another car to use it for.
  bool HasSparePart();
  int64_t KeysHeld();
  bool HasBoxesLeft() const { return openedBoxesCount_ < std::ssize(itemsBoxes_); }

  void UpdateImages();
  void UpdateLootboxes();
  void UpdateKeys();
  void UpdateButtons();

  void OnOpenBox(IPrice* reward, const engine::Vector3& position);
  void OnPartLanded();
  void OnTap();  // ends the flight of a part
  void PlayPrize();
  Routine ShowButtons();
  void ShowWarning();
  Routine WarnShortly();

  void OnBuyClick();
  void OnAfterPay(bool result);
  void OnBackClick() {
    if (OnScreen()) Close();
  }
  void ChooseRandomButton();
  void OpenRandom();

  Ref<Morvik::TRAFFIC::UI::UnitPartsTraffic> carParts_;
  std::vector<Ref<ItemResourceTraffic>> itemsKeysRes_;
  std::vector<Ref<ItemLootboxTraffic>> itemsBoxes_;
  int32_t openedBoxesCount_ = 0;
  bool partAnimating_ = false;  // one is flying to the board
  bool isMoney_ = true;         // the last box held some
  Routine warning_;
  Routine buttons_;
};

}  // namespace Morvik::UI::TRAFFIC
