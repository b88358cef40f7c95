#pragma once

#include "combat/impacts/IImpactFactory.h"
#include "core/services/StaticBehaviour.h"

namespace Morvik {

class IImpact;

// Makes the impacts that bonuses have on those who take them.
class ImpactFactory : public StaticBehaviour, public virtual IImpactFactory {
 public:
  Morvik::StaticType StaticType() override { return StaticType::ImpactFactory; }
  IImpact* CreateImpact(const Params& parameters) override;
};

}  // namespace Morvik
