#pragma once

#include "services/rateus/RateUsHelperBase.h"

namespace Morvik {

// Asks nobody for a rating who has only seen the first few kinds of units.
class RateUsHelperDunmarrows : public RateUsHelperBase {
 public:
  void Init(IPayer* payer, Dictionary* dictionary) override;
};

}  // namespace Morvik
