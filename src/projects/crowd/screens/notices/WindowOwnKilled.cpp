/*
 * Shows the result of a lost match and settles it on the way out. AfterShow keeps both crowds,
 * updates the battle statistics and fills in the labels. Close then pays through Reward, finishes
 * the player's crowd, and asks for the hub and an advertisement before the base window closes. The
 * crowd kept by AfterShow is what Close pays from, so showing has to come first.
 */
#include "projects/crowd/screens/notices/WindowOwnKilled.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "data/stats/Settings.h"
#include "data/values/DataLong.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "services/ads/RequestADSType.h"
#include "ui/views/UTExtensions.h"
#include "world/events/ReferenceGameEvent.h"

namespace Morvik::CROWD {

namespace {

// An event that does not pass its check leaves the factor at 1, the plain single payment. One that
// passes needs a Count among its settings, since that is read directly.
float TimesOf(GameEventProcessor& event) {
  return event.Check() ? event.Reference()->settings->Get(SettingName::Count)->current : 1;
}

// A part of a payment is a whole one.
template <class Reward>
void PayTimes(Reward* reward, IPayer* payer, float times) {
  // The counter is compared with the unrounded number: 2.5 pays at 0, 1 and 2, so three times; 1
  // pays once and 0 not at all.
  for (int32_t paid = 0; static_cast<float>(paid) < times; paid++) {
    if (!reward) {
      DebugTools::Error(DebugSubject::DEV1, "OUR PLAYER IS NULL");
    } else {
      reward->Get(payer, {});
    }
  }
}

}  // namespace

void WindowOwnKilled::WhenCreated() {
  Window::WhenCreated();
  // The lambda lets the button call Close with its default arguments.
  UTExtensions::SafeSetPress(okButton, this, [this] { Close(); });
}

void WindowOwnKilled::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ownDataUnit_ = parameters.Get<PlayerCrowd>(0);
  killerDataMember_ = parameters.Get<PlayerCrowd>(1);
  // The statistics change as soon as the window is shown, before the check for the player's crowd,
  // and so do not depend on it.
  if (auto* wins = dataWinsContinuous.GetData<DataLong>()) wins->Reset(Payer());
  if (auto* battles = battlesCountData.GetData<DataLong>()) battles->Increment(1);
  if (killerDataMember_) {
    ExtensionMethods::SafeSetText(killerNickNameText, killerDataMember_->Name());
    ExtensionMethods::SafeSetColor(killerNickNameText, killerDataMember_->Color());
    ExtensionMethods::SafeSetColor(coloredImage, killerDataMember_->Color());
  }
  // The killer is already filled in by now; without the player's own crowd only the place and the
  // amounts keep their old texts.
  if (!ownDataUnit_) return;
  ExtensionMethods::SafeSetText(topPositionText, engine::ToText(ownDataUnit_->Position()));
  if (auto* place = ownDataUnit_->RewardPlace())
    ExtensionMethods::SafeSetText(rewardAmountText, place->GetAmountString(Payer()));
  if (auto* money = ownDataUnit_->Reward())
    ExtensionMethods::SafeSetText(moneyAmountText, money->GetAmountString(Payer()));
}

void WindowOwnKilled::Close(float timeout, const Params&) {
  // Off screen, a call neither pays nor sends the messages again.
  if (!onScreen) return;
  // The way to the hub takes the crowd away.
  Reward(1);
  if (ownDataUnit_) ownDataUnit_->Final(false);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS,
                           {RequestADSType::Interstitial, std::string("fail")});
  // The base window gets the timeout but not the parameters of this call.
  Window::Close(timeout);
}

// The two events work independently. With a count of 1, a money event whose Count is 2 and no
// active event for the place, the money is paid twice and the place reward once.
void WindowOwnKilled::Reward(float count) {
  PayTimes(ownDataUnit_ ? ownDataUnit_->Reward() : nullptr, Payer(), TimesOf(rewardEventProcessor) * count);
  PayTimes(ownDataUnit_ ? ownDataUnit_->RewardPlace() : nullptr, Payer(), TimesOf(expEventProcessor) * count);
}

void WindowOwnKilled::Describe(engine::Type& type) {
  type.Field("topPositionText", &WindowOwnKilled::topPositionText);
  type.Field("killerNickNameText", &WindowOwnKilled::killerNickNameText);
  type.Field("rewardAmountText", &WindowOwnKilled::rewardAmountText);
  type.Field("moneyAmountText", &WindowOwnKilled::moneyAmountText);
  type.Field("coloredImage", &WindowOwnKilled::coloredImage);
  type.Field("okButton", &WindowOwnKilled::okButton);
  type.Field("rewardEventProcessor", &WindowOwnKilled::rewardEventProcessor);
  type.Field("expEventProcessor", &WindowOwnKilled::expEventProcessor);
  type.Field("dataWinsContinuous", &WindowOwnKilled::dataWinsContinuous);
  type.Field("battlesCountData", &WindowOwnKilled::battlesCountData);
}
ENGINE_TYPE(WindowOwnKilled)

}  // namespace Morvik::CROWD
