#pragma once

#include "engine/objects/Log.h"
#include "services/ads/providers/AdsLogicId.h"

namespace Morvik {

// The logics of a network that isn't connected: never ready, and without an answer.
class AdsLogicIronSource : public AdsLogicId {
 public:
  using AdsLogicId::AdsLogicId;
};

class AdsLogicIronSourceRewarded : public AdsLogicIronSource {
 public:
  using AdsLogicIronSource::AdsLogicIronSource;

  void Show(const Params&) override { engine::Log::Warning(placementId + " Show"); }
};

class AdsLogicIronSourceInterstial : public AdsLogicIronSource {
 public:
  using AdsLogicIronSource::AdsLogicIronSource;
};

}  // namespace Morvik
