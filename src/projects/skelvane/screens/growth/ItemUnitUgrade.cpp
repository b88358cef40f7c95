/*
 * Shows what the next grade of a character costs in cards, money and time, and starts the upgrade
 * when the button is pressed. UpdateData chooses the character and redraws the block from its
 * present state. The press handlers work on that same showedUnit_, so what is paid for is what is
 * on display. They lead to other pages by sending RequestPage to the UI. After a payment has been
 * tried, the block doesn't redraw itself but runs the callback from SetUpdateAction.
 */
#include "projects/skelvane/screens/growth/ItemUnitUgrade.h"

#include <algorithm>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "economy/prices/ReferencePriceTime.h"
#include "engine/objects/Event.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitGradeSkelvane.h"
#include "projects/skelvane/screens/frame/ComponentColorizer.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/pages/UIBase.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

namespace {

// A wait of less than a second counts as none: 0.5 is instant, 1 is not.
bool IsInstantGrade(ReferenceUnitGradeSkelvane* grade) { return grade->priceTime->Seconds() < 1; }

}  // namespace

void ItemUnitUgrade::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetPress(toCardsShopButton, this, &ItemUnitUgrade::OnCardsShopClick);
  UTExtensions::SafeSetPress(upgradeButton, this, &ItemUnitUgrade::OnUpgrade);
  UTExtensions::SafeSetComplete(tipButton, this, &ItemUnitUgrade::OnUpgradeTip);
  UTExtensions::SafeSetComplete(viewUpgradeBtn, this, &ItemUnitUgrade::OnViewEventEnd);
  // A change of the collection only fills in a character where none is set; it redraws nothing.
  if (Units()) Units()->OnChangedCollection.Add(this, &ItemUnitUgrade::UpdateShowedUnit);
}

std::string ItemUnitUgrade::Description() { return "[ItemUnitUpgrade] " + object->name; }

DataUnitsSkelvane* ItemUnitUgrade::Units() {
  // Looked up at the first use and then kept. While the lookup finds nothing, each call tries
  // again.
  if (!units_) units_ = GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  return units_;
}

// It keeps a character that it shows, or the button would pay for another one than the player sees.
void ItemUnitUgrade::UpdateShowedUnit() {
  if (!showedUnit_ && Units()) showedUnit_ = Units()->GetCurrent(Units()->Team());
}

void ItemUnitUgrade::UpdateData(DataUnitSkelvane* unit) {
  showedUnit_ = unit;
  // A null unit has just emptied the field, so this picks the current character of the player's
  // team. A given unit is left as it is.
  UpdateShowedUnit();
  UpdateResourceData();
}

void ItemUnitUgrade::UpdateResourceData() {
  // Without a character the widgets keep what they showed last.
  if (!showedUnit_) return;
  ReferenceUnitGradeSkelvane* next = showedUnit_->NextGrade();
  // Without a next grade there is no price to read and the old texts stay, but the button must
  // still be updated, as it has to be locked.
  if (next) {
    UpdateTimeAndPrice(next);
    UpdateCards(next);
  }
  UpdateButton(next != nullptr);

  // The places follow MaxLevel, while the lock on the button follows NextGrade, so the two are
  // asked separately.
  const bool isAtTop = showedUnit_->MaxLevel();
  for (engine::Rectangle* place : {cardsPlace, pricePlace, upgradePlace})
    ExtensionMethods::SafeSetGOstate(place, !isAtTop);
  ExtensionMethods::SafeSetGOstate(maxLevelPlace, isAtTop);
  if (isAtTop)
    ExtensionMethods::SafeSetSprite(maxLevelIcon, showedUnit_->Reference()->GetIcon({"max_level"}));
}

void ItemUnitUgrade::UpdateTimeAndPrice(ReferenceUnitGradeSkelvane* next) {
  // The price and the time left share the button: just one of the two places is shown.
  const bool isRunning = showedUnit_->LevelUpProcess;
  ExtensionMethods::SafeSetGOstate(buttonPricePlace, !isRunning);
  ExtensionMethods::SafeSetGOstate(buttonTimeLeftPlace, isRunning);
  if (isRunning) {
    ExtensionMethods::SafeSetText(nextLevelTimeLeft, ExtensionMethods::Translate(upgradingKey));
    // An upgrade that is due but not ended yet can have a negative rest: -2 is shown as 0.
    ExtensionMethods::SafeSetText(
        timeLeftAmountText, ExtensionMethods::GetDigitTimeString(std::max(next->priceTime->Left(), 0.0),
                                                                 {.periodsCount = 3, .showZeros = true}));
    return;
  }
  // An instant grade gets an empty text instead of a time: 0.5 seconds gives nothing, 90 seconds
  // gives the label, a colon and the time.
  const bool takesTime = !showedUnit_->MaxLevel() && !IsInstantGrade(next);
  ExtensionMethods::SafeSetText(nextLevelTimeLeft,
                                takesTime ? ExtensionMethods::Translate(timeKey) + ": " +
                                                ExtensionMethods::ToTime(next->priceTime->Seconds())
                                          : "");
  ExtensionMethods::SafeSetText(amountPriceText, next->price->GetAmountString(Payer()));
  ExtensionMethods::SafeSetSprite(valutaIcon, next->price->GetIcon());
}

void ItemUnitUgrade::UpdateCards(ReferenceUnitGradeSkelvane* next) {
  // One check drives the mark, the label and the colour, so they can't contradict each other. It
  // is also made while an upgrade runs, when the price texts are left alone.
  const bool hasCards = next->priceCards->Check(Payer(), 1);
  ExtensionMethods::SafeSetGOstate(maxCardMarkPlace, hasCards);
  ExtensionMethods::SafeSetGOstate(maxCardsLabelPlace, hasCards);
  ExtensionMethods::SafeSetText(cardsText, next->priceCards->GetAmountString(Payer()));
  ExtensionMethods::SafeSetColor(cardsBG, hasCards ? resourceOkColor : resourceLowcolor);
  // The background of the price is coloured here as well, from its own check: a player may have
  // the cards but not the money.
  ExtensionMethods::SafeSetColor(priceBG,
                                 next->price->Check(Payer(), 1) ? resourceOkColor : resourceLowcolor);
}

void ItemUnitUgrade::UpdateButton(bool hasNextGrade) {
  ExtensionMethods::SafeSetGOstate(upgradeButton, !showedUnit_->MaxLevel());
  // Only a missing next grade locks the button. With too few cards or too little money it can
  // still be pressed, and the payment in OnUpgrade decides.
  UTExtensions::SafeSetInteractable(upgradeButton, hasNextGrade);
  // The tip button is the exact opposite of the lock, so it takes the presses whenever the upgrade
  // button can't.
  ExtensionMethods::SafeSetGOstate(tipButton, !hasNextGrade);
  for (ComponentColorizer* colorizer : {frontBtnColorizer, backBtnColorizer}) {
    // The colorizers get the player's team only when there is no next grade; otherwise they get -1
    // in place of a team.
    if (colorizer) colorizer->SetColorByTeam(hasNextGrade ? -1 : Units()->Team());
  }
  // A running upgrade never counts as lacking cards. The order of the tests matters, as NextGrade
  // may be read only once hasNextGrade is known to be true.
  const bool lacksCards = hasNextGrade && !showedUnit_->LevelUpProcess &&
                          !showedUnit_->NextGrade()->priceCards->Check(Payer(), 1);
  if (upgradeButton)
    ExtensionMethods::SafeSetSprite(upgradeButton->object->Get<engine::Image>(),
                                    lacksCards ? lackingSprite : readySprite);
  // Lacking cards come before availability: a character who isn't available yet and is short of
  // cards gets the cards label, and the open label only when there are enough.
  ExtensionMethods::SafeSetText(
      buttonLabel, ExtensionMethods::Translate(lacksCards                        ? cardsLabelKey
                                               : showedUnit_->Available(Payer()) ? upgradeLabelKey
                                                                                 : openLabelKey));
}

void ItemUnitUgrade::OnUpgrade() {
  // After the first press of a double tap, which may have reached a grade at once, or when a running upgrade
  // has ended during the press.
  if (UI()->CurrentPage() != Page::UnitInfo) return;
  DataUnitSkelvane* unit = showedUnit_;
  if (!unit) return engine::Log::Error("[WindowUnitInfo] OnUpgrade - Unit is Null!", this);
  // While an upgrade runs, the press opens its page and pays nothing, so this must come before the
  // payment.
  if (unit->LevelUpProcess)
    return ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                                    {Page::UnitUpgrade, Page::UnitInfo, unit});
  if (!unit->NextGrade())
    return engine::Log::Error("[WindowUnitInfo] OnUpgrade - unit next grade is Null!", this);
  if (unit->MaxLevel()) return;

  // The same test hides the time in UpdateTimeAndPrice, so a grade that is shown without a wait is
  // also reached without one.
  const bool paid =
      IsInstantGrade(unit->NextGrade()) ? unit->InstantUpgrade(Payer()) : unit->LevelUp(Payer());
  if (paid)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::UnitUpgrade, unit, UI()->CurrentPage()});
  // Runs after a refused payment too, but not after the early returns above, which have changed
  // nothing.
  updateUnitInfo_();
}

// Pays nothing: the press just makes the cards view play Click.
void ItemUnitUgrade::OnUpgradeTip() { UTExtensions::SafeAnimate(viewCards, UIAnimationEvent::Click); }

void ItemUnitUgrade::OnCardsShopClick() {
  // In the shop itself there is nowhere to go, so the press is ignored.
  if (!showedUnit_ || UI()->CurrentPage() == Page::Shop) return;
  ExtensionsBase::Reaction(
      StaticType::UI, Message::RequestPage,
      {Page::Shop, UI()->CurrentPage(), showedUnit_->NextGrade()->priceCards->ResourceId()});
}

void ItemUnitUgrade::OnViewEventEnd(UTView* ended, UIAnimationEvent event) {
  // Only the end of Open is followed by another animation. Without this test the end of Enable or
  // Disable, which are started below, would start one again, over and over.
  if (event != UIAnimationEvent::Open) return;
  // The state is read when Open has ended, so an update during the opening still counts. A hidden
  // button is treated like a locked one.
  const bool isUsable = upgradeButton && upgradeButton->object->IsActive() && upgradeButton->interactable;
  ended->PlayAnimation(isUsable ? UIAnimationEvent::Enable : UIAnimationEvent::Disable);
}

// Enters the public fields under their own names. The character, the collection and the callback
// are state of the running screen and are left out.
void ItemUnitUgrade::Describe(engine::Type& type) {
  type.Field("upgradePlace", &ItemUnitUgrade::upgradePlace);
  type.Field("maxLevelPlace", &ItemUnitUgrade::maxLevelPlace);
  type.Field("maxLevelIcon", &ItemUnitUgrade::maxLevelIcon);
  type.Field("upgradeButton", &ItemUnitUgrade::upgradeButton);
  type.Field("toCardsShopButton", &ItemUnitUgrade::toCardsShopButton);
  type.Field("tipButton", &ItemUnitUgrade::tipButton);
  type.Field("frontBtnColorizer", &ItemUnitUgrade::frontBtnColorizer);
  type.Field("backBtnColorizer", &ItemUnitUgrade::backBtnColorizer);
  type.Field("buttonLabel", &ItemUnitUgrade::buttonLabel);
  type.Field("upgradeLabelKey", &ItemUnitUgrade::upgradeLabelKey);
  type.Field("openLabelKey", &ItemUnitUgrade::openLabelKey);
  type.Field("cardsLabelKey", &ItemUnitUgrade::cardsLabelKey);
  type.Field("readySprite", &ItemUnitUgrade::readySprite);
  type.Field("lackingSprite", &ItemUnitUgrade::lackingSprite);
  type.Field("pricePlace", &ItemUnitUgrade::pricePlace);
  type.Field("cardsPlace", &ItemUnitUgrade::cardsPlace);
  type.Field("cardsText", &ItemUnitUgrade::cardsText);
  type.Field("maxCardMarkPlace", &ItemUnitUgrade::maxCardMarkPlace);
  type.Field("maxCardsLabelPlace", &ItemUnitUgrade::maxCardsLabelPlace);
  type.Field("cardsBG", &ItemUnitUgrade::cardsBG);
  type.Field("priceBG", &ItemUnitUgrade::priceBG);
  type.Field("resourceOkColor", &ItemUnitUgrade::resourceOkColor);
  type.Field("resourceLowcolor", &ItemUnitUgrade::resourceLowcolor);
  type.Field("nextLevelTimeLeft", &ItemUnitUgrade::nextLevelTimeLeft);
  type.Field("timeKey", &ItemUnitUgrade::timeKey);
  type.Field("upgradingKey", &ItemUnitUgrade::upgradingKey);
  type.Field("buttonPricePlace", &ItemUnitUgrade::buttonPricePlace);
  type.Field("valutaIcon", &ItemUnitUgrade::valutaIcon);
  type.Field("amountPriceText", &ItemUnitUgrade::amountPriceText);
  type.Field("buttonTimeLeftPlace", &ItemUnitUgrade::buttonTimeLeftPlace);
  type.Field("timeLeftAmountText", &ItemUnitUgrade::timeLeftAmountText);
  type.Field("viewCards", &ItemUnitUgrade::viewCards);
  type.Field("viewUpgradeBtn", &ItemUnitUgrade::viewUpgradeBtn);
}
ENGINE_TYPE(ItemUnitUgrade)

}  // namespace Morvik
