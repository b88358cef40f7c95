/*
 * Turns the points of one match into its pay. SetScores has to come first, or the points count as
 * 0. CalculateResult then caps them, picks a loot box and cards, works out the modifier if none is
 * set, and prepares money, experience and the extras for an advert. GetReward later pays what was
 * prepared in the two reward lists, but not money_ and expa_.
 */
#include "projects/skelvane/match/GameResult.h"

#include "core/services/ExtensionsBase.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/NotImplemented.h"
#include "projects/skelvane/match/MatchPay.h"

namespace Morvik {

namespace {

IPrice* ResourceReward(const std::string& id, double amount) {
  return New<ReferenceRewardUniversal>(ReferenceType::Resources, id, amount);
}

// For a player who has done nothing that counts, the statistics give a reward that can't be computed.
bool HasAmount(IPrice* scores) {
  auto* byStats = As<ReferenceRewardStats>(scores);
  // A price of any other type counts as having an amount; null doesn't.
  return scores && (!byStats || byStats->Stats());
}

double ResultModifier() {
  auto* record =
      ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.resultModificator");
  // A missing record reads as 0, which Modifier raises to 1 and doubles, so the pay is multiplied
  // by 2. A record of 1.5 gives 3.
  return MatchPay::Modifier(record ? record->Value() : 0);
}

}  // namespace

void GameResult::SetOutcome(BattleResult outcome) {
  result_ = outcome;
  caption_ = outcome == BattleResult::Victory ? "label_Victory"
             : outcome == BattleResult::Draw  ? "label_cut_off"
                                              : "label_defeat";
}

IPrice* GameResult::Scores() { return scores_; }

void GameResult::SetScores(IPrice* scores) { scores_ = scores; }

IPrice* GameResult::ScoresVisual() { return scoresVisual_; }

IPrice* GameResult::Cards() { return cards_; }

IPrice* GameResult::Money() { return money_; }

IPrice* GameResult::Expa() { return expa_; }

double GameResult::CalculateResultScores(IPayer* payer) {
  auto* lesson = tutorial.GetData<DataTutorial>();
  const double raw = HasAmount(scores_) ? scores_->GetAmount(payer, 1) : 0;
  // A missing tutorial record counts as a completed one. After the tutorial, 3500 points become
  // 3000 and negative ones become 0; during it the raw points are ignored.
  const double points =
      !lesson || lesson->IsCompleted() ? std::clamp(raw, 0.0, MatchPay::maxPoints) : MatchPay::tutorialPoints;
  // GetPoints reads this price, so it gives 0 until the points have been calculated.
  scoresVisual_ = ResourceReward("resources.scores", points);
  return points;
}

void GameResult::CalculateResult(IPayer* payer, const std::string& unitId) {
  const double points = CalculateResultScores(payer);
  const std::string cardsId = "resources.cards." + unitId;
  // Has to be empty before AddBoxAndCards, because a filled list is taken below to mean that a box
  // was won.
  rewards_.clear();
  AddBoxAndCards(points, cardsId);

  // A pay time of 0 means that no modifier has been set yet.
  if (payTime_ == 0) SetModifier(ResultModifier(), ExtensionsBase::CurrentTime());
  // With 2800 points and a modifier of 2, money is 1400 * 2 = 2800, and an advert adds 1400 more.
  const double money = MatchPay::Money(points, modifier_);
  const double experience = MatchPay::Experience(points, modifier_);
  money_ = ResourceReward("resources.soft", money);
  expa_ = ResourceReward("resources.experience", experience);

  if (points <= 0) return;
  if (!rewards_.empty()) rewardsOnADS_.push_back(ResourceReward(cardsId, MatchPay::cardsForAdvert));
  rewardsOnADS_.push_back(ResourceReward("resources.soft", money * MatchPay::advertShare));
  rewardsOnADS_.push_back(ResourceReward("resources.experience", experience * MatchPay::advertShare));
}

// The boxes are listed cheapest first, so the last one that the points exceed is the best.
void GameResult::AddBoxAndCards(double points, const std::string& cardsId) {
  std::string best;
  auto* boxes = ExtensionsBase::GetDatas<DataLootBoxesUniversal>(ReferenceType::LootBoxes);
  for (DataLootBoxUniversal* box : boxes->ItemsOf<DataLootBoxUniversal>()) {
    // The points must exceed the cost, not just equal it, and a box that costs 0 can't be won.
    if (!MatchPay::EarnsBox(points, box->Reference()->cost)) continue;
    best = box->ReferenceId();
    // The cards stay earned when a dearer box later in the list replaces this one as the best.
    if (best != MatchPay::boxWithCards) continue;
    cards_ = ResourceReward(cardsId, MatchPay::cardsWithBox);
    rewards_.push_back(cards_);
  }
  if (!best.empty()) rewards_.push_back(New<ReferenceRewardUniversal>(ReferenceType::LootBoxes, best, 1));
}

double GameResult::GetPoints(IPayer* payer) { return scoresVisual_ ? scoresVisual_->GetAmount(payer, 1) : 0; }

void GameResult::GetReward(IPayer* payer, const engine::Event<bool>& callback, int64_t count, bool isADS) {
  for (IPrice* reward : rewards_) reward->Pay(payer, callback, count);
  if (!isADS) return;
  for (IPrice* reward : rewardsOnADS_) reward->Pay(payer, callback, count);
}

int64_t GameResult::StarsCount() { throw engine::NotImplemented("GameResult::StarsCount"); }

void GameResult::SetStarsCount(int64_t) { throw engine::NotImplemented("GameResult::SetStarsCount"); }

}  // namespace Morvik
