#pragma once

#include "data/references/ReferenceGetter.h"
#include "services/ads/interstitials/InterstitialCheckerBase.h"

namespace Morvik {

// Spares new players the adverts.
class InterstitialCheckerSkelvane : public InterstitialCheckerBase {
 public:
  int64_t minBattle = 3;  // adverts start after more battles than this
  ReferenceGetter battlesData{ReferenceType::Longs, "longs.battles"};

  bool Check(IPayer* payer) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
