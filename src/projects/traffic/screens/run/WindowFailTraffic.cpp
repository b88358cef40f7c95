/*
 * Shows the share of the way that was driven and leads on to one of two ends. AfterShow decides
 * whether a revive is offered and starts its countdown. A revive goes through OnReviveClick to the
 * payment and comes back in OnPay, which asks for the game page; OK goes back to the base page,
 * asks for an advert and reports the run. The buttons are switched off while either is under way.
 */
#include "projects/traffic/screens/run/WindowFailTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "screens/hud/BattleResult.h"
#include "services/ads/RequestADSType.h"
#include "services/analytics/AnalyticsBase.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowFailTraffic::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetComplete(okButton, this, &WindowFailTraffic::OnOkClick);
  UTExtensions::SafeSetComplete(reviveButton, this, &WindowFailTraffic::OnReviveClick);
}

void WindowFailTraffic::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // A button that sends "ads" as a message does the same as reviveButton.
  if (message == Message::ButtonClicked && parameters.Get<std::string>() == "ads") OnReviveClick();
}

void WindowFailTraffic::SetInteractable(bool state) {
  UTExtensions::SafeSetInteractable(okButton, state);
  UTExtensions::SafeSetInteractable(reviveButton, state);
}

void WindowFailTraffic::AfterShow(const Params& parameters) {
  constexpr int32_t farEnough = 51;
  Window::AfterShow(parameters);
  // An earlier OK or revive has left the buttons switched off, and its countdown could still be
  // running.
  SetInteractable(true);
  offer_.Stop();
  // Cut to a whole number, not rounded: 0.505 gives 50 and no offer, 0.515 gives 51 and the offer.
  const auto percent = static_cast<int32_t>(parameters.Get<float>() * 100);
  if (percent < farEnough) {
    ExtensionMethods::SafeSetGOstate(tapText, true);
    ExtensionMethods::SafeSetGOstate(reviveParent, false);
  } else {
    ExtensionMethods::SafeSetTrigger(animator, "ReviveButton");
    Start(OfferRevive(reviveTime), &offer_);
  }
  ExtensionMethods::SafeSetText(completedText, std::to_string(percent) + "%");
  // Kept for the report in OnOkClick; going on after a revive sends none from here.
  data_ = parameters.Get<engine::Dictionary>();
}

Routine WindowFailTraffic::OfferRevive(float time) {
  constexpr float hinted = 0.85f;  // of the time, from which on he may also go home
  ExtensionMethods::SafeSetGOstate(reviveParent, true);
  ExtensionMethods::SafeSetGOstate(tapText, false);
  // With 5 seconds, tapText appears once less than 4.25 are left, after about 0.75. A time of 0 or
  // less skips the loop, so nothing is divided by it, and the offer goes at once.
  for (float left = time; left > 0;) {
    left -= engine::Client::Current().clock.Delta();
    if (left / time < hinted) ExtensionMethods::SafeSetGOstate(tapText, true);
    ExtensionMethods::SafeSetFill(reviveProgress, left / time);
    co_await engine::FrameEnd();
  }
  ExtensionMethods::SafeSetGOstate(reviveParent, false);
}

void WindowFailTraffic::OnReviveClick() {
  // Switched off before the payment starts, so that neither button can be pressed meanwhile. OnPay
  // switches them on again if the result is false.
  SetInteractable(false);
  if (!reviveAds->Pay(Payer(), {this, &WindowFailTraffic::OnPay}, 1))
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning);
}

void WindowFailTraffic::OnPay(bool result) {
  if (!result) {
    SetInteractable(true);
    return ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning);
  }
  // Without this the countdown would go on changing the offer after it has been taken.
  offer_.Stop();
  ExtensionMethods::SafeSetGOstate(reviveParent, false);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::GameMode, true});
  // The counter is optional: without a reference id it isn't looked up.
  if (auto* count = endBattleCount.referenceId.empty() ? nullptr : endBattleCount.GetData<DataLong>())
    count->Set(0);
}

void WindowFailTraffic::Close(float, const Params&) {
  // While the buttons are switched off, closing does nothing, so it can't cut into a payment or
  // send the messages of OnOkClick twice.
  if (okButton && okButton->interactable) OnOkClick();
}

void WindowFailTraffic::OnOkClick() {
  SetInteractable(false);
  const auto send = [](Message message, const Params& parameters) {
    ExtensionsBase::Reaction(StaticType::UI, message, parameters);
  };
  send(Message::RequestPage, {Page::Base});
  send(Message::ToHangar, {BattleResult::Defeat, Page::None});
  send(Message::RequestADS, {BattleResult::Defeat, std::string("common"), RequestADSType::Interstitial});
  // Comes after the messages, and only if AfterShow was given a dictionary.
  if (data_) AnalyticsBase::Report("level_finish", data_);
}

void WindowFailTraffic::Describe(engine::Type& type) {
  type.Field("completedText", &WindowFailTraffic::completedText);
  type.Field("okButton", &WindowFailTraffic::okButton);
  type.Field("reviveButton", &WindowFailTraffic::reviveButton);
  type.Field("reviveProgress", &WindowFailTraffic::reviveProgress);
  type.Field("reviveParent", &WindowFailTraffic::reviveParent);
  type.Field("reviveTime", &WindowFailTraffic::reviveTime);
  type.Field("reviveAds", &WindowFailTraffic::reviveAds);
  type.Field("tapText", &WindowFailTraffic::tapText);
  type.Field("endBattleCount", &WindowFailTraffic::endBattleCount);
}
ENGINE_TYPE(WindowFailTraffic)
ENGINE_TYPE(WindowReviveTraffic)

}  // namespace Morvik
