#pragma once

#include <string>

#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// A part of a reward that is paid bit by bit. What the player hasn't received yet is kept in a record of its
// own, that of the resource with ".owed" behind its id. So he gets it at the next start if the game is cut
// off before.
class OwedReward : public ReferencePriceResource {
 public:
  OwedReward(std::string resourceId, double reward)
      : ReferencePriceResource(ReferenceType::Resources, std::move(resourceId), -reward) {
    category = "owed";
  }

  void Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) override;

  // In the place of what was kept for this resource before.
  static void Keep(const std::string& resourceId, double reward);
  // Besides what was kept.
  static void Add(const std::string& resourceId, double reward);
  static void PayAll(IPayer* payer);
};

}  // namespace Morvik
