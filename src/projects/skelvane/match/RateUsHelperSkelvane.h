#pragma once

#include "data/references/ReferenceGetter.h"
#include "services/rateus/RateUsHelperBase.h"

namespace Morvik {

// Asks for a rating once the player has finished three battles since the day's first visit to the hub.
class RateUsHelperSkelvane : public RateUsHelperBase {
 public:
  ReferenceGetter dataBattles{ReferenceType::Longs, "longs.battles"};
  // The day of the year of that first visit, and the number of battles at the time.
  ReferenceGetter lastDayShowedLong{ReferenceType::Longs, "longs.lastDay.battles"};
  ReferenceGetter lastDayButtlesCountLong{ReferenceType::Longs, "longs.lastDay.battles.count"};

  void Init(IPayer* payer, Dictionary* dictionary) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
