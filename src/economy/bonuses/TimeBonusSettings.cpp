/*
 * Starts an ability whose duration and cooldown come from a set of stats instead of a plain float,
 * which is why Start goes to Restart directly and not through the base's Start. Begin and End hand
 * the same set to the actor.
 */
#include "economy/bonuses/TimeBonusSettings.h"

#include "core/services/BehaviourBase.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void TimeBonusSettings::Start(IBonusActor* bonusActor, const Params& parameters) {
  // Read from the copy: what was handed in may be the old value of this very field.
  Parameters = Params(parameters);
  settings = Parameters.Get<Morvik::Settings>();
  if (!settings) settings = New<Morvik::Settings>();
  if (!std::exchange(cloned, true)) settings = settings->Clone();
  Target = Parameters.Get<IUnitController>();
  SetDuration(settings->Get(SettingName::Spending)->current);
  // The stat itself becomes the cooldown, so a run writes its progress into this set.
  SetCooldownClamper(settings->Get(SettingName::Cooldown));
  type = Parameters.Get<std::string>();
  Restart(bonusActor);
  SetID(BehaviourBase::GetUniqueID());
}

void TimeBonusSettings::Begin(IBonusActor* bonusActor) {
  Active = true;
  bonusActor->BeginBonus(Type(), {settings});
}

void TimeBonusSettings::End(IBonusActor* bonusActor, const Params&) {
  if (std::exchange(Active, false)) bonusActor->EndBonus(Type(), {settings});
}

}  // namespace Morvik
