/*
 * Shows one social network page with its reward, and handles the tap that follows it. UpdateData
 * binds the row to a DataSocialNetwork and listens for its changes, so the two button places
 * follow its Got flag. The first tap takes the reward and every tap opens the page. Apart from
 * that, the view runs through a chain of animations, each started when the one before it ends.
 */
#include "projects/skelvane/screens/people/ItemSocialNetwork.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceName.h"
#include "economy/prices/IPrice.h"
#include "economy/prices/Reports.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "online/backend/items/DataSocialNetwork.h"
#include "online/backend/items/ReferenceSocialNetwork.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemSocialNetwork::WhenCreated() {
  ItemSkelvane::WhenCreated();
  UTExtensions::SafeSetPress(socialButton, this, &ItemSocialNetwork::OnClickSocialButton);
  UTExtensions::SafeSetComplete(view, this, &ItemSocialNetwork::OnViewAnimationComplete);
}

void ItemSocialNetwork::Initialize(const Params& parameters) {
  SetIndex(parameters.Get<int32_t>());
  UpdateData(parameters.Get<DataSocialNetwork>());
}

void ItemSocialNetwork::UpdateData(DataSocialNetwork* record) {
  // Without a record the row keeps the one it has, along with its subscription.
  if (!record) return;
  // The row may be given another record later. If it stayed subscribed to the old one, changes
  // there would go on refreshing this row, and binding the same record twice would add the
  // callback twice.
  if (socialData_) socialData_->OnChangedItem.Remove(this, &ItemSocialNetwork::UpdateButtonStates);
  socialData_ = record;
  record->OnChangedItem.Add(this, &ItemSocialNetwork::UpdateButtonStates);

  ReferenceSocialNetwork* page = record->Reference();
  ExtensionMethods::SafeSetText(socialName, ExtensionMethods::Translate(page->GetString({"name"})));
  ExtensionMethods::SafeSetText(socialDescription,
                                ExtensionMethods::Translate(page->GetString({"description"})));
  ExtensionMethods::SafeSetSprite(socialIcon, page->GetSprite());
  // A page may have no reward, and a reward may have no resource to take an icon from, so each is
  // checked by itself.
  if (IPrice* reward = page->Reward()) {
    if (ReferenceName* currency = reward->ReferenceResource())
      ExtensionMethods::SafeSetSprite(getResourceIcon, currency->GetSprite());
    ExtensionMethods::SafeSetText(getAmountText, ExtensionMethods::ToFormatNumber(reward->Amount(), 3));
  }
  UpdateButtonStates();
}

void ItemSocialNetwork::UpdateButtonStates() {
  // Just one of the two places is shown: the first until the reward is taken, the second
  // afterwards. socialData_ must be set by now, as it is read without a check.
  ExtensionMethods::SafeSetGOstate(buttonGetPlace, !socialData_->Got);
  ExtensionMethods::SafeSetGOstate(buttonGoToPlace, socialData_->Got);
}

void ItemSocialNetwork::SetAnimationState(UIAnimationEvent event) {
  // The running animation is stopped first, so the new event doesn't compete with the chain in
  // OnViewAnimationComplete.
  if (UTExtensions::SafeKillAnimations(view)) view->PlayAnimation(event);
}

void ItemSocialNetwork::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  // Delay leads to Open, and Open to Custom1, where the chain ends. A row that starts with Delay
  // therefore waits before it opens, and one that starts with Open skips the wait and the sound.
  if (event == UIAnimationEvent::Open) view->PlayAnimation(UIAnimationEvent::Custom1);
  if (event != UIAnimationEvent::Delay) return;
  view->PlayAnimation(UIAnimationEvent::Open);
  // The sound goes with the start of Open, and only for pages whose reference has draw set.
  if (socialData_ && socialData_->Reference()->draw) ExtensionMethods::SafePlay(soundOpen);
}

void ItemSocialNetwork::OnClickSocialButton() {
  if (!socialData_) return;
  ReferenceSocialNetwork* page = socialData_->Reference();
  // The order of the conditions matters: Pay isn't called once Got is set, and a reward is
  // reported only after Pay has succeeded. The page below opens in any case, so later taps work as
  // a plain link.
  if (!socialData_->Got && socialData_->Pay(Payer(), {}) && page->Reward()) ReportReward(page->Reward());
  engine::Client::Current().Of<engine::Device>().OpenAddress(page->url);
  Reports::SendEvent("social_follow", {{"url", page->url}, {"account_level", Reports::AccountLevel()}});
  UpdateButtonStates();
}

void ItemSocialNetwork::ReportReward(IPrice* reward) {
  const bool isHard = reward->ResourceId() == hardResourceId;
  // Only the two currencies are reported. A reward in any other resource is still paid, but ends
  // here without an event.
  if (!isHard && reward->ResourceId() != softResourceId) return;
  Reports::SendCurrency(isHard ? "hard_currency" : "soft_currency", "social_reward",
                        socialData_->ReferenceId(), reward->Amount());
}

void ItemSocialNetwork::Describe(engine::Type& type) {
  type.Field("socialName", &ItemSocialNetwork::socialName);
  type.Field("socialDescription", &ItemSocialNetwork::socialDescription);
  type.Field("getAmountText", &ItemSocialNetwork::getAmountText);
  type.Field("socialIcon", &ItemSocialNetwork::socialIcon);
  type.Field("getResourceIcon", &ItemSocialNetwork::getResourceIcon);
  type.Field("socialButton", &ItemSocialNetwork::socialButton);
  type.Field("buttonGetPlace", &ItemSocialNetwork::buttonGetPlace);
  type.Field("buttonGoToPlace", &ItemSocialNetwork::buttonGoToPlace);
  type.Field("soundOpen", &ItemSocialNetwork::soundOpen);
  // ReportReward compares this id and the next with the reward's ResourceId, so they have to match
  // the ids of the two currencies or nothing is reported.
  type.Field("hardResourceId", &ItemSocialNetwork::hardResourceId);
  type.Field("softResourceId", &ItemSocialNetwork::softResourceId);
}
ENGINE_TYPE(ItemSocialNetwork)

}  // namespace Morvik
