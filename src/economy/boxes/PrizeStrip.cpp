#include "economy/boxes/PrizeStrip.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/DataCollection.h"
#include "economy/rewards/WeightedPick.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

constexpr size_t losingEntries = 40;
// Far enough in for a long run, and with entries left behind it.
constexpr int32_t firstWinningPlace = 24;
constexpr int32_t lastWinningPlace = 35;
// By so much less likely is a unit that the player has.
constexpr float ownedPenalty = 50;

// None for a prize that names another reward.
Data* RecordOfPrize(ReferencePrice* prize) {
  auto* records = ExtensionsBase::GetDatas<DataCollection>(prize->ResourceType());
  return records ? records->Find(prize->ResourceId()) : nullptr;
}

}  // namespace

PrizeStrip::PrizeStrip(ReferenceRewardsRandom* table, double openedSoFar) {
  for (ReferenceRewardRandom* row : table->items) Deal(row);
  if (ReferenceRewardRandom* winner = ChooseWinner(openedSoFar)) {
    ArrangeAround(winner);
  } else {
    entries_.clear();
  }
}

void PrizeStrip::Deal(ReferenceRewardRandom* row) {
  ReferenceRewardRandom* entry = row->Clone();
  entry->textLeft = row->textLeft;
  entry->textRight = row->textRight;
  if (row->ResourceType() == ReferenceType::Units) {
    Data* unit = RecordOfPrize(row);
    const int32_t tier = unit ? engine::Maths::ToInt32(unit->AmountValue()) : 0;
    const bool isOwned = unit && unit->Score() > 0;
    if (tier >= 4 && isOwned) return;
    if (tier == 4) tier4_.push_back(entry);
    if (tier == 3) tier3_.push_back(entry);
    entry->textRight = "label_legendary_" + std::to_string(std::max(tier, 0));
    entry->textLeft = isOwned ? "label_lvlup" : "label_new";
    if (isOwned) entry->probability -= ownedPenalty;
  } else {
    entry->icon = "UI/Icons/Res/rewardedCoin";
  }
  const int32_t place = engine::Client::Current().random.Int(0, static_cast<int32_t>(entries_.size()));
  entries_.insert(entries_.begin() + place, entry);
}

ReferenceRewardRandom* PrizeStrip::ChooseWinner(double openedSoFar) {
  std::vector<float> weights;
  for (ReferenceRewardRandom* entry : entries_) weights.push_back(entry->probability);
  if (std::ranges::none_of(weights, [](float weight) { return weight > 0; })) return nullptr;
  const auto isEvery = [&](double nth) { return openedSoFar > 0 && std::fmod(openedSoFar, nth) == 0; };
  if (isEvery(10) && !tier4_.empty()) return ExtensionMethods::RandomElement(tier4_);
  if (isEvery(7) && !tier3_.empty()) return ExtensionMethods::RandomElement(tier3_);
  return entries_[WeightedPick(weights)];
}

void PrizeStrip::ArrangeAround(ReferenceRewardRandom* winner) {
  // A single row fills the strip itself.
  if (entries_.size() > 1)
    std::erase_if(entries_, [&](ReferenceRewardRandom* entry) { return entry == winner; });
  // The likelier a prize is, the more often it runs past: the strip promises no more than the box holds.
  std::vector<float> weights;
  for (ReferenceRewardRandom* entry : entries_) weights.push_back(entry->probability);
  while (entries_.size() < losingEntries) entries_.push_back(entries_[WeightedPick(weights)]);
  winnerIndex_ = engine::Client::Current().random.Int(firstWinningPlace, lastWinningPlace + 1);
  entries_.insert(entries_.begin() + winnerIndex_, winner);

  // Behind a modest prize stands the one that was just missed.
  const Entries& best = tier4_.empty() ? tier3_ : tier4_;
  Data* won = RecordOfPrize(winner);
  if (!best.empty() && (!won || won->AmountValue() < 3))
    entries_.insert(entries_.begin() + winnerIndex_ + 1, ExtensionMethods::RandomElement(best));
}

}  // namespace Morvik
