#pragma once

#include <string>
#include <vector>

#include "economy/bonuses/ReferenceBonusGrade.h"

namespace Morvik {

class ReferenceBonusesFarm;

// Computes the grades of the farm's bonuses, a window of them at a time. They end only where their numbers
// grow too large to be stored.
class GradeLadder {
 public:
  // The bonuses that it knows, in the order in which they are computed.
  static std::vector<std::string> BonusIds();
  // The plot of a bonus for the profits of one, or -1.
  static int32_t PlotOf(const std::string& bonusId);
  // From this grade on. The values of a level don't depend on where the window begins.
  static std::vector<Ref<ReferenceBonusGrade>> Grades(const std::string& bonusId, int64_t from,
                                                      const ReferenceBonusesFarm& settings);
};

}  // namespace Morvik
