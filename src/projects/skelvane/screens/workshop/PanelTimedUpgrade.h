#pragma once

#include <string>

#include "economy/prices/ReferencePriceAds.h"
#include "ui/windows/PanelBase.h"

namespace engine {
class Button;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUpgradable;
class ItemPrice;
class MessageBoxParams;
class ReferencePriceResource;
class SoundGetter;
class UTView;

// Base of the panels of a workshop slot and of a blueprint: it starts the record's upgrade, shows its timer,
// and shortens it for an advert or for gems.
class PanelTimedUpgrade : public PanelBase {
 public:
  Ref<engine::TextGraphic> textLevel;
  Ref<engine::Button> buttonUpgrade;
  Ref<engine::Rectangle> stateHeaderPlace;  // shown during an upgrade
  Ref<engine::TextGraphic> textProcessingLeft;
  Ref<engine::Button> buttonForceADS;
  Ref<engine::TextGraphic> forceADSPriceText;  // with the first text when one advert finishes the upgrade
  std::string adsCompleteKey = "label_complete_now", adsAddResourceKey = "label_speed_up";
  Ref<ReferencePriceAds> adsPrice = New<ReferencePriceAds>();
  Ref<engine::Button> buttonForcePrice;
  Ref<ItemPrice> forcePriceItem;
  Ref<SoundGetter> soundComplete, soundADS;
  // Shown when an upgrade has ended before the player's eyes. Its text gets the new level.
  Ref<UTView> viewDone;
  Ref<engine::TextGraphic> doneText;
  std::string firstDoneKey, doneKey;  // for the first level, and for all others
  // For the box that tells of missing gems.
  std::string noResourceCaptionKey = "caption_warning", noResourceMessageKey = "label_not_resource";

  // Shows this record and follows it. Null hides the panel.
  void UpdateData(DataUpgradable* newData);
  using PanelBase::UpdateData;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;

  // Shows everything but the timer.
  virtual void UpdatePanelState() = 0;
  // Pays and starts the upgrade. None is running, and there is a next grade.
  virtual void StartUpgrade() = 0;
  // Whether the player may shorten the running upgrade.
  virtual bool CanShorten() = 0;
  // Lets a panel change the box that tells of missing gems.
  virtual MessageBoxParams* WarningBox(ReferencePriceResource* price) = 0;

  bool IsUpgrading() const;
  // Opens the panel again, with the same record.
  void OnRejectHardBuy();

  Link<DataUpgradable> record_;

 private:
  void ReUpdateData();
  void UpdateTimer();
  void ShowWhetherDone();
  Routine Tick();
  void OnUpgradeClick();
  void OnForceADS();
  void AfterPay(DataUpgradable* record, bool watched);
  void OnForcePrice();
  void ShowWarning(ReferencePriceResource* price);

  int32_t gradeBefore_ = 0;
  Routine timer_;
};

}  // namespace Morvik
