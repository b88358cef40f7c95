#pragma once

#include <vector>

#include "core/services/PlainService.h"
#include "units/navigation/IWays.h"

namespace Morvik {

// Knows the ways of the level: the objects with the tag "Way". It looks for them when it starts, and when the
// scene service tells it of a new level or the battle page. Where that service tells nobody, it belongs into
// the map, below another object, so that it ends with that.
class WaysContainer : public PlainService, public virtual IWays {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Ways; }
  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  Way* GetRandom() override;
  Way* GetByIndex(int32_t index) override;
  void FindAllWays();

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  std::vector<Link<Way>> ways_;
};

}  // namespace Morvik
