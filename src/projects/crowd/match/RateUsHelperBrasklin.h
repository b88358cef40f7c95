#pragma once

#include "services/rateus/RateUsHelperBase.h"

namespace Morvik {

// Asks for a rating on a day with three wins.
class RateUsHelperBrasklin : public RateUsHelperBase {
 public:
  std::string dataWinDailyId = "longs.wins.daily";

  void Init(IPayer* payer, Dictionary* dictionary) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
