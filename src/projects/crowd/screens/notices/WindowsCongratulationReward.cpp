/*
 * Shows a reward for a few seconds and then closes. AfterShow stores the reward and the page to
 * return to, and UpdateData fills in the picture and starts the countdown. The button and the
 * countdown both end in OnRewardOk.
 */
#include "projects/crowd/screens/notices/WindowsCongratulationReward.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowsCongratulationReward::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetPress(okButton, this, &WindowsCongratulationReward::OnRewardOk);
}

void WindowsCongratulationReward::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  reward_ = parameters.Get<IPrice>();
  // Without a second page in the request, pageOnClose keeps its present value.
  if (const Page back = parameters.Get<Page>(1); back != Page::None) pageOnClose = back;
  UpdateData();
}

void WindowsCongratulationReward::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // A countdown left running could close a later showing too early.
  wait_.Stop();
}

void WindowsCongratulationReward::UpdateData() {
  // Without a reward the countdown does not start either.
  if (!reward_) return;
  ExtensionMethods::SafeSetSprite(rewardIcon, reward_->Icon());
  if (rewardCaptionText && reward_->TextLeft().empty()) {
    DebugTools::Error(DebugSubject::DEV1,
                      "reward with id {0} has empty lefttext. It require to show congratulation captionn!",
                      reward_->Id());
    rewardCaptionText->SetText(ExtensionMethods::Translate("caption_you_got") + " " +
                               ExtensionMethods::Translate(reward_->TextRight()));
  }
  // If the window is filled again while it waits, the old countdown ends and the full time begins
  // anew.
  wait_.Stop();
  Start(Wait(), &wait_);
}

Routine WindowsCongratulationReward::Wait() {
  // A timeCount of 0 or below still waits one second, while 3 waits three.
  co_await Seconds(static_cast<float>(std::max(timeCount, 1)));
  OnRewardOk();
}

void WindowsCongratulationReward::OnRewardOk() {
  // Button and countdown may both arrive; the one that finds the window off screen does nothing.
  if (onScreen) Close();
}

void WindowsCongratulationReward::Describe(engine::Type& type) {
  type.Field("okButton", &WindowsCongratulationReward::okButton);
  type.Field("rewardCaptionText", &WindowsCongratulationReward::rewardCaptionText);
  type.Field("rewardIcon", &WindowsCongratulationReward::rewardIcon);
  type.Field("timeCount", &WindowsCongratulationReward::timeCount);
}
ENGINE_TYPE(WindowsCongratulationReward)

}  // namespace Morvik
