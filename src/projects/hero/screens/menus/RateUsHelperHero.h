#pragma once

#include "services/rateus/RateUsHelperBase.h"

namespace Morvik {

// Asks for a rating after every so many won stages.
class RateUsHelperHero : public RateUsHelperBase {
 public:
  int64_t targetValue = 7;  // 0: never

  void Init(IPayer* payer, Dictionary* dictionary) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
