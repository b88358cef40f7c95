/*
 * Shows the ranks that a player has gained, one at a time, and pays each when he confirms it.
 * AfterShow takes the reached rank from the parameters, and ShowNextRank picks the one to show. A
 * press on okButton plays the Actuate animation, whose end calls PayAndClose; if SafeAnimate
 * returns false, the press calls it directly. PayAndClose then closes the window or brings up the
 * next rank, and the record behind lastPaidRank carries the progress from one to the other.
 */
#include "projects/skelvane/screens/growth/WindowLevelUpSkelvane.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceIcon.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataLong.h"
#include "economy/prices/Reports.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/ranks/RankSystem.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Clock.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void WindowLevelUpSkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(okButton, this, &WindowLevelUpSkelvane::OnOkClick);
  UTExtensions::SafeSetComplete(view, this, &WindowLevelUpSkelvane::OnViewEnds);
}

void WindowLevelUpSkelvane::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  reachedRank_ = parameters.Get<IRank>();
  turnedAt_.reset();
  if (reachedRank_) ShowNextRank();
}

// Starts right after the recorded level: with 3 recorded and level 6 reached, the turns are 4, 5
// and 6. A negative record counts as 0, so the first turn is level 1. Without a record, or with
// one that isn't behind, the reached rank itself is shown.
void WindowLevelUpSkelvane::ShowNextRank() {
  DataLong* paid = PaidRank();
  const int64_t next = paid ? std::max<int64_t>(paid->Value(), 0) + 1 : reachedRank_->Level();
  rank_ = reachedRank_;
  if (next < reachedRank_->Level()) rank_ = RankSystem()->GetRank(static_cast<int32_t>(next));
  // Levels count from 0, the player's numbers from 1.
  ExtensionMethods::SafeSetText(levelText, engine::ToText(rank_->Level() + 1));
  ShowReward();
}

DataLong* WindowLevelUpSkelvane::PaidRank() {
  return lastPaidRank.IsEmpty() ? nullptr : lastPaidRank.GetData<DataLong>();
}

void WindowLevelUpSkelvane::ShowReward() {
  // There is room for one reward, so the first whose icon loads stands for them all; Pay still
  // pays the whole set.
  for (ReferenceRewardUniversal* reward : rank_->Rewards()->items) {
    auto* sprite = ReferenceIcon::Load<engine::Sprite>(reward->GetIcon());
    if (!sprite) continue;
    ExtensionMethods::SafeSetSprite(rewardImage, sprite);
    ExtensionMethods::SafeSetText(rewardAmount, reward->GetAmountString(Payer()));
    return;
  }
}

void WindowLevelUpSkelvane::OnOkClick() {
  constexpr float toReadIt = 0.5f;  // the second press of a double tap isn't for the next rank
  if (turnedAt_ && engine::Client::Current().clock.Now() - *turnedAt_ < toReadIt) return;
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate)) PayAndClose();
}

void WindowLevelUpSkelvane::OnViewEnds(UTView*, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Actuate) PayAndClose();
}

void WindowLevelUpSkelvane::PayAndClose() {
  // Taking rank_ away first makes a repeated call return at the next line, so one showing can't
  // pay twice.
  IRank* shown = std::exchange(rank_, nullptr);
  if (!shown) return;
  DataLong* paid = PaidRank();
  // A rank at or below the record was paid before: it is shown, but not paid again. The record
  // must move before ShowNextRank runs, or the same rank would come up once more.
  if (!paid || paid->Value() < shown->Level()) {
    if (paid) paid->Set(shown->Level());
    Pay(shown);
  }
  if (!onScreen) return;
  if (shown == reachedRank_) return Close();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  turnedAt_ = engine::Client::Current().clock.Now();
  ShowNextRank();
}

void WindowLevelUpSkelvane::Pay(IRank* rank) {
  rank->Rewards()->Pay(Payer());
  // The script gets the level counted from 0, one less than the number on the window.
  Reports::RunScript("GetLevelUpReward", {{"Level", rank->Level()}});
}

void WindowLevelUpSkelvane::Check(engine::Faults& faults) {
  if (auto* service = OptionalServices::RankSystem<Morvik::RankSystem>(); service && service->showRankOnGot)
    faults.push_back("With showRankOnGot, this window would open over the loading screen");
  if (auto* ranks = GetRefs<ReferenceRanks>(ReferenceType::Ranks); ranks && ranks->instantReward)
    faults.push_back("With instantReward, each rank would be paid twice");
  CheckActuate(faults);
}

void WindowLevelUpSkelvane::Describe(engine::Type& type) {
  type.Field("okButton", &WindowLevelUpSkelvane::okButton);
  type.Field("levelText", &WindowLevelUpSkelvane::levelText);
  type.Field("rewardImage", &WindowLevelUpSkelvane::rewardImage);
  type.Field("rewardAmount", &WindowLevelUpSkelvane::rewardAmount);
  type.Field("lastPaidRank", &WindowLevelUpSkelvane::lastPaidRank);
  type.Rule<&WindowLevelUpSkelvane::Check>();
}
ENGINE_TYPE(WindowLevelUpSkelvane)

}  // namespace Morvik
