#pragma once

#include <string>
#include <vector>

#include "economy/prices/ReferencePriceAds.h"
#include "projects/skelvane/screens/growth/WindowUnitGrowthBase.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ComponentColorizer;

// Follows the upgrade of a character, and offers to shorten it with gems or adverts. When the timer runs out
// while it is open, it raises his level.
class WindowUnitUpgradingSkelvane : public WindowUnitGrowthBase {
 public:
  std::vector<Ref<ComponentColorizer>> colorizedImages;  // take the colour of his side
  Ref<engine::TextGraphic> charactersHeader;
  // All have his name as {0}. The first is for his first grade, the others for an upgrade that still runs,
  // and for one that has ended.
  std::string openedHeaderKey = "label_unit_opening", upgradedHeaderKey = "label_unit_learning",
              finishedHeaderKey = "label_unit_learned";
  Ref<engine::TextGraphic> textLevel, timeLeftText;
  Ref<engine::Rectangle> abilityPlace;  // shown if his level brings an ability
  Ref<engine::Image> abilityIcon;
  Ref<engine::TextGraphic> abilityName, abilityDescription;
  Ref<engine::Button> okButton, buyNow, adsShow;
  Ref<engine::TextGraphic> buyNowAmount, adsSpeedUpAmount, adsSpeedUpLabel;
  std::string labelBuyNowKey;      // on the advert button, when one advert finishes the upgrade
  std::string labelAdsSpeedUpKey;  // otherwise
  Ref<ReferencePriceAds> adsPrice = New<ReferencePriceAds>();
  // For the box that tells of missing gems.
  std::string noResourceCaptionKey = "caption_warning", noResourceMessageKey = "label_not_resource";
  Page pageOnWarningReturn = Page::UnitInfo;
  Ref<UTView> viewOkBtn, viewBuyNowBtn, viewADSBtn, viewAbility, viewLevel;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  std::vector<Ref<UTView>> PartViews() const {
    return {viewAbility, viewOkBtn, viewADSBtn, viewBuyNowBtn, viewLevel};
  }
  bool IsUpgrading() const;
  void UpdateData();
  // The one that a running upgrade leads to, else the one that he has reached.
  ReferenceUnitGradeSkelvane* ShownGrade();
  void UpdateAbility(int64_t level);
  void UpdateTimer();
  void FollowTimer();
  Routine UpdateLevelUpText();
  bool FinishIfDue();
  void OnOkClick();
  void OnBuyNowClick();
  void FinishForPrice(double price);
  void OnADSShowClick();
  void AfterPay(DataUnitSkelvane* upgraded, bool watched);
  void OnViewAnimationComplete(UTView* ended, UIAnimationEvent event);

  Routine updateLevelUpTextRoutine_;
};

}  // namespace Morvik
