/*
 * Counts the points, money and experience of a match up from zero and reveals what they have
 * earned. UpdateResultPoints resets the texts and starts CountPoints, which runs over many frames
 * and is tracked by counting_. On its way counter_ records the last milestone passed, with -1 for
 * none. FinishCount then turns that index into the box, the layout and the energy bonus, and
 * brings up the claim button.
 */
#include "projects/skelvane/screens/result/WindowResultSkelvane.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/prices/IPrice.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/match/GameResult.h"
#include "projects/skelvane/match/MatchPay.h"
#include "projects/skelvane/screens/boxes/LootBoxesReward.h"
#include "projects/skelvane/screens/result/ItemLootRewardInfo.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

// Moves a shown number towards its target by a share that depends on the frame time. From 0 to
// 1000 with a delta of 0.02 the share is 0.04, so 40 is shown next. The step is at least 1, or the
// count would stall near its end, and at most 100; the outer minimum keeps it from passing the
// target.
float WindowResultSkelvane::CountTowards(float shown, float target) {
  const float aim = engine::Maths::Lerp(shown, target, 2 * engine::Client::Current().clock.Delta());
  return std::min(target, shown + std::clamp(engine::Maths::Round(aim) - shown, 1.0f, 100.0f));
}

void WindowResultSkelvane::ShowCount(engine::TextGraphic* text, double count) {
  ExtensionMethods::SafeSetText(text, engine::ToText(engine::Maths::ToInt64(count)));
}

// The first entry with the ID wins, and an ID without an entry gets 3.
int32_t WindowResultSkelvane::GetIndex(const std::string& lootboxID) const {
  for (LootBoxIndex* entry : lootBoxesIndexes) {
    if (entry->lootboxID == lootboxID) return entry->index;
  }
  return 3;
}

void WindowResultSkelvane::UpdateLootRewardsInfo() {
  const auto& boxes = GetDatas<DataLootBoxesUniversal>(ReferenceType::LootBoxes)->ItemsSorted();
  size_t filled = 0;
  // Walks the sorted boxes from the last to the first, skips those without a positive cost and
  // stops when the items are full.
  for (auto record = boxes.rbegin(); record != boxes.rend() && filled < lootInfoItems.size(); ++record) {
    auto* box = As<DataLootBoxUniversal>(record->Get());
    if (box->Reference()->cost > 0) lootInfoItems[filled++]->UpdateData(box);
  }
}

void WindowResultSkelvane::UpdateMultiplierBadge() {
  // A match that is paid later keeps that of its day.
  const double multiplier = currentResult_->Modifier() / MatchPay::Modifier(1);
  const int32_t step = MatchPay::BadgeIndex(multiplier);
  if (battleCoeffImage) {
    battleCoeffImage->SetSprite(battleCoeffSprites.at(step));
    // Steps 0, 1 and 2 give heights of 120, 140 and 160.
    As<engine::Rectangle>(battleCoeffImage->transform)->SetHeight(120 + 20 * static_cast<float>(step));
  }
  ExtensionMethods::SafeSetGOstate(battleCoeffImage, multiplier > 1);
  ExtensionMethods::SafeSetGOstate(battleCoeffIcon, multiplier > 1);
  ExtensionMethods::SafeSetText(
      resultBonusValue, engine::Text::Format("+{0}%", engine::Maths::RoundToInt32((multiplier - 1) * 100)));
}

void WindowResultSkelvane::UpdateResultPoints() {
  UpdateMultiplierBadge();
  for (engine::TextGraphic* counter : {resultPoints, resultMoney, resultExpa, plusCardsText})
    ShowCount(counter, 0);
  // A count still running from before would go on writing to the same texts.
  counting_.Stop();
  const auto amountOf = [](IPrice* price) {
    return price ? static_cast<float>(price->GetAmount(Payer(), 1)) : 0;
  };
  const float points = amountOf(currentResult_->ScoresVisual());
  Start(CountPoints(points, amountOf(currentResult_->Money()), amountOf(currentResult_->Expa())), &counting_);
  // The task gets whole points: 250.7 adds 250.
  TaskDispatcher()->Increment("tasks.pointsSession", std::trunc(points));
}

Routine WindowResultSkelvane::CountPoints(float points, float money, float experience) {
  // A working copy: PassMilestone erases from it, while lootInfoItems stays whole and is indexed
  // by counter_.
  openMilestones_ = lootInfoItems;
  counter_ = -1;
  for (engine::Rectangle* part : noResultDisables) ExtensionMethods::SafeSetGOstate(part, false);
  ExtensionMethods::SafeSetGOstate(extraButtonGO, !currentResult_->RewardsOnADS().empty());
  if (extraRewardButton && extraRewardButton->object->IsActive())
    UTExtensions::SafeAnimate(viewExtraReward, UIAnimationEvent::Open);

  if (points > 0) {
    float shownPoints = 0, shownMoney = 0, shownExperience = 0;
    // The points alone decide when the loop ends. Money and experience may lag behind by then, so
    // all three are set to their totals below.
    while (shownPoints < points) {
      ShowCount(resultPoints, shownPoints = CountTowards(shownPoints, points));
      ShowCount(resultExpa, shownExperience = CountTowards(shownExperience, experience));
      ShowCount(resultMoney, shownMoney = CountTowards(shownMoney, money));
      PassMilestone(shownPoints);
      co_await NextFrame();
    }
    ShowCount(resultPoints, points);
    ShowCount(resultExpa, experience);
    ShowCount(resultMoney, money);
    // After two milestones counter_ is 1, the index of the second item.
    if (counter_ >= 0) lootInfoItems[counter_]->SetToggle(true);
    co_await NextFrame();
    for (UTView* counter : {viewSoft, viewExp, viewCards})
      UTExtensions::SafeAnimate(counter, UIAnimationEvent::Click);
  }
  FinishCount();
}

// At most one in each frame.
void WindowResultSkelvane::PassMilestone(float points) {
  const auto passed = std::ranges::find_if(openMilestones_, [&](ItemLootRewardInfo* milestone) {
    return MatchPay::EarnsBox(points, milestone->Cost());
  });
  if (passed == openMilestones_.end()) return;
  // Erased so that the next frame doesn't count it again. As counter_ merely goes up by one, it
  // names the right item only if the cheaper ones come first in lootInfoItems.
  openMilestones_.erase(passed);
  counter_++;
}

void WindowResultSkelvane::FinishCount() {
  ShowCards(extra_ ? MatchPay::cardsForAdvert : 0);
  const bool hasBox = counter_ >= 0;
  if (pointsPlace) pointsPlace->SetAnchoredPosition(hasBox ? rewardsPos : noRewardsPos);
  for (engine::Rectangle* part : noResultDisables) ExtensionMethods::SafeSetGOstate(part, hasBox);
  if (Rewards()) Rewards()->SetReward(counter_);

  // From the third milestone on, the character gets some rest back. The cells are then redrawn by
  // OnViewEnds when this animation ends, otherwise right here.
  if (viewRewardEnergy && counter_ > 1) {
    Character()->IncrementRest(0.25f);
    viewRewardEnergy->PlayAnimation(UIAnimationEvent::Click);
  } else {
    UpdateEnergy();
  }
  UTExtensions::SafeAnimate(viewRewardCard, UIAnimationEvent::Click);
  ShowClaimButton();
  UTExtensions::SafeAnimate(viewReward, UIAnimationEvent::Open);
}

// The extra is added only to a result that has cards; without them the text shows 0.
void WindowResultSkelvane::ShowCards(int32_t extra) {
  IPrice* cards = currentResult_->Cards();
  ShowCount(plusCardsText, cards ? cards->Amount() + extra : 0);
}

void WindowResultSkelvane::ShowClaimButton() {
  if (!completeButtonPlace) return;
  // Looks at the button's own switch, which CountPoints and AfterPayAds set, and not at the state
  // of its parents.
  const bool hasOffer = extraButtonGO && extraButtonGO->object->IsActiveSelf();
  const bool hasReward = currentResult_->GetPoints(Payer()) > 0;
  ExtensionMethods::SafeSetText(claimCaption,
                                ExtensionMethods::Translate(hasReward ? "result_claim" : "result_leave"));
  completeButtonPlace->SetAnchoredPosition(hasOffer ? buttonPlacePos : noButtonPlacePos);
  completeButtonPlace->object->SetActive(true);
}

}  // namespace Morvik
