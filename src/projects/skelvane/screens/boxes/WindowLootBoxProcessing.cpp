/*
 * Opens a held box: it asks for payment, waits for the answer with a time limit, then plays the
 * reveal and lets the player collect. Each showing gets its own number, which the answer and the
 * time limit compare before they act. Success runs the reveal routine, while refusal or a long
 * wait shows a warning and frees the collect button. Some animations are chained through one
 * completion handler, and both routines are stopped when the window hides.
 */
#include "projects/skelvane/screens/boxes/WindowLootBoxProcessing.h"

#include <algorithm>
#include <array>
#include <string>
#include <utility>

#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/prices/IPrice.h"
#include "engine/content/Resources.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/screens/boxes/ItemLootBoxReward.h"
#include "projects/skelvane/screens/boxes/LootBoxReward.h"
#include "projects/skelvane/screens/boxes/LootBoxStates.h"
#include "screens/start/UserSteps.h"
#include "ui/lists/ListItem.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

namespace {

constexpr engine::Vector2 chestToPlaces{0, 250};
// A full alpha of 1 is gone after 1 / 5 = 0.2 seconds.
constexpr float fadePerSecond = 5;

// The result is an index into the model list of LootBoxReward, so both must keep the same order.
// "lootboxes.3" gives 0 and "lootboxes.1" gives 2; an unknown id makes find return the end, which
// gives 3.
int32_t ModelOf(const std::string& boxId) {
  constexpr std::array models = {"lootboxes.3", "lootboxes.2", "lootboxes.1"};  // any other box has the next
  return static_cast<int32_t>(std::ranges::find(models, boxId) - models.begin());
}

}  // namespace

void WindowLootBoxProcessing::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(buttonGet, this, &WindowLootBoxProcessing::OnGetClick);
  // The three views share one handler, which tells them apart by the view it is given.
  for (UTView* own : {view, chestView, waiterView})
    UTExtensions::SafeSetComplete(own, this, &WindowLootBoxProcessing::OnViewAnimationComplete);
}

void WindowLootBoxProcessing::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  UserSteps::Send(12, "open_lootbox_and_get_reward");
  dataLootBox_ = parameters.Get<DataLootBoxUniversal>();
  // Tested before Pay, so a box that isn't held is never paid for.
  if (!dataLootBox_ || !LootBoxStates::IsHeld(dataLootBox_)) return OnRefused();
  DebugTools::Warning(DebugSubject::DEV1, "Open box: {0}", dataLootBox_->ReferenceId());
  // The answer to an earlier opening of the same box, whose window was left, must not be shown for this one.
  const auto opening = ++openings_;
  UTExtensions::SafeAnimate(waiterView, UIAnimationEvent::Open);
  dataLootBox_->Pay(Payer(), {this, [this, opening](bool success, std::vector<Ref<IPrice>> rewards) {
                                // The same window object is used for later openings, so being on
                                // screen is not enough: if opening is 3 and openings_ has reached
                                // 4, the answer belongs to an earlier show.
                                if (!onScreen || opening != openings_) return;
                                success ? OnRewardsGot(std::move(rewards)) : OnRefused();
                              }});
  // Kept in waiting_ so that an answer or the hiding of the window can end the countdown.
  Start(LimitWait(opening), &waiting_);
}

// The box is his, and so is what the backend will draw: the next reading of the inventory brings it.
Routine WindowLootBoxProcessing::LimitWait(int32_t opening) {
  co_await Seconds(longestWait);
  // Running out doesn't cancel the opening. Its number stays the same, so a successful answer that
  // comes later, with the window still on screen, starts the reveal after all.
  if (onScreen && opening == openings_) Free(delayedWarning);
}

void WindowLootBoxProcessing::AfterHide(const Params& parameters) {
  WindowSkelvane::AfterHide(parameters);
  // The routines stop before the model and the items are destroyed; a reveal still running would
  // go on throwing rewards into a hidden window. The button and the group are put back to hidden
  // for the next opening.
  revealing_.Stop();
  waiting_.Stop();
  if (lootBoxReward_) engine::Scenes::Destroy(lootBoxReward_->object);
  ListItem::DestroyAll(items_);
  ExtensionMethods::SafeSetGOstate(buttonGet, false);
  ExtensionMethods::SafeSetAlpha(rewardsGroup, 0);
}

void WindowLootBoxProcessing::OnRewardsGot(std::vector<Ref<IPrice>> rewards) {
  // Ends the countdown first, or the warning about a delay could appear in the middle of the show.
  waiting_.Stop();
  Start(Reveal(std::move(rewards)), &revealing_);
}

// The record has put the box back.
void WindowLootBoxProcessing::OnRefused() {
  waiting_.Stop();
  Free(refusedWarning);
}

// He can leave the page.
void WindowLootBoxProcessing::Free(MessageBoxParams* warning) {
  UTExtensions::SafeAnimate(waiterView, UIAnimationEvent::Deselect);
  ExtensionMethods::SafeSetGOstate(buttonGet, true);
  ExtensionsBase::Reaction(StaticType::UI, Message::Alert, {warning});
}

void WindowLootBoxProcessing::UpdateButtons() {
  ExtensionMethods::SafeSetGOstate(buttonGet, dataLootBox_ && dataLootBox_->IsCompleted());
}

// The show

Routine WindowLootBoxProcessing::Reveal(std::vector<Ref<IPrice>> rewards) {
  // The steps run in a fixed sequence: the model appears, the chest opens after one second, and
  // the rewards start half a second later, when the lid has had time to move.
  UTExtensions::SafeAnimate(waiterView, UIAnimationEvent::Deselect);
  ExtensionMethods::SafePlay(soundLootBoxOpen);
  ExtensionMethods::SafeSetAlpha(rewardsGroup, 1);
  ShowModel();
  co_await Seconds(1);
  UTExtensions::SafeAnimate(chestView, UIAnimationEvent::Open);
  co_await Seconds(0.5f);

  const std::vector<Ref<engine::Rectangle>> places = PlacesFor(rewards.size());
  // The smaller of the two counts keeps places[i] in range.
  for (int32_t i = 0; i < std::min(std::ssize(rewards), std::ssize(places)); i++) {
    ThrowReward(rewards[i], i, places[i]->AnchoredPosition());
    // The pauses grow: 0.1 seconds after the first reward, 0.13 after the second and 0.22 after
    // the fifth.
    co_await Seconds(0.1f + 0.03f * static_cast<float>(i));
  }

  // Fades by frame time, so the speed doesn't depend on the frame rate: a frame of 0.02 seconds
  // takes off 0.1. The group is tested again after each wait, and max keeps alpha from falling
  // below 0, which ends the loop.
  while (rewardsGroup && rewardsGroup->alpha > 0) {
    rewardsGroup->alpha =
        std::max(0.0f, rewardsGroup->alpha - fadePerSecond * engine::Client::Current().clock.Delta());
    co_await NextFrame();
  }
  ExtensionMethods::SafePlay(soundLootboxHide);
  UTExtensions::SafeAnimate(chestView, UIAnimationEvent::Close);
  // Comes last, so that on this path the player can collect only after the whole show.
  ExtensionMethods::SafeSetGOstate(buttonGet, true);
}

void WindowLootBoxProcessing::ShowModel() {
  if (!lootBoxReward_)
    lootBoxReward_ =
        Instantiate(engine::Resources::Load<LootBoxReward>("Prefabs/LootBoxes/lootboxes.reward"));
  // Without the prefab the show goes on, only without a model.
  if (!lootBoxReward_) return;
  // SetReward(index) leaves other models on, so the one from an earlier opening has to be switched
  // off first.
  lootBoxReward_->SetReward(-1);
  lootBoxReward_->SetReward(ModelOf(dataLootBox_->ReferenceId()));
}

// An even number of rewards leaves the middle free.
std::vector<Ref<engine::Rectangle>> WindowLootBoxProcessing::PlacesFor(size_t count) const {
  // Works on a copy, so points keeps its order for the next opening.
  std::vector<Ref<engine::Rectangle>> places = points;
  if (count % 2 != 0 || places.size() < 9) return places;
  // Dropping the middle leaves points 1 to 8. The swaps exchange neighbouring pairs and give 3, 4,
  // 1, 2, 7, 8, 5, 6, so two rewards land on points 3 and 4. The highest index touched is 7, hence
  // the minimum of nine points above.
  places.erase(places.begin());
  for (const size_t i : {0, 1, 4, 5}) std::swap(places[i], places[i + 2]);
  return places;
}

void WindowLootBoxProcessing::ThrowReward(IPrice* reward, int32_t index, const engine::Vector2& place) {
  ExtensionMethods::SafePlay(soundLootboxReward);
  // The item is told its place shifted by chestToPlaces: for a place of (100, -50) it gets (100,
  // 200). Its parent is what moves to the place itself.
  auto* item = ExtensionMethods::Create<ItemLootBoxReward>(UIItemType::ItemLootBoxReward, itemsPlace,
                                                           {reward, index, place + chestToPlaces});
  if (!item) return;
  As<engine::Rectangle>(item->Rect()->Parent())->SetAnchoredPosition(place);
  items_.push_back(item);
}

// Links the animations: the opened chest starts Custom1 on the main view, the opened waiter goes
// over to Select until Free or Reveal deselects it, and the end of Actuate collects the rewards.
void WindowLootBoxProcessing::OnViewAnimationComplete(UTView* completed, UIAnimationEvent event) {
  if (completed == chestView && event == UIAnimationEvent::Open)
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Custom1);
  if (completed == waiterView && event == UIAnimationEvent::Open)
    waiterView->PlayAnimation(UIAnimationEvent::Select);
  if (completed == view && event == UIAnimationEvent::Actuate) GetRewards();
}

void WindowLootBoxProcessing::OnGetClick() {
  // With no animation started there is no completion event, so the rewards are collected at once.
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate)) GetRewards();
}

void WindowLootBoxProcessing::GetRewards() {
  // Actuate can finish after the window was left, and must not pull the player to another page
  // then.
  if (!onScreen) return;
  // Free shows the same button, so this also runs after a refusal or a long wait.
  if (dataLootBox_) dataLootBox_->OnComplete();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base, Page::Base});
}

void WindowLootBoxProcessing::Describe(engine::Type& type) {
  type.Field("itemsPlace", &WindowLootBoxProcessing::itemsPlace);
  type.Field("points", &WindowLootBoxProcessing::points);
  type.Field("buttonGet", &WindowLootBoxProcessing::buttonGet);
  type.Field("rewardsGroup", &WindowLootBoxProcessing::rewardsGroup);
  type.Field("chestView", &WindowLootBoxProcessing::chestView);
  type.Field("waiterView", &WindowLootBoxProcessing::waiterView);
  type.Field("soundLootBoxOpen", &WindowLootBoxProcessing::soundLootBoxOpen);
  type.Field("soundLootboxReward", &WindowLootBoxProcessing::soundLootboxReward);
  type.Field("soundLootboxHide", &WindowLootBoxProcessing::soundLootboxHide);
  type.Field("refusedWarning", &WindowLootBoxProcessing::refusedWarning);
  type.Field("delayedWarning", &WindowLootBoxProcessing::delayedWarning);
  type.Field("longestWait", &WindowLootBoxProcessing::longestWait);
  type.Method("UpdateButtons", &WindowLootBoxProcessing::UpdateButtons);
}
ENGINE_TYPE(WindowLootBoxProcessing)

}  // namespace Morvik
