#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "ui/controls/ObjectState.h"
#include "ui/lists/ListItem.h"
#include "ui/pages/Page.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorStateSwitcherBase;
class DataAction;
class SoundGetter;

// A special offer in a list: locked with a countdown, available for a currency, or available for an advert.
class ItemActionInfo : public ListItem {
 public:
  Page pageOnCongratReturn = Page::Store;  // where the page of the bought reward leads back to
  std::vector<Ref<ColorStateSwitcherBase>> colorSwitchers;
  ObjectState statePriced = ObjectState::Priced;
  ObjectState stateADS = ObjectState::ADSFree;
  ObjectState stateLock = ObjectState::Locked;
  Ref<engine::Rectangle> rectPriced, rectADSAvailable, rectTimeLocked;  // one is shown
  Ref<engine::Image> itemIcon;
  Ref<engine::TextGraphic> textName, textAmount, textPrice, textADSAmount, textTimeLeft;
  int32_t amountDigitsCount = 5;
  ReferenceGetter resourceADS;  // a price in this resource is an advert
  std::string stringNoMoneyKey = "caption_no_money";
  Ref<engine::Button> buttonBuy, buttonADS;
  Ref<SoundGetter> soundOnBuy, soundOnFail;
  Ref<UTView> view;

  // Takes the DataAction.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemShopAction; }
  void UpdateState();
  void OnBuyClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void OnFinalAction(DataAction* bought);
  void OnViewComplete(UTView* completed, UIAnimationEvent event);
  Routine CountDown();

  Link<DataAction> action_;
  Routine timerPlay_;
};

}  // namespace Morvik
