#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class IPayer;

// A game's say in whether adverts may be shown now; its game manager offers it.
class IInterstitialChecker : public virtual engine::Interface {
 public:
  virtual bool Check(IPayer* payer) = 0;
};

}  // namespace Morvik
