#pragma once

#include <string>

#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/windows/PanelBase.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataLootBoxUniversal;
class MessageBoxParams;
class ReferencePriceAds;
class SoundGetter;

// What the info window and the info panel of a loot box share: its timer, and the buttons that unlock it,
// speed it up, finish it and open it. All changes are the record's own operations.
template <class Base>
class LootBoxControls : public Base {
 public:
  Ref<engine::TextGraphic> title, timer;
  Ref<engine::Rectangle> timerPlace;
  Ref<engine::Image> lootBoxIcon;
  Ref<engine::Button> buttonUnlock, buttonOpen, buttonAds, buttonComplete, buttonBuy;
  Ref<SoundGetter> soundComplete, soundADS;
  Ref<engine::TextGraphic> adsSpeedUpAmount, adsLabel;
  Ref<engine::TextGraphic> completeAmount;            // what it costs to finish now
  std::string adsCompleteKey = "label_complete_now";  // the caption when one advert finishes the box
  std::string adsAddResourceKey = "label_speed_up";
  std::string noResourceCaptionKey = "caption_warning";
  std::string noResourceMessageKey = "label_not_resource";
  Ref<ReferencePriceAds> adsPrice;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

  // Follows this box from now on.
  void ShowBox(DataLootBoxUniversal* box);
  virtual void UpdateLootInfo();
  virtual void UpdateButtons() = 0;
  void HideButtons();
  void ActivateTimer(bool on);
  virtual void OnOpenClick();
  // After the buttons have been redrawn.
  virtual void OnTimeOut() {}
  virtual void OnMissingMoney(MessageBoxParams* warning) = 0;

  Link<DataLootBoxUniversal> dataLootBox;
  Routine timerRoutine;

 private:
  Routine CountDown();
  void OnUnlockClick();
  void OnAdsClick();
  void AfterPay(DataLootBoxUniversal* box, bool watched);
  void OnCompleteClick();
};

extern template class LootBoxControls<WindowSkelvane>;
extern template class LootBoxControls<PanelBase>;

}  // namespace Morvik
