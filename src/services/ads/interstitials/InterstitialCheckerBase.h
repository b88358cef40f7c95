#pragma once

#include "services/ads/interstitials/IInterstitialChecker.h"

namespace Morvik {

// Allows everything; the checkers of the games derive from it.
class InterstitialCheckerBase : public engine::Object, public virtual IInterstitialChecker {
 public:
  bool Check(IPayer*) override { return true; }
};

}  // namespace Morvik
