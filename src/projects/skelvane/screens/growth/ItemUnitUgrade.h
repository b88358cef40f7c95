#pragma once

#include <string>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "engine/objects/Event.h"
#include "ui/pages/UIBase.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class ComponentColorizer;
class DataUnitSkelvane;
class DataUnitsSkelvane;
class ReferenceUnitGradeSkelvane;

// The block of the character screen that shows what the next grade costs, and starts the upgrade. It has no
// timer: the screen refreshes it.
class ItemUnitUgrade : public UIBase, public Subscriber {
 public:
  Ref<engine::Rectangle> upgradePlace, maxLevelPlace;  // shown below the last grade, and at it
  Ref<engine::Image> maxLevelIcon;
  Ref<engine::Button> upgradeButton, toCardsShopButton;
  Ref<engine::Button> tipButton;  // takes the upgrade button's presses while that can't
  Ref<ComponentColorizer> frontBtnColorizer, backBtnColorizer;
  Ref<engine::TextGraphic> buttonLabel;
  std::string upgradeLabelKey = "caption_upgrade", openLabelKey = "caption_open";
  std::string cardsLabelKey = "caption_cards_lacking";  // while the player has too few cards
  Ref<engine::Sprite> readySprite, lackingSprite;  // of the upgrade button, which then looks different too
  Ref<engine::Rectangle> pricePlace, cardsPlace;
  Ref<engine::TextGraphic> cardsText;
  Ref<engine::Rectangle> maxCardMarkPlace, maxCardsLabelPlace;  // shown when the player has enough cards
  Ref<engine::Image> cardsBG, priceBG;                          // in one of these two colours
  Ref<ColorGetter> resourceOkColor, resourceLowcolor;
  Ref<engine::TextGraphic> nextLevelTimeLeft;
  std::string timeKey = "label_time", upgradingKey = "label_upgrading";
  Ref<engine::Rectangle> buttonPricePlace;  // before an upgrade
  Ref<engine::Image> valutaIcon;
  Ref<engine::TextGraphic> amountPriceText;
  Ref<engine::Rectangle> buttonTimeLeftPlace;  // during it
  Ref<engine::TextGraphic> timeLeftAmountText;
  Ref<UTView> viewCards, viewUpgradeBtn;

  void Reaction(Message, const Params&) override {}
  std::string Description() override;
  DataUnitsSkelvane* Units();
  // Called after each attempt to upgrade.
  void SetUpdateAction(const engine::Event<>& action) { updateUnitInfo_ = action; }
  // Null stands for the current character.
  void UpdateData(DataUnitSkelvane* unit);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void UpdateShowedUnit();
  void UpdateResourceData();
  void UpdateTimeAndPrice(ReferenceUnitGradeSkelvane* next);
  void UpdateCards(ReferenceUnitGradeSkelvane* next);
  void UpdateButton(bool hasNextGrade);
  void OnUpgrade();
  void OnUpgradeTip();
  void OnCardsShopClick();
  void OnViewEventEnd(UTView* ended, UIAnimationEvent event);

  Link<DataUnitSkelvane> showedUnit_;
  Link<DataUnitsSkelvane> units_;
  engine::Event<> updateUnitInfo_;
};

}  // namespace Morvik
