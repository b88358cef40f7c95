/*
 * Runs the skin list: tiles in groups, a button that buys a random skin of the shown group, and
 * the state of the advert for free coins. UpdateData is the centre: it makes the tiles when there
 * are none, refreshes them, and is called again after a switch of group, a purchase or a change of
 * the collection. The draw works from availableToBuy_, which UpdateAvailableToBuy must fill before
 * the button and the animation read it. The light of the draw is just for show, as Buy gets a skin
 * picked separately.
 */
#include "projects/hero/screens/skins/ItemUnitListInfo.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/offers/ReferenceActionADS.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/screens/skins/ItemLevelSkin.h"
#include "screens/shop/RandomPurchase.h"
#include "services/analytics/IAnalytics.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemUnitListInfo::WhenStarted() {
  UTExtensions::SafeSetPress(nextGroupButton, this, &ItemUnitListInfo::OnNextGroup);
  UTExtensions::SafeSetPress(preGroupButton, this, &ItemUnitListInfo::OnPreGroup);
  // OnRandomSkinPress turns the button off; UpdateUnlockButton later decides anew whether it can
  // be pressed.
  UTExtensions::SafeSetComplete(getRandomSkinButton, this, &ItemUnitListInfo::OnRandomSkinPress);
  UTExtensions::SafeSetPress(getRandomSkinButton, this, &ItemUnitListInfo::GetRandomSkin);
}

void ItemUnitListInfo::UpdateData() {
  if (!HeroScreens::Units()) return;
  // Has to come first, as UpdateUnlockButton shows and enables the button by availableToBuy_.
  UpdateAvailableToBuy();
  UpdateUnlockButton();
  UpdateFreeGold();
  if (!availableGroups.empty())
    ExtensionMethods::SafeSetText(skinGroupName,
                                  ExtensionMethods::Translate(availableGroups[currentGroup_].nameKey));
  if (skins_.empty()) MakeTiles();
  for (DataUnitHero* unit : HeroScreens::Units()->ItemsOf<DataUnitHero>()) {
    const Ref<ItemLevelSkin>* tile = skins_.find(unit->ReferenceId());
    if (!tile) continue;
    // Selecting the worn skin sends ItemClick, which brings the frame of the tiles to it.
    if (unit->Current()) (*tile)->Select();
    if (!availableGroups.empty())
      (*tile)->object->SetActive(unit->Reference()->group == availableGroups[currentGroup_].group);
  }
}

// Called while skins_ is empty, so once there are tiles, the two subscriptions at the end aren't
// repeated by later calls of UpdateData.
void ItemUnitListInfo::MakeTiles() {
  DataUnitsHero* units = HeroScreens::Units();
  for (DataUnitHero* unit : units->ItemsOf<DataUnitHero>())
    skins_.set(unit->ReferenceId(),
               ExtensionMethods::Create<ItemLevelSkin>(UIItemType::ItemLevelSkin, skinsPlacer, {unit}));
  units->OnChangedCollection.Add(this, &ItemUnitListInfo::UpdateData);
  ExtensionMethods::SafeSubscribe(goldCoinsResource, this, &ItemUnitListInfo::UpdateUnlockButton);
}

// Sorts the collection itself and then copies its order to the tiles: the skin at index 2 gets
// sibling index 2.
void ItemUnitListInfo::UpdateItemsOrders() {
  DataUnitsHero* units = HeroScreens::Units();
  units->SortByAvailability(Payer());
  for (int32_t i = 0; i < std::ssize(units->Items()); i++) {
    if (const Ref<ItemLevelSkin>* tile = skins_.find(units->Items()[i]->ReferenceId()))
      (*tile)->transform->SetSiblingIndex(i);
  }
}

// Until the next advert may be watched, its button shows the time that is left.
void ItemUnitListInfo::UpdateFreeGold() {
  auto* action = getFreeCoinAction.GetRef<ReferenceActionADS>();
  if (!freeGoldAmountText || !action || !action->Reward() || !action->price) return;
  const double left = action->price->Requirement()->Left();
  // With 90 left the text is a time and the button is off; at 0 it is the reward's amount and the
  // button is on.
  freeGoldAmountText->SetText(left > 0 ? ExtensionMethods::ToTimeFull(left)
                                       : action->Reward()->GetAmountString(Payer()));
  UTExtensions::SafeSetInteractable(freeGoldAmountText->object->GetAbove<engine::Button>(), left <= 0);
}

void ItemUnitListInfo::UpdateAvailableToBuy() {
  if (availableGroups.empty()) return;
  availableToBuy_ = HeroScreens::Units()->ItemsOf<DataUnitHero>();
  // Drops what is bought or in another group, so a draw stays within the group on show.
  std::erase_if(availableToBuy_, [&](DataUnitHero* unit) {
    return unit->Bought() || unit->Reference()->group != availableGroups[currentGroup_].group;
  });
}

void ItemUnitListInfo::UpdateUnlockButton() {
  IPrice* price = HeroScreens::Units()->Reference()->Price();
  ExtensionMethods::SafeSetGOstate(getRandomSkinButton, !availableToBuy_.empty());
  ExtensionMethods::SafeSetText(randomSkinCostAmount, price->GetAmountString(Payer()));
  // Enabled just when there is something to win and the player can pay; this also runs when
  // goldCoinsResource changes.
  UTExtensions::SafeSetInteractable(getRandomSkinButton,
                                    !availableToBuy_.empty() && price->Check(Payer(), 1));
}

// Groups

void ItemUnitListInfo::OnNextGroup() { SwitchGroup(currentGroup_ + 1); }

void ItemUnitListInfo::OnPreGroup() { SwitchGroup(currentGroup_ - 1); }

void ItemUnitListInfo::SwitchGroup(int32_t group) {
  const auto count = static_cast<int32_t>(availableGroups.size());
  if (count == 0) return;
  // Adding count keeps the remainder from going negative before the first group: with 3 groups, -1
  // becomes 2 and 3 becomes 0. Without the loop both ends hold: -1 becomes 0 and 3 becomes 2.
  currentGroup_ = loopGroupSwitcher ? (group + count) % count : std::clamp(group, 0, count - 1);
  UpdateData();
}

// The draw

void ItemUnitListInfo::OnRandomSkinPress() { getRandomSkinButton->interactable = false; }

void ItemUnitListInfo::GetRandomSkin() {
  // With one skin left there is nothing to draw, so it is bought at once.
  if (availableToBuy_.size() == 1) return Buy(availableToBuy_.front());
  draw_.Stop();
  Start(RandomBuyAnimation(), &draw_);
}

// A light jumps from skin to skin, more and more slowly; what is bought is drawn anew.
Routine ItemUnitListInfo::RandomBuyAnimation() {
  LockElements(true);
  const std::vector<RandomPurchase::Pass> passes = RandomPurchase::Passes();
  for (const RandomPurchase::Pass& pass : passes) {
    Routine move = Move(pass.time, pass.count);
    co_await move;
  }
  Buy(ExtensionMethods::RandomElement(availableToBuy_));
  LockElements(false);
}

// Lights up to count tiles in turn, each for time seconds, and ends early once fewer than two
// skins are left to jump between.
Routine ItemUnitListInfo::Move(float time, int32_t count) {
  Ref<DataUnitHero> last;
  for (; count > 0 && availableToBuy_.size() > 1; count--) {
    last = RandomPurchase::Next(availableToBuy_, last);
    Ref<ItemLevelSkin> tile = skins_[last->ReferenceId()];
    tile->SetSpinImage(true);
    co_await Seconds(time);
    tile->SetSpinImage(false);
    if (soundsContainer) soundsContainer->Play("rouleteSpin", HeroScreens::AtHero());
  }
}

void ItemUnitListInfo::Buy(DataUnitHero* skin) {
  DataUnitsHero* units = HeroScreens::Units();
  // Read before paying, so that the analytics event has the price of this purchase even if paying
  // changes it.
  const double price = units->Reference()->Price()->GetAmount(Payer(), 1);
  // After a refused payment the tiles aren't refreshed; just the button, which the press turned
  // off, is set anew.
  if (!units->Pay(Payer(), skin)) return UpdateUnlockButton();
  DebugTools::Log(this, DebugSubject::PROG, "Buy Complete {0}", skin->ReferenceId());
  UpdateData();
  if (soundsContainer) soundsContainer->Play("getRandomSkin", HeroScreens::AtHero());
  if (auto* analytics = OptionalServices::Analytics())
    analytics->SendEvent("buy_randomSkin", New<engine::Dictionary>(engine::Dictionary{
                                               {"id", skin->ReferenceId()}, {"price", price}}));
}

// Whoever leaves during a draw ends it.
void ItemUnitListInfo::WhenDisabled() {
  // A draw that is cut off doesn't reach its own unlocking, and the tile it had lit would stay
  // lit.
  LockElements(false);
  for (auto [id, tile] : skins_) {
    if (tile) tile->SetSpinImage(false);
  }
  if (HeroScreens::Units()) UpdateUnlockButton();
}

void ItemUnitListInfo::LockElements(bool state) {
  for (engine::Button* button : lockButtons) UTExtensions::SafeSetState(button, !state);
}

void ItemUnitListInfo::Describe(engine::Type& type) {
  type.Field("skinGroupName", &ItemUnitListInfo::skinGroupName);
  type.Field("preGroupButton", &ItemUnitListInfo::preGroupButton);
  type.Field("nextGroupButton", &ItemUnitListInfo::nextGroupButton);
  type.Field("availableGroups", &ItemUnitListInfo::availableGroups);
  type.Field("loopGroupSwitcher", &ItemUnitListInfo::loopGroupSwitcher);
  type.Field("skinsPlacer", &ItemUnitListInfo::skinsPlacer);
  type.Field("freeGoldAmountText", &ItemUnitListInfo::freeGoldAmountText);
  type.Field("getFreeCoinAction", &ItemUnitListInfo::getFreeCoinAction);
  type.Field("getRandomSkinButton", &ItemUnitListInfo::getRandomSkinButton);
  type.Field("randomSkinCostAmount", &ItemUnitListInfo::randomSkinCostAmount);
  type.Field("soundsContainer", &ItemUnitListInfo::soundsContainer);
  type.Field("goldCoinsResource", &ItemUnitListInfo::goldCoinsResource);
  type.Field("lockButtons", &ItemUnitListInfo::lockButtons);
  // Registers the sorting as a method that can be reached by its name.
  type.Method("UpdateItemsOrders", &ItemUnitListInfo::UpdateItemsOrders);
}
ENGINE_TYPE(ItemUnitListInfo)

}  // namespace Morvik
