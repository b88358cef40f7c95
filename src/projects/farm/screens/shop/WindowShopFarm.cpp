/*
 * Fills the shop's tabs with cards. A tab's index is shared by toggles, itemsParent, resources and
 * items_, so these lists must keep the same order. A chosen tab runs through ShowTab to UpdateUI,
 * which picks a way to build the offers from the tab's entry in resources and hands them to
 * UpdateItems. A change in the bonuses enters at UpdateUI as well, so a purchase refreshes the
 * cards without a change of tab.
 */
#include "projects/farm/screens/shop/WindowShopFarm.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/offers/DataAction.h"
#include "economy/resources/DataResources.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Toggle.h"
#include "media/effects/EffectTarget.h"
#include "media/sound/ISoundSettings.h"
#include "projects/farm/data/bonuses/DataBonusesFarm.h"
#include "projects/farm/data/bonuses/ShopItemData.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/data/warps/DataTimeWarpFarm.h"
#include "projects/farm/screens/shop/ItemShop.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// The tabs come with this step of the tutorial.
constexpr int64_t tabsFromStep = 10;
// Both widths include the gap, so the tabs themselves are drawn 177 and 224 wide.
constexpr float tabWidth = 187;
constexpr float chosenTabWidth = 234;
constexpr float tabGap = 10;
constexpr float catAway = 1700;

}  // namespace

void WindowShopFarm::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  UTExtensions::SafeAnimate(cat, UIAnimationEvent::Open);
  if (cat) cat->OnPointerDownHandler.Add(this, &WindowShopFarm::OnCat);
  UTExtensions::SafeSetComplete(cat, this, &WindowShopFarm::OnCatAnim);
  UTExtensions::SafeSetPress(btnClose, this, &WindowShopFarm::OnCloseWindowClick);
  // One list of cards for each toggle. It must be sized before the first showing, because
  // UpdateItems takes its list by currentTab_ without a check.
  items_.resize(toggles.size());
  for (int32_t i = 0; i < std::ssize(toggles); i++)
    toggles[i]->changed.Add(this, [this, i](bool on) { OnTabChanged(on, i); });
  bonuses_ = GetDatas<DataBonusesFarm>(ReferenceType::PermatentBonuses);
  if (bonuses_) bonuses_->OnChangedCollection.Add(this, &WindowShopFarm::UpdateUI);
  Morvik::DataTutorial* tutorial = Farm()->Tutorial();
  // Without a tutorial the step counts as 0, which is below tabsFromStep and keeps the tabs
  // hidden.
  ShowTabBar(tutorial ? tutorial->Step() : 0);
}

void WindowShopFarm::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  // The record still has the step that is complete.
  if (message == Message::TutorialStepComplete) ShowTabBar(parameters.Get<int64_t>() + 1);
}

void WindowShopFarm::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  const int32_t last = static_cast<int32_t>(toggles.size()) - 1;
  // As long as the tabs are hidden, nobody would find back to the helper from another one.
  const int32_t fromLast = togglesRect->object->IsActiveSelf() ? parameters.Get<int32_t>() : 0;
  // The parameter counts back from the last tab: with four tabs, 0 opens index 3 and 1 opens index
  // 2. Larger numbers stop at index 0.
  const int32_t tab = std::clamp(last - fromLast, 0, last);
  ShowTab(tab);  // first, or the tab would click as if it had been tapped
  toggles[tab]->SetValue(true);
}

ISoundSettings* WindowShopFarm::SSS() { return object->Get<ISoundSettings>(); }

// Tabs

void WindowShopFarm::OnTabChanged(bool on, int32_t index) {
  auto* view = toggles[index]->object->Get<UTView>();
  UTExtensions::SafeAnimate(view, on ? UIAnimationEvent::Select : UIAnimationEvent::Deselect);
  // The tab that is being left reports here too, with on false; it needs its animation but must
  // not load offers. The tab already shown stops here as well, without a sound.
  if (!on || index == currentTab_) return;
  if (ISoundSettings* sounds = SSS()) sounds->Play(EffectTarget::Hit);
  ShowTab(index);
}

// Without it, the offers are in the middle of the window.
void WindowShopFarm::ShowTabBar(int64_t tutorialStep) {
  const bool shown = tutorialStep >= tabsFromStep;
  ExtensionMethods::SafeSetGOstate(togglesRect, shown);
  if (!list) return;
  const float room = As<engine::Rectangle>(list->transform->Parent())->Height();
  const float height = As<engine::Rectangle>(list->transform)->Height();
  // With the tabs the list is placed by its own height, without them by its parent's: a list of
  // 400 in a room of 600 goes to 200 or to 300.
  ExtensionMethods::SafeSetAnchoredPosition(list, {0, (shown ? height : room) / 2, 0});
}

// From its first offer on, however far the last one was scrolled.
void WindowShopFarm::ShowTab(int32_t index) {
  currentTab_ = index;
  LayOutTabs();
  if (list) list->SetHorizontalPosition(0);
  UpdateUI();
}

// From right to left; the first one stays.
void WindowShopFarm::LayOutTabs() {
  // The first tab gets its width but adds nothing to place, so the second is at 0. If the second
  // is the chosen one, the third goes to -234, otherwise to -187.
  float place = 0;
  for (int32_t i = 0; i < std::ssize(toggles); i++) {
    auto* rect = As<engine::Rectangle>(toggles[i]->transform);
    const float width = i == currentTab_ ? chosenTabWidth : tabWidth;
    rect->SetSizeDelta({width - tabGap, rect->SizeDelta().y});
    if (i == 0) continue;
    auto* view = toggles[i]->object->Get<UTView>();
    UTAnimation* move = view ? view->GetSet(UIAnimationEvent::Custom1) : nullptr;
    if (move) {
      move->SetValueForFirst(UTAnimation::Type::Move, {place, 0, 0, 0});
      view->PlayAnimation(UIAnimationEvent::Custom1);
    }
    place -= width;
  }
}

void WindowShopFarm::UpdateUI() {
  // The bonuses can change while the window is hidden. Nothing is lost by skipping that, as
  // AfterShow builds the tab anew.
  if (!onScreen || currentTab_ >= std::ssize(resources)) return;
  for (int32_t i = 0; i < std::ssize(itemsParent); i++)
    ExtensionMethods::SafeSetGOstate(itemsParent[i], i == currentTab_);
  const std::string& kind = resources[currentTab_];
  if (kind == "home") {
    UpdateItems(BuildQuickList());
  } else if (kind == "resources.gems") {
    UpdateItems(BuildGemsList());
  } else if (!kind.empty()) {
    UpdateItems(BuildBonusesList(kind));
  }
}

// Offers

WindowShopFarm::Offers WindowShopFarm::BuildBonusesList(const std::string& kind) {
  Offers offers;
  if (!bonuses_) return offers;
  for (IShopItemData* offer : bonuses_->ShopList()) {
    // An entry in resources may be a currency or the beginning of an id, so one tab can gather
    // offers by what they cost and another by their kind.
    if (offer->ResourceID() == kind || offer->Data()->ReferenceId().starts_with(kind))
      offers.push_back(offer);
  }
  return offers;
}

WindowShopFarm::Offers WindowShopFarm::BuildGemsList() {
  Offers offers;
  auto* rewards = GetRefs<ReferenceRewardsUniversal>(ReferenceType::Rewards);
  if (!rewards) return offers;
  if (bonuses_) bonuses_->UpdateQuickSeeds();
  // The offers keep the order of the rewards, and those that can't be sold now are passed over.
  // BuildQuickList picks from this shortened list by index.
  for (ReferenceRewardUniversal* reward : rewards->items) {
    const std::string id = reward->ResourceId();
    switch (reward->ResourceType()) {
      case ReferenceType::TimeWarps:
        if (auto* warp = GetData<DataTimeWarpFarm>(ReferenceType::TimeWarps, id))
          offers.push_back(New<ShopItemData>(warp));
        break;
      case ReferenceType::Actions:
        // At the beginning of a season, the bag of seeds is empty.
        if (auto* action = GetData<DataAction>(ReferenceType::Actions, id);
            action && action->Reference()->Reward()->GetAmount(Payer(), 1) > 0)
          offers.push_back(New<ShopItemData>(action));
        break;
      case ReferenceType::PermatentBonuses:
        // A bonus at its highest grade has no next one to sell and drops out.
        if (auto* bonus = GetData<DataBonusFarm>(ReferenceType::PermatentBonuses, id);
            bonus && bonus->NextGrade())
          offers.push_back(New<ShopItemData>(bonus, bonus->NextGrade()));
        break;
      default:
        break;
    }
  }
  auto* boxes = GetData<DataAction>(ReferenceType::Actions, "actions.lootBox.common");
  // The common pack isn't taken from the rewards. It joins at the end, once all the plots are
  // open.
  if (boxes && Farm()->AllSlotsOpened()) offers.push_back(New<ShopItemData>(boxes));
  return offers;
}

// A currency that has no offer now is left out.
WindowShopFarm::Offers WindowShopFarm::BuildQuickList() {
  Offers offers;
  for (const char* currency : {"resources.gold", "resources.seeds"}) {
    const Offers all = BuildBonusesList(currency);
    // Just the first offer of each currency is taken, so the order of ShopList decides what is
    // featured.
    if (!all.empty()) offers.push_back(all.front());
  }
  const Offers gems = BuildGemsList();
  const int32_t featured = Farm()->PurchaseGemsWithPriority();
  // An index beyond the list adds no gem offer, which also covers an empty list.
  if (featured < std::ssize(gems)) offers.push_back(gems[featured]);
  return offers;
}

void WindowShopFarm::UpdateItems(const Offers& offers) {
  // The limit on the number of cards comes from the bonuses' reference, so even the gems tab can't
  // be filled without it.
  if (!bonuses_ || !bonuses_->Reference()) return;
  std::vector<Ref<FARM::ItemShop>>& items = items_[currentTab_];
  // With a limit of 6, 8 offers make 6 cards and the last two are left out.
  const int32_t count = std::min(bonuses_->Reference()->shopItemsCount, static_cast<int32_t>(offers.size()));
  ExtensionMethods::SafeSetGOstate(nothing, count == 0);
  for (int32_t i = 0; i < count; i++) {
    const Params parameters{offers[i].Get(), Page::Shop};
    // Cards are reused by position and created only past the end: 5 cards and 3 offers mean that 3
    // are given new offers and the loop below destroys 2.
    if (i < std::ssize(items)) {
      items[i]->Initialize(parameters);
      continue;
    }
    auto* item =
        ExtensionMethods::Create<FARM::ItemShop>(UIItemType::ItemShop, itemsParent[currentTab_], parameters);
    // Stopping here keeps the list without holes, since a card's position in items has to match
    // its offer's.
    if (!item) return;
    item->object->name = "Item_" + std::to_string(i);
    items.push_back(item);
  }
  while (std::ssize(items) > count) {
    // Destroyed before it is popped, as the list holds the reference through which the card is
    // reached.
    items.back()->DestroySelf();
    items.pop_back();
  }
}

// The cat

void WindowShopFarm::OnCat(UTView* view) {
  // Whatever the cat is doing is stopped first, so that its flight doesn't compete with another
  // animation.
  view->KillAnimations();
  view->StopCyclicAnimations();
  // The target is set at each tap because it takes over the cat's present height; only the
  // horizontal goal is fixed.
  if (UTAnimation* flight = view->GetSet(UIAnimationEvent::Close))
    flight->SetValueForFirst(UTAnimation::Type::Move, {catAway, view->Rect()->AnchoredPosition().y, 0, 0});
  view->PlayAnimation(UIAnimationEvent::Close);
  if (auto* taps = GetData<DataResource>(ReferenceType::Resources, "resources.cat")) taps->Increment(1);
  PlaySound(soundCat);
}

void WindowShopFarm::OnCatAnim(UTView* view, UIAnimationEvent event) {
  // Once the cat has flown off, it makes its entrance again and can be tapped anew. The end of
  // other animations is ignored, or Open would restart itself forever.
  if (event == UIAnimationEvent::Close) view->PlayAnimation(UIAnimationEvent::Open);
}

void WindowShopFarm::Describe(engine::Type& type) {
  type.Field("cat", &WindowShopFarm::cat);
  type.Field("btnClose", &WindowShopFarm::btnClose);
  type.Field("togglesRect", &WindowShopFarm::togglesRect);
  type.Field("itemsParent", &WindowShopFarm::itemsParent);
  type.Field("toggles", &WindowShopFarm::toggles);
  type.Field("resources", &WindowShopFarm::resources);
  type.Field("list", &WindowShopFarm::list);
  type.Field("nothing", &WindowShopFarm::nothing);
  type.Field("soundCat", &WindowShopFarm::soundCat);
}
ENGINE_TYPE(WindowShopFarm)

}  // namespace Morvik
