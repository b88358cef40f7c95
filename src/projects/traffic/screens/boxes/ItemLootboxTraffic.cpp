/*
 * Shows one loot box with its reward and opens it for its price. Initialize takes the box and the
 * reward; a click runs through TweenOpenBtn, the press animation and OnOpenClick, which pays the
 * price and then calls Grant. From there the animations lead: each one that completes comes back
 * to OnViewComplete, which starts the next until DelayHide clears the place. Without a view, Grant
 * takes the last steps itself.
 */
#include "projects/traffic/screens/boxes/ItemLootboxTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/effects/IEffects.h"
#include "media/tweens/TweenExtensions.h"
#include "screens/pieces/SpawnCoin.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void ItemLootboxTraffic::WhenStarted() {
  UTExtensions::SafeSetComplete(buttonOpen, this, &ItemLootboxTraffic::TweenOpenBtn);
  // Both views share one handler, which tells them apart by their source.
  UTExtensions::SafeSetComplete(view, this, &ItemLootboxTraffic::OnViewComplete);
  UTExtensions::SafeSetComplete(viewReward, this, &ItemLootboxTraffic::OnViewComplete);
}

void ItemLootboxTraffic::WhenEnabled() {
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  UTExtensions::SafeAnimate(viewReward, UIAnimationEvent::Actuate);
}

void ItemLootboxTraffic::WhenDisabled() {
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(viewReward, UIAnimationEvent::Actuate);
}

void ItemLootboxTraffic::Initialize(const Params& parameters) {
  lootbox_ = parameters.Get<DataLootBoxUniversal>();
  reward_ = parameters.Get<IPrice>();
  index_ = parameters.Get<int32_t>();
  UpdateData();
}

void ItemLootboxTraffic::UpdateData() {
  // An item without a reward has nothing to offer and removes itself.
  if (!reward_) return DestroySelf();
  // Money shows its rounded amount, such as +50; any other reward shows one translated text.
  ExtensionMethods::SafeSetText(textReward,
                                IsMoney() ? "+" + engine::ToText(engine::Maths::Round(reward_->Amount()))
                                          : ExtensionMethods::Translate(rewardPartKey));
  ExtensionMethods::SafeSetGOstate(imageRewrad, IsMoney());
  ExtensionMethods::SafeSetGOstate(openedPlace, false);
  ExtensionMethods::SafeSetGOstate(closedPlace, true);
}

void ItemLootboxTraffic::SetLootboxAdvanced(bool advanced) {
  for (engine::SceneObject* look : commonLootboxes) ExtensionMethods::SafeSetGOstate(look, !advanced);
  for (engine::SceneObject* look : advancedLootboxes) ExtensionMethods::SafeSetGOstate(look, advanced);
}

bool ItemLootboxTraffic::Opened() const {
  // True from the press on, before the price is paid. A hidden closed place counts as opened too,
  // as after ShowOpened.
  return opened_ || (closedPlace && !closedPlace->object->IsActiveSelf());
}

// Opening

void ItemLootboxTraffic::TweenOpenBtn() {
  opened_ = true;
  // The price is asked for only when the press animation has ended.
  TweenExtensions::TweenScale(buttonOpen->transform, {this, &ItemLootboxTraffic::OnOpenClick});
}

void ItemLootboxTraffic::OnOpenClick() {
  // A second click may have come during the press.
  if (isGranted_) return;
  // Checked from left to right, so nothing is paid without both a reward and a box. If the payment
  // fails the flag stays false and a later click may try again.
  isGranted_ = reward_ && lootbox_ && lootbox_->GetPrice(false)->Pay(Payer(), {}, 1);
  if (isGranted_) Grant();
  // Sent after a failed payment too; the last value tells the interface which it was.
  ExtensionsBase::Reaction(StaticType::UI, Message::OpenBox, {reward_, transform->Position(), isGranted_});
}

void ItemLootboxTraffic::Grant() {
  // The reward is booked before anything is shown, so it does not depend on the coins or
  // animations finishing.
  reward_->Pay(Payer(), {}, 1);
  ExtensionMethods::SafePlay(soundOnOpen);
  if (IsMoney()) {
    // One coin flies for each full ten: 250 sends 25 coins and 9 sends none, while the amount is
    // passed on separately.
    const SpawnCoin flight{.origin = rectTransform,
                           .count = static_cast<int32_t>(reward_->Amount() / 10),
                           .amount = reward_->GetAmount(Payer(), 1)};
    ExtensionsBase::Reaction(StaticType::UI, Message::SpawnCoin, flight.Write());
  } else if (effectOnGetDetail >= 0 && Effects()) {
    Effects()->Play(effectOnGetDetail, transform->Position(), engine::Quaternion::Identity());
  }
  // If the view plays its click, OnViewComplete goes on from its end. Otherwise no completion
  // would come, so the box is shown open and hidden from here.
  if (UTExtensions::SafeAnimate(view, UIAnimationEvent::Click)) return;
  ShowOpened();
  Start(DelayHide());
}

void ItemLootboxTraffic::ShowOpened() {
  ExtensionMethods::SafeSetGOstate(openedPlace, true);
  ExtensionMethods::SafeSetGOstate(closedPlace, false);
}

void ItemLootboxTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  if (source == viewReward) {
    // The reward's view opens, closes and then rests: no branch answers the end of Actuate, which
    // ends the chain.
    if (event == UIAnimationEvent::Open) source->PlayAnimation(UIAnimationEvent::Close);
    if (event == UIAnimationEvent::Close) source->PlayAnimation(UIAnimationEvent::Actuate);
  } else if (event == UIAnimationEvent::Click) {
    // The look changes when the click animation is over, and the hiding waits for the end of
    // Custom1 after it.
    ShowOpened();
    source->PlayAnimation(UIAnimationEvent::Custom1);
  } else if (event == UIAnimationEvent::Custom1) {
    Start(DelayHide());
  } else if (event == UIAnimationEvent::Open && reward_) {
    source->PlayAnimation(UIAnimationEvent::Hold);
  }
}

Routine ItemLootboxTraffic::DelayHide() {
  // Without hideOnOpen the opened box stays in view, and the reward's view is not played either.
  if (!hideOnOpen) co_return;
  UTExtensions::SafeAnimate(viewReward, UIAnimationEvent::Open);
  co_await Seconds(hideDelay);
  // Both looks go, so the place is left empty; Opened still holds because the closed one is
  // hidden.
  ExtensionMethods::SafeSetGOstate(openedPlace, false);
  ExtensionMethods::SafeSetGOstate(closedPlace, false);
}

void ItemLootboxTraffic::Describe(engine::Type& type) {
  // These strings name the fields for the engine, so the spelling of imageRewrad has to stay the
  // same wherever it is used.
  type.Field("imageRewrad", &ItemLootboxTraffic::imageRewrad);
  type.Field("textReward", &ItemLootboxTraffic::textReward);
  type.Field("rewardPartKey", &ItemLootboxTraffic::rewardPartKey);
  type.Field("commonLootboxes", &ItemLootboxTraffic::commonLootboxes);
  type.Field("advancedLootboxes", &ItemLootboxTraffic::advancedLootboxes);
  type.Field("closedPlace", &ItemLootboxTraffic::closedPlace);
  type.Field("openedPlace", &ItemLootboxTraffic::openedPlace);
  type.Field("buttonOpen", &ItemLootboxTraffic::buttonOpen);
  type.Field("hideOnOpen", &ItemLootboxTraffic::hideOnOpen);
  type.Field("hideDelay", &ItemLootboxTraffic::hideDelay);
  type.Field("effectOnGetDetail", &ItemLootboxTraffic::effectOnGetDetail);
  type.Field("moneyRefId", &ItemLootboxTraffic::moneyRefId);
  type.Field("soundOnOpen", &ItemLootboxTraffic::soundOnOpen);
  type.Field("view", &ItemLootboxTraffic::view);
  type.Field("viewReward", &ItemLootboxTraffic::viewReward);
}
ENGINE_TYPE(ItemLootboxTraffic)

}  // namespace Morvik::UI::TRAFFIC
