/*
 * Turns a click into a payment of the action's price, and the answer to it into a reward.
 * WhenStarted resolves the action by its id, and without one a click does nothing more than the
 * base button does. OnClick fixes the multiplier and hands over to a Viewing, which holds what it
 * needs from the button. Its OnPay then pays the reward and tells the UI, or warns.
 */
#include "services/ads/UIButtonADS.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/stats/Settings.h"
#include "economy/offers/ReferenceActionBase.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "screens/messages/IGameInformer.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"
#include "world/events/ReferenceGameEvent.h"

namespace Morvik {

// One click until its answer. The button may be gone by then, with its part of the UI.
class UIButtonADS::Viewing : public engine::Object {
 public:
  // Copies the settings, so that OnPay never has to touch the button. The button's
  // referenceAction_ must not be null here; OnClick checks it first.
  Viewing(UIButtonADS* button, float rewardMultiply)
      : actionId_(button->actionId),
        strKeyOnFail_(button->strKeyOnFail),
        showWindow_(button->showWindow),
        showNotification_(button->showNotification),
        messageOnComplete_(button->messageOnComplete),
        warningParams_(button->warningParams),
        toHide_(button->oneTimeUse ? button->object : nullptr),
        reward_(button->referenceAction_->Reward()),
        rewardMultiply_(rewardMultiply) {}

  void OnPay(bool result) {
    if (!result) return Warn(strKeyOnFail_);
    if (toHide_) toHide_->SetActive(false);
    IPrice* reward = reward_;
    if (rewardMultiply_ != 1) {
      // Works on a clone, because SetAmount on the action's own reward would change it for later
      // clicks too. A reward of 50 with a multiplier of 3 pays 150 and leaves the 50 as it was.
      reward = reward->Clone();
      reward->SetAmount(reward->Amount() * rewardMultiply_);
    }
    // A reward is an IPrice as well, so it is handed out through Pay, with an empty callback.
    reward->Pay(Payer(), {}, 1);

    if (showWindow_ && UI()) {
      // Passes the local reward, not reward_, so that the window shows the multiplied amount. The
      // notification below does the same.
      UI()->Reaction(Message::RequestPage, {Page::CongratulationUniversal, UI()->CurrentPage(), reward});
    }
    if (showNotification_ && OptionalServices::GameInformer()) {
      GameInformer()->Create("base", 1, {reward->Icon(), reward->TextLeft()});
    }
    if (messageOnComplete_ != Message{-1})
      ExtensionsBase::Reaction(StaticType::UI, messageOnComplete_, {actionId_});
  }

  void Warn(const std::string& text) {
    // Tests the key and not the text, so an empty strKeyOnFail silences both callers.
    if (!strKeyOnFail_.empty())
      ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {text, warningParams_});
  }

 private:
  const std::string actionId_, strKeyOnFail_;
  const bool showWindow_, showNotification_;
  const Message messageOnComplete_;
  const Ref<MessageBoxParams> warningParams_;
  const Link<engine::SceneObject> toHide_;
  const Ref<IPrice> reward_;
  const float rewardMultiply_;
};

void UIButtonADS::WhenStarted() {
  UIButtonBase::WhenStarted();
  referenceAction_ = ExtensionsBase::GetRef<ReferenceActionBase>(ReferenceType::Actions, actionId);
  if (!amountText || !referenceAction_) return;
  // Shows the plain amount; the bonuses are checked at the click and don't appear here.
  amountText->SetText((amountWithPlus ? "+" : "") + referenceAction_->Reward()->GetAmountString(Payer()));
}

void UIButtonADS::OnClick() {
  UIButtonBase::OnClick();
  if (!referenceAction_) return;
  float rewardMultiply = 1;
  for (GameEventProcessor& bonus : additionalBonus) {
    // Running bonuses compound: counts of 2 and 3 give 6. The product is fixed at the click, so a
    // bonus that ends before the answer still counts.
    if (bonus.Check()) rewardMultiply *= bonus.Reference()->settings->Get(SettingName::Count)->current;
  }
  auto* viewing = New<Viewing>(this, rewardMultiply);
  // After a Pay that returns true the rest is left to OnPay; a false return is warned about here.
  if (referenceAction_->Price()->Pay(Payer(), {viewing, &Viewing::OnPay}, 1)) return;
  viewing->Warn(ExtensionMethods::Translate(strKeyOnFail));
}

void UIButtonADS::Describe(engine::Type& type) {
  type.Field("actionId", &UIButtonADS::actionId);
  type.Field("strKeyOnFail", &UIButtonADS::strKeyOnFail);
  type.Field("showWindow", &UIButtonADS::showWindow);
  type.Field("showNotification", &UIButtonADS::showNotification);
  type.Field("additionalBonus", &UIButtonADS::additionalBonus);
  type.Field("amountText", &UIButtonADS::amountText);
  type.Field("amountWithPlus", &UIButtonADS::amountWithPlus);
  type.Field("oneTimeUse", &UIButtonADS::oneTimeUse);
  type.Field("messageOnComplete", &UIButtonADS::messageOnComplete);
  type.Field("warningParams", &UIButtonADS::warningParams);
}
ENGINE_TYPE(UIButtonADS)

}  // namespace Morvik
