#pragma once

#include <string>
#include <utility>

#include "engine/objects/Event.h"
#include "services/ads/providers/AdsLogicBase.h"

namespace Morvik {

// Base of the logics of all networks.
class AdsLogicId : public AdsLogicBase {
 public:
  const std::string placementId;
  const std::string platformId;        // of the network's unit
  const engine::Event<bool> callback;  // hears whether an advert counts as watched

  AdsLogicId(std::string placementId, std::string platformId, engine::Event<bool> callback)
      : placementId(std::move(placementId)),
        platformId(std::move(platformId)),
        callback(std::move(callback)) {}

  // Begins to listen to its network.
  virtual void Subscribe() {}
};

}  // namespace Morvik
