/*
 * Runs the chain window, in which watched adverts climb steps and one button serves both to watch
 * the next advert and to collect. The state lives in the reward counter and in the farm; the
 * window itself keeps just the drawn items and the chosen plant. Every change ends in UpdateUI,
 * which derives the whole layout from whether the reward is ready, how many steps are climbed and
 * whether a plant is chosen. A choice is written into the reward of the sixth step, so collecting
 * pays it like the others.
 */
#include "projects/farm/screens/gifts/WindowChain.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/ProfileBase.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/screens/gifts/GiftPopup.h"
#include "projects/farm/screens/gifts/ItemChain.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// Places 0 to 5 of the counter's reward list are the steps and the plants to choose from follow
// them, so with four choices the list needs ten entries.
constexpr int32_t steps = 6;
// The step whose plant the player chooses, and the first of those to choose from.
constexpr int32_t chosenPlant = 5;
constexpr int32_t firstChoice = 6;
// So many of the gifts are told of.
constexpr int32_t popups = 3;

// Moves the target vertically and keeps its x. A missing target is skipped.
void SetHeight(engine::Component* target, float y) {
  if (!target) return;
  auto* rect = As<engine::Rectangle>(target->transform);
  rect->SetAnchoredPosition({rect->AnchoredPosition().x, y});
}

// The place is checked by at(), which throws when the list is too short.
ReferenceRewardUniversal* RewardAt(DataRewardCounter* chain, int32_t place) {
  return chain->Reference()->rewards->items.at(place);
}

}  // namespace

DataRewardCounter* WindowChain::Chain() { return chainID.GetData<DataRewardCounter>(); }

// Without a counter nothing is drawn or connected, so the button and the toggles stay without
// effect.
void WindowChain::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying() || !Chain()) return;
  DrawSteps(steps);
  DrawChoice();
  // The index is captured by value, so each toggle reports its own place among the choices.
  for (int32_t i = 0; i < std::ssize(toggles); i++)
    toggles[i]->changed.Add(this, [this, i](bool on) { Choosed(i, on); });
  UTExtensions::SafeSetPress(buttonAction, this, &WindowChain::ButtonAction);
}

void WindowChain::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  if (message == Message::ChainRewardReady) UpdateUI();
}

void WindowChain::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  ForgetChoice();
  UpdateUI();
}

void WindowChain::AfterHide(const Params& parameters) {
  WindowFarm::AfterHide(parameters);
  ForgetChoice();
}

void WindowChain::EachFrame() {
  WindowFarm::EachFrame();
  if (!onScreen || !IsPlaying()) return;
  // Called from here only while the window is on screen, and before the time left is read, so that
  // the clock shows the state after the check.
  Farm()->ChainAdsCheck();
  ShowTime(Farm()->Reference()->timeChainAds->Left());
}

void WindowChain::ShowTime(double left) {
  // The clock needs both: adverts launched and time left. Otherwise its three parts are hidden and
  // the text is left as it was.
  const bool waits = Farm()->ChainAdsLaunched() && left > 0;
  ExtensionMethods::SafeSetGOstate(timeValue, waits);
  ExtensionMethods::SafeSetGOstate(timeCaption, waits);
  ExtensionMethods::SafeSetGOstate(itemClock, waits);
  if (!waits) return;
  const TimeStyle style{.periodsCount = 3, .shortening = true};
  ExtensionMethods::SafeSetText(timeValue, ExtensionMethods::GetTimeString(left, style));
}

// The choice of a plant

void WindowChain::ForgetChoice() {
  // The group must permit an empty selection before the last toggle can go off. Choosed ignores
  // switching off, so the index is cleared here by hand.
  if (toggleGroup) toggleGroup->allowsNone = true;
  for (engine::Toggle* toggle : toggles) toggle->SetValue(false);
  rewardSelected_ = -1;
}

void WindowChain::Choosed(int32_t plant, bool on) {
  // Changing from one plant to another also switches the old toggle off; only the one switched on
  // counts.
  if (!on) return;
  rewardSelected_ = plant;
  // From now on a plant stays chosen: tapping it again must not leave the group empty while
  // rewardSelected_ still points to it.
  if (toggleGroup) toggleGroup->allowsNone = false;
  // Copies the resource id of the choice into the sixth step. Plant 2, for example, is read from
  // place 8 and written to place 5, and Collect then pays place 5 with no special case.
  RewardAt(Chain(), chosenPlant)->SetResourceId(RewardAt(Chain(), firstChoice + plant)->ResourceId());
  UpdateUI();
}

void WindowChain::DrawChoice() {
  // The true forces the owned mark, as with 0 steps climbed no order would earn it.
  for (int32_t i = 0; i < std::ssize(itemsChoose); i++)
    itemsChoose[i]->Initialize({RewardAt(Chain(), firstChoice + i), int32_t{0}, true});
}

// Showing

void WindowChain::UpdateUI() {
  DataRewardCounter* chain = Chain();
  if (!chain) return;
  const bool ready = Farm()->ChainAdsRewardReady();
  const int32_t climbed = chain->Counter();
  // The plant is chosen only at the very end: all six steps climbed and the reward ready. A
  // shorter chain that is ready can be collected without a choice.
  const bool choosing = ready && climbed == steps;

  // Hidden in one case only: all steps are climbed but the reward is not ready yet. The text below
  // is shown in just that case.
  ExtensionMethods::SafeSetGOstate(buttonAction, ready || climbed < steps);
  // Below six steps the button can be pressed at once; at six it waits for a plant.
  UTExtensions::SafeSetInteractable(buttonAction, climbed < steps || rewardSelected_ >= 0);
  ExtensionMethods::SafeSetText(
      textButton, ExtensionMethods::Translate(ready ? "chain_button_reward" : "chain_button_next"));
  ExtensionMethods::SafeSetGOstate(buttonIcon, !ready);
  // The caption moves aside by 70 while the advert icon shares the button with it.
  ExtensionMethods::SafeSetAnchoredPosition(textButton, {ready ? 0.0f : 70.0f, 9, 0});

  ExtensionMethods::SafeSetGOstate(text, !ready && climbed == steps);
  ExtensionMethods::SafeSetGOstate(title1, !ready);
  ExtensionMethods::SafeSetText(title2,
                                ExtensionMethods::Translate(ready ? "chain_title_reward" : "chain_title2"));
  ExtensionMethods::SafeSetGOstate(subtitle1, ready);
  SetHeight(subtitle1, choosing ? 280 : 200);
  ExtensionMethods::SafeSetGOstate(subtitle2, choosing);
  ExtensionMethods::SafeSetGOstate(itemsParentChoose, choosing);
  SetHeight(itemsParent, choosing ? 130 : ready ? -50 : -200);
  const float scale = choosing ? 0.8f : 1;
  ExtensionMethods::SafeSetScale(itemsParent, {scale, scale, 1});
  // While climbing, all six steps are shown. Once ready, only the climbed ones remain, and never
  // the sixth, whose place the choice takes: 3 climbed draw 3, 6 climbed draw 5.
  DrawSteps(ready ? std::min(chosenPlant, climbed) : steps);
}

// Brings the row to the wanted length, removing surplus items from the end, refreshing those that
// stay and creating what is lacking. An item's index is therefore also the place of its reward.
void WindowChain::DrawSteps(int32_t count) {
  while (std::ssize(items_) > count) {
    items_.back()->DestroySelf();
    items_.pop_back();
  }
  for (int32_t i = 0; i < count; i++) {
    const Params parameters{RewardAt(Chain(), i), Chain()->Counter()};
    if (i < std::ssize(items_)) {
      items_[i]->Initialize(parameters);
    } else if (auto* item =
                   ExtensionMethods::Create<ItemChain>(UIItemType::ItemChain, itemsParent, parameters)) {
      items_.push_back(item);
    }
  }
}

// Climbing and collecting

void WindowChain::ButtonAction() {
  if (Farm()->ChainAdsRewardReady()) return Collect();
  ReferencePriceAds* advert = Chain()->Reference()->adsPrice;
  // Nothing is paid or climbed when the chain is full or has no advert. The step itself is taken
  // in OnAdsComplete.
  if (Chain()->Counter() < steps && advert) advert->Pay(Payer(), {this, &WindowChain::OnAdsComplete}, 1);
}

void WindowChain::OnAdsComplete(bool watched) {
  if (!watched) return ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::AdsError});
  // The farm is told of every advert watched to its end, even if no step is left to climb.
  Farm()->AdsComplete();
  // An advert may end late: by then the chain may be collected, or complete.
  if (Chain()->Counter() < steps) Farm()->ChainStep();
  UpdateUI();
}

void WindowChain::Collect() {
  DataRewardCounter* chain = Chain();
  const int32_t climbed = chain->Counter();
  // A full chain is not paid before a plant is chosen, because place 5 would still hold whatever
  // id it had.
  if (climbed == steps && rewardSelected_ < 0) return;
  for (int32_t i = 0; i < climbed; i++) {
    ReferenceRewardUniversal* reward = RewardAt(chain, i);
    // Only the last three climbed steps get a popup: of 6 these are places 3, 4 and 5. With 2
    // climbed the bound is -1, so both are told of.
    if (i >= climbed - popups) GiftPopup::Send(reward);
    reward->Do(Payer(), {}, 1);
  }
  if (auto* profile = As<ProfileBase>(Payer())) profile->SaveSoon();
  // Sent after the loop, which reads the rewards of the chain as it stands.
  ExtensionsBase::Reaction(StaticType::UI, Message::RemakeChain);
  ForgetChoice();
  // The choices are otherwise drawn only once, at the start, so they are refreshed here after the
  // chain has been told to change.
  DrawChoice();
  UpdateUI();
}

void WindowChain::Describe(engine::Type& type) {
  type.Field("itemsParent", &WindowChain::itemsParent);
  type.Field("itemsParentChoose", &WindowChain::itemsParentChoose);
  type.Field("buttonAction", &WindowChain::buttonAction);
  type.Field("buttonIcon", &WindowChain::buttonIcon);
  type.Field("textButton", &WindowChain::textButton);
  type.Field("chainID", &WindowChain::chainID);
  type.Field("timeValue", &WindowChain::timeValue);
  type.Field("timeCaption", &WindowChain::timeCaption);
  type.Field("itemClock", &WindowChain::itemClock);
  type.Field("text", &WindowChain::text);
  type.Field("subtitle1", &WindowChain::subtitle1);
  type.Field("subtitle2", &WindowChain::subtitle2);
  type.Field("title1", &WindowChain::title1);
  type.Field("title2", &WindowChain::title2);
  type.Field("toggleGroup", &WindowChain::toggleGroup);
  type.Field("toggles", &WindowChain::toggles);
  type.Field("itemsChoose", &WindowChain::itemsChoose);
}
ENGINE_TYPE(WindowChain)

}  // namespace Morvik
