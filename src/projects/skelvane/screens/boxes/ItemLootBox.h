#pragma once

#include <string>

#include "screens/wallet/ItemSkelvane.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class DataLootBoxUniversal;
class SoundGetter;

// One kind of the player's loot boxes, in the hub's list. The box itself opens its info window; the status
// button opens it, shows its timer, starts to unlock it, or leads to the shop.
class ItemLootBox : public ItemSkelvane {
 public:
  Ref<engine::Image> icon, iconBG, iconBGFront;
  Ref<engine::TextGraphic> title, count;
  Ref<engine::Rectangle> counterPlace;
  Ref<engine::Button> buttonBox;
  Ref<SoundGetter> soundOpen;

  // The status button
  Ref<engine::Button> buttonStatus;
  Ref<engine::Rectangle> buttonPlace, timerPlace;
  Ref<engine::Image> buttonBG;
  Ref<engine::TextGraphic> buttonText;    // a word, or the countdown
  Ref<engine::TextGraphic> textTimeLeft;  // the caption beside the countdown; before, how long it will take
  std::string openKey, unlockKey, buyKey;
  Ref<ColorGetter> buttonNewColor, buttonProcessingColor, buttonOpenColor, buttonBuyColor;
  Ref<UTView> buttonStateAnimator;
  std::string buyLootboxResId;  // chooses the shop's tab

  // The mark of a box that has just arrived
  Ref<engine::Rectangle> newBoxesWarningPlace;
  float warningShowTime = 10;  // seconds
  Ref<UTView> viewNewBoxes;

  // Takes the DataLootBoxUniversal and its index in the list.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLootBox; }
  void UpdateData();
  void OnOpenClick();
  void OnStatusClick();
  // Adds locked boxes, for trying things out.
  void TestReward(int32_t boxes);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void Follow(DataLootBoxUniversal* box);
  void ShowFace();
  void AnnounceUnlocked();
  void UpdateButtonState();
  void ChangeButtonState(UIAnimationEvent event);
  Routine CountDown();
  void ShowNewMark();
  void DismissNewMark();
  Routine UnselectWarning();
  void OnViewWarning();
  void OnViewEnds(UTView* completed, UIAnimationEvent event);

  Link<DataLootBoxUniversal> dataLootBox_;
  Routine timerRoutine_, warningPlay_;
};

}  // namespace Morvik
