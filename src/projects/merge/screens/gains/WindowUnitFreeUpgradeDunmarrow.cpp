/*
 * Shows a unit beside the one it can become and carries out the upgrade for an advert or for gems.
 * A click starts a tween, whose callback calls LevelUp on the unit in the slot, and success leads
 * through ShowNewUnit to the next page. The gem path learns the outcome from the return value, the
 * advert path later through AfterADS. The slot is kept rather than the unit, so each step asks it
 * for the unit it holds at that moment.
 */
#include "projects/merge/screens/gains/WindowUnitFreeUpgradeDunmarrow.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/RequirementTimeResource.h"
#include "economy/prices/AdvertRefusal.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/data/board/DataSlot.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/screens/pieces/PriceViews.h"
#include "projects/merge/screens/shop/ShopWallet.h"
#include "screens/wallet/PayableButton.h"

namespace Morvik {

void WindowUnitFreeUpgradeDunmarrow::Init() {
  Window::Init();
  if (adsButton) adsButton->clicked.Add(this, &WindowUnitFreeUpgradeDunmarrow::TweenADSButton);
  if (priceButton) priceButton->clicked.Add(this, &WindowUnitFreeUpgradeDunmarrow::TweenPriceButton);
}

void WindowUnitFreeUpgradeDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ShopWallet::Show();
  // Assigned even when no slot is given, so the buttons then do nothing instead of acting on the
  // slot of an earlier showing.
  dataSlot_ = parameters.Get<DataSlot>();
  if (DataUnitMerge* unit = dataSlot_ ? dataSlot_->DataUnit() : nullptr) UpdateInfo(unit);
}

void WindowUnitFreeUpgradeDunmarrow::UpdateInfo(DataUnitMerge* unit) {
  ReferenceUnit* own = unit->Reference();
  // Both prices come from the unit that is in the slot now, not from the one it would become.
  PriceViews::Renew(adsPriceView_, UIItemType::ItemPriceView, priceAdsPlacement, {own->priceLevelUpAds});
  PriceViews::Renew(priceView_, UIItemType::ItemPriceView, pricePlacement, {own->priceLevelUpInGems});
  PayableButton::SetPrice(priceButton, own->priceLevelUpInGems);
  const auto show = [](ReferenceUnit* shown, engine::Image* icon, engine::TextGraphic* name) {
    // For a unit with nothing above it LevelUpUnit() is null, and the icon and name on the new
    // side stay as they were.
    if (!shown) return;
    ExtensionMethods::SafeSetSprite(icon, shown->GetSprite({"slot", "hr"}));
    ExtensionMethods::SafeSetText(name, ExtensionMethods::Translate(shown->Name()));
  };
  show(own, oldUnitIcon, oldUnitName);
  show(own->LevelUpUnit(), newUnitIcon, newUnitName);
}

void WindowUnitFreeUpgradeDunmarrow::TweenADSButton() {
  // The upgrade starts from the tween's callback, not from the click itself, so the window may
  // have hidden or a second click may have come by then. The handler therefore checks the state
  // again.
  TweenExtensions::TweenScale(adsButton->transform,
                              {this, &WindowUnitFreeUpgradeDunmarrow::OnAdsButtonClick});
}

void WindowUnitFreeUpgradeDunmarrow::TweenPriceButton() {
  TweenExtensions::TweenScale(priceButton->transform,
                              {this, &WindowUnitFreeUpgradeDunmarrow::OnPriceButtonClick});
}

void WindowUnitFreeUpgradeDunmarrow::OnAdsButtonClick() {
  if (!onScreen || isWatching_) return;  // the first of two clicks shows the advert
  DataUnitMerge* unit = dataSlot_ ? dataSlot_->DataUnit() : nullptr;
  // This has to come before the flag is set: returning with isWatching_ true would leave no
  // callback to clear it, and the button would stay dead.
  if (!unit || !unit->Reference()->LevelUpUnit()) return;
  // Set before LevelUp, so that a callback arriving within the call clears it last. Set
  // afterwards, it would stay true and block later clicks.
  isWatching_ = true;
  // Here true chooses the advert. The return value is ignored, as the result comes to AfterADS.
  unit->LevelUp(Payer(), dataSlot_, true, {this, &WindowUnitFreeUpgradeDunmarrow::AfterADS});
}

void WindowUnitFreeUpgradeDunmarrow::AfterADS(bool watched) {
  constexpr int32_t warningSeconds = 2;
  isWatching_ = false;
  if (watched) return ShowNewUnit();
  // The slot may be empty by now. Then the log gets a blank id and the warning is the plain
  // reason, without the refusal text built from the advert price.
  DataUnitMerge* unit = dataSlot_->DataUnit();
  DebugTools::Error(this, DebugSubject::PROG, "Can't ads level up: {0}", unit ? unit->Id() : "");
  const std::string reason = ExtensionMethods::Translate("c_ads_no_video");
  ExtensionsBase::Reaction(
      StaticType::UI, Message::ShowWarning,
      {unit ? AdvertRefusal(unit->Reference()->AdsPriceLevelUp(), reason) : reason, warningSeconds});
}

void WindowUnitFreeUpgradeDunmarrow::OnPriceButtonClick() {
  if (!onScreen) return;  // the first of two clicks has paid
  DataUnitMerge* unit = dataSlot_ ? dataSlot_->DataUnit() : nullptr;
  if (!unit) return;
  // No callback is passed, since the return value already tells whether the upgrade was paid for.
  // On failure the window stays open and only the log hears of it.
  if (unit->LevelUp(Payer(), dataSlot_, false, {})) return ShowNewUnit();
  DebugTools::Error(this, DebugSubject::PROG, "Can't buy level up: {0}", unit->Id());
}

void WindowUnitFreeUpgradeDunmarrow::ShowNewUnit() {
  // The unit is read from the slot again, because a pointer fetched before LevelUp may still mean
  // the old one. pageOnClose is handed on with the request.
  if (DataUnitMerge* unit = dataSlot_->DataUnit())
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::UnitFreeUpgradeWow, pageOnClose, unit->Reference()});
}

void WindowUnitFreeUpgradeDunmarrow::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // Hidden at the start, it has shown nothing yet.
  DataUnitMerge* unit = dataSlot_ ? dataSlot_->DataUnit() : nullptr;
  ReferencePriceAds* price = unit ? unit->Reference()->AdsPriceLevelUp() : nullptr;
  // This runs at every hiding with a unit in the slot, whether or not an advert was watched. It
  // concerns the unit the slot holds now, which after an upgrade may be the new one.
  if (price && price->Requirement()) price->Requirement()->Update(Payer());
}

void WindowUnitFreeUpgradeDunmarrow::Describe(engine::Type& type) {
  type.Field("oldUnitIcon", &WindowUnitFreeUpgradeDunmarrow::oldUnitIcon);
  type.Field("newUnitIcon", &WindowUnitFreeUpgradeDunmarrow::newUnitIcon);
  type.Field("oldUnitName", &WindowUnitFreeUpgradeDunmarrow::oldUnitName);
  type.Field("newUnitName", &WindowUnitFreeUpgradeDunmarrow::newUnitName);
  type.Field("adsButton", &WindowUnitFreeUpgradeDunmarrow::adsButton);
  type.Field("priceButton", &WindowUnitFreeUpgradeDunmarrow::priceButton);
  type.Field("priceAdsPlacement", &WindowUnitFreeUpgradeDunmarrow::priceAdsPlacement);
  type.Field("pricePlacement", &WindowUnitFreeUpgradeDunmarrow::pricePlacement);
}
ENGINE_TYPE(WindowUnitFreeUpgradeDunmarrow)

}  // namespace Morvik
