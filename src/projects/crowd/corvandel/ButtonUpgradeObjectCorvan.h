#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "economy/prices/ReferencePriceAds.h"

namespace engine {
class Button;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class AdvertWait;
class DataObjectGrade;
class ItemPrice;
class SoundGetter;
}  // namespace Morvik

namespace Morvik::UI {

// Upgrades something on the map: for its price, or for an advert where the player can't pay that.
class ButtonUpgradeObjectCorvan : public BehaviourBase, public Subscriber {
 public:
  ReferenceGetter dataEntity;
  Ref<engine::Rectangle> upgradeButtonsPlace;  // until the last grade
  Ref<engine::Rectangle> maxGradePlace;        // from then on
  Ref<engine::TextGraphic> levelText;
  Ref<engine::Button> buttonUpgrade;
  Ref<engine::TextGraphic> captionText;
  Ref<ItemPrice> price;
  Ref<engine::Rectangle> pricePlace;
  Ref<engine::Rectangle> adsPlace;
  Ref<AdvertWait> adsWait;
  bool adsOnDisable = false;  // offers the advert
  Ref<ReferencePriceAds> adsPrice = New<ReferencePriceAds>();
  Ref<SoundGetter> completeUpgradeSound;
  std::string adsNoAvailableKey = "warning_text_no_video";
  float messageTime = 1;  // seconds

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override { UpdateState(); }

 private:
  DataObjectGrade* Entity();
  void UpdateState();
  void OnUpgrade();
  void AfterPay(bool result);
  void CompleteUpgrade();
};

}  // namespace Morvik::UI
