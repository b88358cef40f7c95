/*
 * Shows a message with its first reward, and runs the callbacks of the payload when the player
 * accepts. AfterShow stores the payload and fills the window; Accept runs the callback of the
 * first button and starts the Actuate animation; Finish runs the close callback and closes. The
 * end of that animation leads to Finish, or Accept calls it directly if the animation does not
 * start.
 */
#include "screens/rewards/WindowReward.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceName.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

void WindowReward::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(okButton, this, &WindowReward::Accept);
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    // The view reports its other animations here too, such as Open, so only an accepted Actuate
    // may finish the window.
    if (event == UIAnimationEvent::Actuate && isAccepted_) Finish();
  });
}

void WindowReward::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // Cleared at each show, or a window shown again would ignore its button.
  isAccepted_ = false;
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  reward_ = parameters.Get<MessageBoxParams>();
  if (!reward_) return Close();
  UpdateData();
  ExtensionMethods::SafePlay(reward_->SoundOpen());
}

void WindowReward::UpdateData() {
  ExtensionMethods::SafeSetText(captionText, ExtensionMethods::Translate(reward_->Title()));
  ExtensionMethods::SafeSetText(messageText, ExtensionMethods::Translate(reward_->Message()));
  if (const auto& rewards = reward_->Rewards(); !rewards.empty()) {
    IPrice* first = rewards.front();
    if (ReferenceName* resource = first->ReferenceResource())
      ExtensionMethods::SafeSetSprite(rewardIcon, resource->Icon());
    ExtensionMethods::SafeSetText(amountText, first->GetAmountString(Payer()));
  }
  if (!reward_->Buttons().empty())
    ExtensionMethods::SafeSetText(buttonText,
                                  ExtensionMethods::Translate(reward_->Buttons().front()->Text()));
}

void WindowReward::Accept() {
  // The flag is set before the callback runs, so a click that arrives during the callback or the
  // animation returns here.
  if (!reward_ || std::exchange(isAccepted_, true)) return;
  if (!reward_->Buttons().empty()) reward_->Buttons().front()->OnClick()();
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate)) Finish();
}

void WindowReward::Finish() {
  // The close callback may show this window again and replace reward_; the local reference keeps
  // the old payload for its closing sound.
  const Ref<MessageBoxParams> accepted = reward_;
  accepted->OnCloseEvent()();
  ExtensionMethods::SafePlay(accepted->SoundClose());
  Close();
}

void WindowReward::Describe(engine::Type& type) {
  type.Field("okButton", &WindowReward::okButton);
  type.Field("rewardIcon", &WindowReward::rewardIcon);
  type.Field("captionText", &WindowReward::captionText);
  type.Field("messageText", &WindowReward::messageText);
  type.Field("amountText", &WindowReward::amountText);
  type.Field("buttonText", &WindowReward::buttonText);
  type.Field("view", &WindowReward::view);
}
ENGINE_TYPE(WindowReward)

}  // namespace Morvik
