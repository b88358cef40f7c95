/*
 * Counts stats in a map of maps, by player and then by stat, and reads rewards out of those
 * counts. Writing creates the entries it needs, while reading leaves the maps as they are. Rewards
 * go through a clone of the authored content that carries the player's counts, which is then
 * settled into a plain amount.
 */
#include "data/statistics/Stats.h"

#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "engine/objects/Type.h"

namespace Morvik {

void Stats::IncrementStat(const std::string& playerId, const std::string& stat, double delta) {
  stats_[playerId][stat] += delta;
}

void Stats::SetStat(const std::string& playerId, const std::string& stat, double value) {
  stats_[playerId][stat] = value;
}

double Stats::GetStat(const std::string& playerId, const std::string& stat, double) {
  // Looks up with find, because indexing would make an unknown player known. A missing player or
  // stat gives 0.
  const Counts* counts = stats_.find(playerId);
  const double* count = counts ? counts->find(stat) : nullptr;
  return count ? *count : 0;
}

void Stats::ClearStats(const std::string& playerId) {
  // Empties only the inner map, so GetReward still answers this player with a reward, now without
  // counts.
  if (Counts* counts = stats_.find(playerId)) counts->clear();
}

IPrice* Stats::GetReward(const std::string& playerId, ReferenceType type, const std::string& rewardId) {
  const Counts* counts = stats_.find(playerId);
  auto* authored = counts ? ExtensionsBase::GetRef<ReferenceRewardStats>(type, rewardId) : nullptr;
  if (!authored) return nullptr;
  // The authored reward is shared content; setting the counts on it directly would show one
  // player's stats to everybody who uses it.
  ReferenceRewardStats* reward = authored->Clone();
  reward->SetDictionary(*counts);
  return reward;
}

IPrice* Stats::GetReward(const std::string& playerId, ReferenceGetter* reward) {
  auto* earned = As<ReferencePrice>(GetReward(playerId, reward->referenceType, reward->referenceId));
  // Callers get an empty reward instead of null for an unknown player or reward, so GetRewards
  // keeps one entry for each reference, in the same order.
  if (!earned) return New<ReferenceRewardStats>();
  return earned->Settled(Payer(), 1);
}

std::vector<Ref<IPrice>> Stats::GetRewards(const std::string& playerId,
                                           std::vector<ReferenceGetter>& rewards) {
  std::vector<Ref<IPrice>> earned;
  for (ReferenceGetter& reward : rewards) earned.push_back(GetReward(playerId, &reward));
  return earned;
}

std::vector<Ref<IPrice>> Stats::GetStats(const std::string& playerId) {
  std::vector<Ref<IPrice>> list;
  const Counts* counts = stats_.find(playerId);
  if (!counts) return list;
  for (const auto& [stat, count] : *counts) {
    // The count travels as the amount of an experience reward, which serves here as a row for
    // display.
    auto* entry = New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.experience", count);
    // A stat without a reference of its own still gets a row, only without this icon and name.
    if (auto* reference = ExtensionsBase::GetRef<ReferenceIcon>(ReferenceType::Stats, stat)) {
      entry->icon = reference->GetIcon();
      entry->textLeft = reference->GetString({"name"});
    }
    list.push_back(entry);
  }
  return list;
}

ENGINE_TYPE(Stats)

}  // namespace Morvik
