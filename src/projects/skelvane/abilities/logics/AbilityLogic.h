#pragma once

#include <string>
#include <vector>

#include "economy/bonuses/TimeBonusSettings.h"

namespace Morvik {

class ReferenceAbility;

// Base of the logics that do more than tell their unit when a use begins and ends.
class AbilityLogic : public TimeBonusSettings {
 public:
  // A run that was stopped early comes here again when its time is over; Finish is called only once.
  void End(IBonusActor* bonusActor, const Params& parameters) override;

 protected:
  // Takes back what Begin has done. The unit has been told of the end already.
  virtual void Finish(IBonusActor* /*bonusActor*/) {}

  // The current value of a stat of this use.
  float Stat(SettingName name) { return settings->Get(name)->current; }
  // The stat Accelerate, less Reduction for a unit that limps.
  float Acceleration(IBonusActor* bonusActor);
  // Puts the effect of this logic on its target: on every client, or only where the target is hosted.
  void AffectTarget();
  void AffectTargetWhereHosted();
  // Another logic of the same unit, made on demand; none for an unknown id.
  TimeBonusLogic* Sibling(const std::string& id);

  // From the catalogue; none, or 0, if the ability is missing there.
  static ReferenceAbility* FindAbility(const std::string& id);
  static float StatOf(const std::string& ability, SettingName name);
  // The units of team 0 at this moment.
  static std::vector<Link<IUnitController>> Survivors();
  // Stops the ringing in the ears of a unit that was hit with this ability, and lets it hear the recovery.
  static void EndRinging(ReferenceAbility* ability, IUnitController* unit);
};

}  // namespace Morvik
