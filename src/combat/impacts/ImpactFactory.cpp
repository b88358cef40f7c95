/*
 * Chooses the class of an impact by its ImpactType and hands it the delta and, where it runs over
 * time, the seconds and the count. The impact is only made here; it changes nothing until its
 * Begin is called.
 */
#include "combat/impacts/ImpactFactory.h"

#include "combat/impacts/IImpact.h"
#include "combat/impacts/ImpactType.h"
#include "combat/impacts/PeriodicChanger.h"
#include "combat/impacts/PermanentChanger.h"
#include "combat/impacts/TimerChanger.h"
#include "data/stats/Settings.h"
#include "engine/objects/Type.h"

namespace Morvik {

IImpact* ImpactFactory::CreateImpact(const Params& parameters) {
  Settings* delta = parameters.Get<Settings>();
  switch (parameters.Get<ImpactType>()) {
    case ImpactType::Timer:
      return New<TimerChanger>(delta, parameters.Get<float>());
    case ImpactType::Periodic:
      return New<PeriodicChanger>(delta, parameters.Get<float>(), parameters.Get<int32_t>());
    case ImpactType::Permanent:
      return New<PermanentChanger>(delta);
    // ImpactType::None ends here too, so callers must be ready for a null result.
    default:
      return nullptr;
  }
}

ENGINE_TYPE(ImpactFactory)

}  // namespace Morvik
