#pragma once

#include "data/references/ReferenceGetter.h"
#include "services/ads/interstitials/InterstitialCheckerBase.h"
#include "services/rateus/RateUsHelperBase.h"

namespace Morvik {

class DataChallengesVelkarro;

// A new player passes some challenges without adverts between them.
class InterstitialCheckerVelkarro : public InterstitialCheckerBase {
 public:
  int64_t minLevel = 2;  // the last one without

  bool Check(IPayer* payer) override;

  static void Describe(engine::Type& type);

 private:
  Link<DataChallengesVelkarro> levels_;
};

// Asks for a rating each time that so many further challenges have been passed.
class RateUsHelperVelkarro : public RateUsHelperBase {
 public:
  ReferenceGetter longsBattleCount;  // a number among the player's records: the challenges that he has passed
  int64_t showBattlesCount = 6;

  void Init(IPayer* payer, Dictionary* dictionary) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
