/*
 * Collects the hunter's successes until a failure, the limit or the clock calls Finish, which
 * passes the count to Result. A success or failure must name the hunter in its parameters, because
 * without a local one Result closes the run but sends no upgrade. The count is cleared last, after
 * it has been sent.
 */
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageUpgrade.h"

#include "combat/interaction/IActor.h"
#include "core/helpers/ExtensionMethods.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/network/MatchEvents.h"

namespace Morvik {

void InteractiveProcessorMGCageUpgrade::Success(const Params& parameters) {
  InteractiveProcessorMGCage::Success(parameters);
  if (successes >= Cage::maxUpgrade) Finish(parameters.Get<IActor>());
}

void InteractiveProcessorMGCageUpgrade::Failure(const Params& parameters) {
  InteractiveSimpleProcessorManaged::Failure(parameters);
  Finish(parameters.Get<IActor>());
}

void InteractiveProcessorMGCageUpgrade::Simulate(const Params& parameters) {
  ability = parameters.Get<ReferenceAbility>();
  successes = 5 + ExtensionMethods::GetRnd(7);
  // The hurdles get harder, as the draws must exceed 0, 1, 2 and 3 in turn, but a missed one
  // doesn't end the series: draws of 3, 1, 4 and 2 add two successes.
  for (int32_t hurdle = 0; hurdle < 4; hurdle++) successes += ExtensionMethods::GetRnd(5) > hurdle;
  Trace("MGCageUpgrade simulate {0}", successes);
}

void InteractiveProcessorMGCageUpgrade::TimerComplete(IActor* hunter) {
  if (!hunter || !hunter->IsLocal()) return;
  InteractiveSimpleProcessorManaged::TimerComplete(hunter);
  Finish(hunter);
}

void InteractiveProcessorMGCageUpgrade::Finish(IActor* hunter) { Result({this, ability, hunter, successes}); }

void InteractiveProcessorMGCageUpgrade::Result(const Params& parameters) {
  IActor* hunter = parameters.Get<IActor>();
  if (hunter && hunter->IsLocal()) {
    // A missing cage only prevents the sending; the base class still gets its result.
    if (cage) MapEvents::SendCageUpgrade({.cage = cage->ID(), .successes = successes});
    InteractiveSimpleProcessorManaged::Result(parameters);
  }
  SetAvailable(false);
  successes = 0;
}

void InteractiveProcessorMGCageUpgrade::Describe(engine::Type& type) {
  type.Field("cage", &InteractiveProcessorMGCageUpgrade::cage);
}
ENGINE_TYPE(InteractiveProcessorMGCageUpgrade)

}  // namespace Morvik
