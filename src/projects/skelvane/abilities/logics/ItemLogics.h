#pragma once

#include "projects/skelvane/abilities/logics/SurvivorLogics.h"

namespace Morvik {

// The logics of items that do more than keep their time.

// The blow is struck by a coroutine of the survivor; this ends what the hunter feels of it.
class TimeBonusClub : public AbilityLogic {
 public:
  void CustomEnd(IUnitController* target) override;
};

// An item whose counter shows the charges that are left.
class TimeBonusTransponder : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

// The same, for what the hunter does to a survivor whom he has just caged.
class PrisonerItemLogic : public TimeBonusTransponder {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

class TimeBonusMuzzle : public PrisonerItemLogic {};
class TimeBonusNomadYellow : public PrisonerItemLogic {};

// In the framework's applier, lockpicks open the ordinary mini-game of the cage.
class TimeBonusLockpicks : public TimeBonusMiniGameCage {};

namespace SKELVANE {

// In the hunt they have a page of their own.
class TimeBonusLockpicks : public TimeBonusMiniGameCage {
 protected:
  Params PageRequest(IBonusActor* bonusActor) override;
};

}  // namespace SKELVANE

}  // namespace Morvik
