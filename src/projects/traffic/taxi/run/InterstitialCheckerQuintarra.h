#pragma once

#include "services/ads/interstitials/InterstitialCheckerBase.h"
#include "services/rateus/RateUsHelperBase.h"

namespace Morvik {

class DataLevels;

// A new player drives some levels without adverts between them.
class InterstitialCheckerQuintarra : public InterstitialCheckerBase {
 public:
  int64_t minLevel = 2;  // the last one without

  bool Check(IPayer* payer) override;

  static void Describe(engine::Type& type);

 private:
  Link<DataLevels> levels_;
};

// Asks for a rating after each fifth level, from the twentieth on.
class RateUsHelperQuintarra : public RateUsHelperBase {
 public:
  void Init(IPayer* payer, Dictionary* dictionary) override;
};

}  // namespace Morvik
