/*
 * Counts the score of a flight up on screen and then shows whether the target was reached. Follow
 * decides whether the panel is open and restarts the count when that changes. EachFrame moves
 * time_ towards countTime, draws the score and the bar, and calls ShowVerdict once the time is
 * full. OnPress reads the same time_ to ignore presses that come before the verdict.
 */
#include "projects/traffic/screens/launch/run/PanelTally.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/sound/SoundGetter.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/traffic/launch/run/IStatisticData.h"
#include "projects/traffic/launch/run/ScoreText.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik::UI::ZINTHAR {

void PanelTally::Follow(IStatisticData* statistics) {
  statistics_ = statistics;
  // To open, the driver must be resting; once open, having landed is enough, so the panel stays
  // when he slides on.
  const bool isShown = statistics_ && (object->IsActive() ? HasFlown() : statistics_->IsResting());
  // A repeated call that changes nothing must stop here, or it would start the count anew.
  if (isShown == object->IsActive()) return;
  time_ = 0;
  ExtensionMethods::SafeSetGOstate(textVerdict, false);
  object->SetActive(isShown);
  EachFrame();  // else it would first be drawn with the last attempt's score
}

void PanelTally::OnPress(bool isDown) {
  if (isDown && time_ >= countTime)
    ExtensionsBase::Event(StaticType::Input, Message::Button, {ButtonKey::Return, ButtonMode::Down});
}

bool PanelTally::HasFlown() const { return statistics_->IsLanded() || statistics_->IsResting(); }

void PanelTally::EachFrame() {
  if (!statistics_ || !HasFlown()) return;
  const float before = time_;
  const bool isMeasured = statistics_->IsMeasured();
  // A measured flight that isn't banked has nothing to count, so the time jumps to its end and the
  // verdict comes in the same frame.
  time_ = isMeasured && !statistics_->IsBanked()
              ? countTime
              : std::min(countTime, time_ + engine::Client::Current().clock.Delta());
  const float target = statistics_->Result()->max;
  const float score = statistics_->IsBanked() ? statistics_->ResultShown() : 0;
  // The count slows towards its end: with countTime 1.5 and time_ 0.75, left is 0.5 and 0.75 of
  // the score is shown. For an unmeasured flight left is 0, so the full score is shown while the
  // time still runs.
  const float left = isMeasured ? 1 - time_ / countTime : 0, counted = score * (1 - left * left);
  ExtensionMethods::SafeSetText(textScore, ScoreText(counted, statistics_->Metric()));
  ExtensionMethods::SafeSetFill(imageProgress, target > 0 ? engine::Maths::Clamp01(counted / target) : 1);
  if (time_ < countTime) return;
  ShowVerdict(score);
  // time_ ends on countTime itself, so the exact comparison holds, and the sound and the pulse
  // below come once per count. The verdict above is still refreshed in later frames.
  if (before == countTime) return;
  ExtensionMethods::SafeSetGOstate(textVerdict, true);
  if (statistics_->ResultComplete()) ExtensionMethods::SafePlay(soundReached);
  constexpr float size = 1.25f, seconds = 0.1f;
  const engine::Vector3 rest = engine::Vector3::One();
  if (textVerdict)
    TweenExtensions::TweenScale(textVerdict->transform, {}, rest, rest * size, seconds, TweenMode::PingPong,
                                1);
}

// Skittles may still fall, so it can change.
void PanelTally::ShowVerdict(float score) {
  const bool isReached = statistics_->ResultComplete();
  std::string verdict = ExtensionMethods::Translate(isReached                 ? stringReachedKey
                                                    : statistics_->IsBanked() ? stringMissingKey
                                                                              : statistics_->Missed());
  // Both numbers are rounded before they are subtracted. With a target of 100 and a score of 99.6
  // that leaves 0, and the lower bound makes it 1, so that an unreached target is never said to
  // lack nothing.
  const float missing =
      std::max(1.0f, engine::Maths::Round(statistics_->Result()->max) - engine::Maths::Round(score));
  if (!isReached) verdict = engine::Text::Format(verdict, ScoreText(missing, statistics_->Metric()));
  ExtensionMethods::SafeSetText(textVerdict, verdict);
  ExtensionMethods::SafeSetColor(textVerdict, isReached ? colorReached : colorMissing);
}

void PanelTally::Describe(engine::Type& type) {
  type.Field("textScore", &PanelTally::textScore);
  type.Field("imageProgress", &PanelTally::imageProgress);
  type.Field("textVerdict", &PanelTally::textVerdict);
  type.Field("stringReachedKey", &PanelTally::stringReachedKey);
  type.Field("stringMissingKey", &PanelTally::stringMissingKey);
  type.Field("colorReached", &PanelTally::colorReached);
  type.Field("colorMissing", &PanelTally::colorMissing);
  type.Field("soundReached", &PanelTally::soundReached);
  type.Field("countTime", &PanelTally::countTime);
  type.Method("OnPress", &PanelTally::OnPress);
}
ENGINE_TYPE(PanelTally)

}  // namespace Morvik::UI::ZINTHAR
