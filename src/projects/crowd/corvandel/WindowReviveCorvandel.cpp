/*
 * Runs a countdown during which the player may pay to go on. AfterShow starts it, and its end
 * sends PlayerDie. A successful payment stops it and sends Respawn instead. OnRevive and AfterPay
 * share isWatching_ with the countdown, which holds still while it is set.
 */
#include "projects/crowd/corvandel/WindowReviveCorvandel.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::CORVANDEL {

void WindowReviveCorvandel::WhenStarted() {
  UTWindow::WhenStarted();
  UTExtensions::SafeSetPress(buttonRevive, this, &WindowReviveCorvandel::OnRevive);
}

void WindowReviveCorvandel::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  isWatching_ = false;
  // A countdown left from an earlier show would otherwise run on beside the new one and send its
  // own PlayerDie.
  revivePlay_.Stop();
  Start(UpdateReviveTimer(), &revivePlay_);
}

void WindowReviveCorvandel::AfterHide(const Params& parameters) {
  UTWindow::AfterHide(parameters);
  revivePlay_.Stop();
}

Routine WindowReviveCorvandel::UpdateReviveTimer() {
  constexpr float step = 0.1f;
  // 5 seconds make 50 steps, and 0.25 seconds round up to 3. The small deduction keeps a rounding
  // error just above a whole number from adding a step. With a time of 0 the loop is skipped and
  // PlayerDie follows at once.
  const int32_t steps = static_cast<int32_t>(std::ceil(reviveTime / step - 0.001f));
  for (int32_t left = steps; left > 0; left -= isWatching_ ? 0 : 1) {
    ExtensionMethods::SafeSetFill(imageFillRevive, static_cast<float>(left) / static_cast<float>(steps));
    co_await Seconds(step);
  }
  ExtensionMethods::SafeSetFill(imageFillRevive, 0);
  ExtensionsBase::Reaction(StaticType::UI, Message::PlayerDie);
}

void WindowReviveCorvandel::OnRevive() {
  if (!onScreen || isWatching_) return;
  // This must be set before Pay. If the answer came during the call, setting it afterwards would
  // freeze the countdown.
  isWatching_ = true;
  adsRevivePrice->Pay(Payer(), {this, &WindowReviveCorvandel::AfterPay}, 1);
}

void WindowReviveCorvandel::AfterPay(bool result) {
  isWatching_ = false;
  // After a failed payment the countdown goes on from where it stood, and the button works again.
  if (!result || !onScreen) return;
  constexpr float seconds = 2;
  // Stopped before Respawn, or the countdown would still end in PlayerDie.
  revivePlay_.Stop();
  ExtensionsBase::Reaction(StaticType::UI, Message::Respawn);
  ExtensionsBase::Reaction(StaticType::UI, Message::BattleMessageRequest,
                           {afterReviveTextKey, std::string(), seconds});
  ExtensionMethods::SafePlay(soundOnRevive);
}

void WindowReviveCorvandel::Describe(engine::Type& type) {
  type.Field("buttonRevive", &WindowReviveCorvandel::buttonRevive);
  type.Field("imageFillRevive", &WindowReviveCorvandel::imageFillRevive);
  type.Field("reviveTime", &WindowReviveCorvandel::reviveTime);
  type.Field("afterReviveTextKey", &WindowReviveCorvandel::afterReviveTextKey);
  type.Field("adsRevivePrice", &WindowReviveCorvandel::adsRevivePrice);
  type.Field("soundOnRevive", &WindowReviveCorvandel::soundOnRevive);
}
ENGINE_TYPE(WindowReviveCorvandel)

}  // namespace Morvik::UI::CORVANDEL
