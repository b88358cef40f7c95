#include "data/statistics/Stats.h"

#include "engine/objects/Type.h"

namespace Morvik {

void Stats::IncrementStat(const std::string& playerId, const std::string& stat, double delta) {
  stats_[playerId][stat] += delta;
}

void Stats::SetStat(const std::string& playerId, const std::string& stat, double value) {
  stats_[playerId][stat] = value;
}

double Stats::GetStat(const std::string& playerId, const std::string& stat, double) {
  const Counts* counts = stats_.find(playerId);
  const double* count = counts ? counts->find(stat) : nullptr;
  return count ? *count : 0;
}

void Stats::ClearStats(const std::string& playerId) {
  if (Counts* counts = stats_.find(playerId)) counts->clear();
}

ENGINE_TYPE(Stats)

}  // namespace Morvik
