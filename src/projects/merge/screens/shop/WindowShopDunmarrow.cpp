/*
 * Runs the shop's two tabs, units and upgrades. AfterShow fills whichever list is empty, sets the
 * lock and scrolling by the tutorial's step and then opens a tab; Reaction adjusts both as steps
 * are completed while the window exists. Items call back through delegates when there is no free
 * slot or the exchange is needed. EachFrame watches the scrollers and trims the lists to what is
 * in view, which freezes their layout, so filling the units or sorting the upgrades has to switch
 * the layout on again.
 */
#include "projects/merge/screens/shop/WindowShopDunmarrow.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/layout/SizeFitter.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/screens/shop/ItemShopOthersDunmarrows.h"
#include "projects/merge/screens/shop/ItemShopUnitDunmarrows.h"
#include "projects/merge/screens/shop/ShopWallet.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// Of the main tutorial. After this step the upgrades can be reached; during the next two, hands point at
// places in the lists.
constexpr int64_t stepBeforeOthers = 32;

// True for steps 33 and 34 only.
bool IsPointedAt(int64_t step) { return step == stepBeforeOthers + 1 || step == stepBeforeOthers + 2; }

// The places of the items stay as they were laid out, also when some are switched off.
template <class Items>
void Trim(const Items& items, engine::Rectangle* view, engine::SizeFitter* fitter,
          engine::LayoutGroup* group) {
  // The fitter and the group go off before any item does, or they would close the gaps and shift
  // the rest. UpdateUnits and SortOthers turn them on again.
  if (fitter) fitter->SetEnabled(false);
  if (group) group->SetEnabled(false);
  for (const auto& item : items) item->SetVisibleInRect(view);
}

}  // namespace

void WindowShopDunmarrow::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetPress(btnTabUnits, this, &WindowShopDunmarrow::OnUnitsActivate);
  UTExtensions::SafeSetPress(btnTabOthers, this, &WindowShopDunmarrow::OnOthersActivate);
}

int64_t WindowShopDunmarrow::TutorialStep() {
  Morvik::DataTutorial* tutorial = DataTutorial();
  // Without a tutorial the step counts as later than any other, so the upgrades are open and
  // scrolling is free.
  return tutorial ? tutorial->Step() : INT64_MAX;
}

void WindowShopDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  SetScrolling(!IsPointedAt(TutorialStep()));
  dataPermanentBonuses_ = GetDatas<DataPermanentBonuses>(ReferenceType::PermatentBonuses);
  ShopWallet::Show();
  UpdateUnits();
  UpdateOthers();
  SetOthersLocked(TutorialStep() <= stepBeforeOthers);
  // Any other value opens the units.
  if (parameters.Get<int32_t>() == 1) {
    OnOthersActivate();
  } else {
    OnUnitsActivate();
  }
}

void WindowShopDunmarrow::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  Event(Message::ShowSimplePanel, {true});
}

void WindowShopDunmarrow::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // Only drops the lists; AfterShow fills them again, since both Update methods work on an empty
  // list.
  if (message == Message::TranslateAll) return DropLists();
  if (message != Message::TutorialStepComplete) return;
  const int64_t next = parameters.Get<int64_t>() + 1;
  // The lists go back to the top before scrolling is blocked, so that the hands point at the right
  // items.
  if (IsPointedAt(next)) {
    unitsScroller->SetVerticalPosition(1);
    bonusesScroller->SetVerticalPosition(1);
  }
  SetScrolling(!IsPointedAt(next));
  // While the guide tells of the upgrades, their lock would contradict it.
  if (next > stepBeforeOthers) ExtensionMethods::SafeSetGOstate(lockOthers, false);
  // The lock's picture goes one step before the tab can be pressed: completing step 32 gives 33
  // and hides the picture, completing 33 gives 34 and enables the button.
  if (next > stepBeforeOthers + 1) SetOthersLocked(false);
}

void WindowShopDunmarrow::SetScrolling(bool enabled) {
  unitsScroller->vertical = enabled;
  bonusesScroller->vertical = enabled;
}

// Tabs

void WindowShopDunmarrow::SetOthersLocked(bool isLocked) {
  UTExtensions::SafeSetInteractable(btnTabOthers, !isLocked);
  ExtensionMethods::SafeSetGOstate(lockOthers, isLocked);
}

void WindowShopDunmarrow::SetTab(bool others) {
  // Each tab shows its own picture and list together with the other tab's disabled picture, so the
  // two groups are always in opposite states.
  for (engine::SceneObject* part : {imgTabUnits.Get(), imgTabOthersDisabled.Get(), unitPlacer->object})
    ExtensionMethods::SafeSetGOstate(part, !others);
  for (engine::SceneObject* part : {imgTabOthers.Get(), imgTabUnitsDisabled.Get(), othersPlacer->object})
    ExtensionMethods::SafeSetGOstate(part, others);
}

void WindowShopDunmarrow::OnUnitsActivate() { SetTab(false); }

// Only now is the list sorted. While the player buys from it, another offer would move under the pointer.
void WindowShopDunmarrow::OnOthersActivate() {
  SetTab(true);
  SortOthers();
  ExtensionsBase::Reaction(StaticType::UI, Message::OthersClick, {});
}

// Lists

// They are made anew, in another language, when the shop is opened.
void WindowShopDunmarrow::DropLists() {
  ListItem::DestroyAll(unitsItems_);
  // The member is emptied first, so dataBonuses_ holds no offer whose item is being destroyed.
  for (Offer& offer : std::exchange(dataBonuses_, {})) offer.item->DestroySelf();
}

void WindowShopDunmarrow::UpdateUnits() {
  auto* units = GetDatas<DataUnitsMerge>(ReferenceType::Units);
  // A filled list is left alone; its items follow their own data.
  if (!units || !unitsItems_.empty()) return;
  if (unitsSizeFitter) unitsSizeFitter->SetEnabled(true);
  if (unitsGroup) unitsGroup->SetEnabled(true);
  const ShowNoSlotCaptionDelegate noSlot{{this, &WindowShopDunmarrow::ShowNoSlotCaption}};
  for (DataUnitMerge* unit : units->ItemsOf<DataUnitMerge>()) {
    // Units whose reference says not to draw them get no item.
    if (!unit->Reference()->Draw()) continue;
    auto* item = ExtensionMethods::Create<ItemShopUnitDunmarrows>(UIItemType::ItemShopUnit,
                                                                  unitElementsPlacer, {unit, noSlot});
    if (item) unitsItems_.push_back(item);
  }
}

void WindowShopDunmarrow::UpdateOthers() {
  if (!dataPermanentBonuses_ || !dataBonuses_.empty()) return;
  for (DataPermanentBonus* bonus : dataPermanentBonuses_->ItemsOf<DataPermanentBonus>()) {
    if (bonus->Reference()->place != BonusPlace::Shop) continue;
    for (ReferenceBonusGrade* grade : bonus->Reference()->grades->items) {
      // Each grade above level 0 becomes an offer of its own, so an upgrade with levels 1 to 5
      // takes five places. The item is created further down, once the offers are in order.
      if (grade->level > 0) dataBonuses_.push_back({grade, bonus, nullptr});
    }
  }
  ResortBonuses();
  const OpenExchangeWindowFromShop exchange{{this, &WindowShopDunmarrow::OpenExchangeWindow}};
  for (Offer& offer : dataBonuses_) {
    offer.item = ExtensionMethods::Create<ItemShopOthersDunmarrows>(
        UIItemType::ItemShopOthers, othersElementsPlacer, {offer.grade, offer.bonus, exchange});
  }
  // SortOthers and the trimming use the item unchecked, so offers whose item could not be created
  // have to go.
  std::erase_if(dataBonuses_, [](const Offer& offer) { return !offer.item; });
}

int32_t WindowShopDunmarrow::Offer::Group() const {
  // With grade 2 owned, next is 3: level 3 gives 0, levels 4 and 5 give 1, levels 1 and 2 give 2.
  const int64_t next = bonus->Grade() + 1;
  if (grade->level == next) return 0;
  return grade->level > next ? 1 : 2;
}

void WindowShopDunmarrow::ResortBonuses() {
  // Sorted by group, then by level: with grade 2 of 5 owned, the levels come as 3, 4, 5, 1, 2.
  // Offers of different upgrades that tie keep their order, so equal ones don't change places
  // between openings.
  std::ranges::stable_sort(dataBonuses_, {},
                           [](const Offer& offer) { return std::pair(offer.Group(), offer.grade->level); });
}

void WindowShopDunmarrow::SortOthers() {
  ResortBonuses();
  // Trimming may have switched off the layout and some of the items. Both come back, so that the
  // new order is laid out with all of them.
  if (bonusesSizeFitter) bonusesSizeFitter->SetEnabled(true);
  if (bonusesGroup) bonusesGroup->SetEnabled(true);
  // The first place belongs to what the list holds beside its items.
  int32_t place = 1;
  for (const Offer& offer : dataBonuses_) {
    offer.item->object->SetActive(true);
    offer.item->transform->SetSiblingIndex(place++);
  }
  // At the top is what can be bought. Trimming has to wait until the list is laid out anew.
  bonusesScroller->SetVerticalPosition(1);
  // Remembers the position just set, so that EachFrame doesn't take this jump for scrolling and
  // trim too early.
  bonusesPosition_ = bonusesScroller->VerticalPosition();
}

// What the items ask for

void WindowShopDunmarrow::ShowNoSlotCaption() {
  // All slots are taken when this is called, so the total serves for both numbers: 12 slots give
  // "12/12".
  const size_t count = GetDatas<DataSlots>(ReferenceType::Slots)->Items().size();
  Event(Message::ShowSimplePanel, {timeToShowNoSlotCaption, engine::Text::Format("{0}/{0}", count)});
}

void WindowShopDunmarrow::OpenExchangeWindow() {
  Event(Message::RequestPage, {Page::CurrencyExchange, Page::Shop});
}

// Trimming

void WindowShopDunmarrow::EachFrame() {
  Window::EachFrame();
  // A window that is off screen doesn't trim, whatever its scrollers do.
  if (!onScreen) return;
  const auto hasMoved = [](engine::ScrollView* scroller, float& last) {
    return std::exchange(last, scroller->VerticalPosition()) != last;
  };
  if (hasMoved(unitsScroller, unitsPosition_)) UpdateUnitItemsView();
  if (hasMoved(bonusesScroller, bonusesPosition_)) UpdateBonusItemsView();
}

void WindowShopDunmarrow::UpdateUnitItemsView() {
  // With None or TypeB the list stays whole and its layout stays on.
  if (optimisation == OptimazingType::TypeA) Trim(unitsItems_, scrollSeparator, unitsSizeFitter, unitsGroup);
}

void WindowShopDunmarrow::UpdateBonusItemsView() {
  if (optimisation != OptimazingType::TypeA) return;
  std::vector<ItemShopOthersDunmarrows*> items;
  // Trim needs a plain list of items, while the upgrades are kept inside offers.
  for (const Offer& offer : dataBonuses_) items.push_back(offer.item);
  Trim(items, scrollSeparator, bonusesSizeFitter, bonusesGroup);
}

void WindowShopDunmarrow::Describe(engine::Type& type) {
  using Shop = WindowShopDunmarrow;
  type.Field("optimisation", &Shop::optimisation);
  type.Field("scrollSeparator", &Shop::scrollSeparator);
  type.Field("unitsScroller", &Shop::unitsScroller);
  type.Field("bonusesScroller", &Shop::bonusesScroller);
  type.Field("unitsSizeFitter", &Shop::unitsSizeFitter);
  type.Field("bonusesSizeFitter", &Shop::bonusesSizeFitter);
  type.Field("unitsGroup", &Shop::unitsGroup);
  type.Field("bonusesGroup", &Shop::bonusesGroup);
  type.Field("btnTabUnits", &Shop::btnTabUnits);
  type.Field("btnTabOthers", &Shop::btnTabOthers);
  type.Field("lockOthers", &Shop::lockOthers);
  type.Field("imgTabUnits", &Shop::imgTabUnits);
  type.Field("imgTabUnitsDisabled", &Shop::imgTabUnitsDisabled);
  type.Field("imgTabOthers", &Shop::imgTabOthers);
  type.Field("imgTabOthersDisabled", &Shop::imgTabOthersDisabled);
  type.Field("unitElementsPlacer", &Shop::unitElementsPlacer);
  type.Field("othersElementsPlacer", &Shop::othersElementsPlacer);
  type.Field("unitPlacer", &Shop::unitPlacer);
  type.Field("othersPlacer", &Shop::othersPlacer);
  type.Field("timeToShowNoSlotCaption", &Shop::timeToShowNoSlotCaption);
}
ENGINE_TYPE(WindowShopDunmarrow)

}  // namespace Morvik
