/*
 * Shows the reward for the place in RewardPlace and pays it out at the press of a button.
 * AfterShow finds the reward or closes the window, so Claim can rely on the DataTop and its
 * reference wherever reward_ is set. RewardPlace also carries the state: above zero a reward is
 * waiting, and Claim writes -1 once it is paid.
 */
#include "online/leaderboards/views/WindowTournamentReward.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/records/Data.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "online/leaderboards/DataTop.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// Needs a place of at least 1, since 0 would wrap round below the first index. With three colours
// place 1 takes index 0 and place 7 takes index 2; with none the image stays as it is.
void PaintByPlace(engine::Image* image, const std::vector<engine::Color>& colors, int64_t place) {
  if (!colors.empty())
    ExtensionMethods::SafeSetColor(image, colors[std::min<size_t>(place, colors.size()) - 1]);
}

}  // namespace

void WindowTournamentReward::WhenCreated() {
  Window::WhenCreated();
  // Bound at creation, so that showing the window again doesn't bind it again.
  UTExtensions::SafeSetPress(okButton, this, &WindowTournamentReward::Claim);
}

void WindowTournamentReward::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  dataTop_ = parameters.Get<DataTop>();
  ReferenceRewardsPlace* table =
      dataTop_ && dataTop_->Reference() ? dataTop_->Reference()->Rewards() : nullptr;
  reward_ = table && dataTop_->RewardPlace > 0 ? table->GetByPlace(dataTop_->RewardPlace) : nullptr;
  if (!reward_) return Close();

  const int64_t place = dataTop_->RewardPlace;
  ExtensionMethods::SafeSetText(placeText,
                                engine::Text::Format(ExtensionMethods::Translate("label_place"), place));
  ExtensionMethods::SafeSetText(tournamentText, ExtensionMethods::Translate(dataTop_->ReferenceId()));
  ExtensionMethods::SafeSetText(rewardText, reward_->GetAmountString(Payer()));
  PaintByPlace(imageMain, mainColors, place);
  PaintByPlace(imageShadow, shadowColors, place);
}

void WindowTournamentReward::Claim() {
  if (!reward_ || dataTop_->RewardPlace <= 0) return;  // a second tap
  reward_->Pay(Payer(), {}, 1);
  // Without this a second tap would pay again, as reward_ stays set.
  dataTop_->RewardPlace = -1;
  if (Data* score = dataTop_->Reference()->DataScore()) score->Reset(Payer());
  dataTop_->LastPlace = 0;
  dataTop_->Send();
  Close();
}

void WindowTournamentReward::Describe(engine::Type& type) {
  type.Field("tournamentText", &WindowTournamentReward::tournamentText);
  type.Field("placeText", &WindowTournamentReward::placeText);
  type.Field("rewardText", &WindowTournamentReward::rewardText);
  type.Field("imageMain", &WindowTournamentReward::imageMain);
  type.Field("imageShadow", &WindowTournamentReward::imageShadow);
  type.Field("okButton", &WindowTournamentReward::okButton);
  type.Field("mainColors", &WindowTournamentReward::mainColors);
  type.Field("shadowColors", &WindowTournamentReward::shadowColors);
}
ENGINE_TYPE(WindowTournamentReward)

}  // namespace Morvik
