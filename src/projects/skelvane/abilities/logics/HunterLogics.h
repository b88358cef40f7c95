#pragma once

#include <vector>

#include "projects/skelvane/abilities/logics/AbilityLogic.h"

namespace Morvik {

// The logics of the hunters' abilities. Each runs on every client, for that client's copy of the unit.

// A charge at a cry that he has answered in time. Each one makes a head strike more likely, and adds a fit to
// his next infection.
class TimeBonusAlertMan : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;

 protected:
  void Finish(IBonusActor* bonusActor) override;
};

// Dazes the survivor whom he has hit. Its counter is the chance of that, in percent.
class TimeBonusHeadStrike : public AbilityLogic {
 public:
  explicit TimeBonusHeadStrike(IBonusActor* bonusActor);
  void Begin(IBonusActor* bonusActor) override;
  // For the victim's own logic, when the daze is over.
  void CustomEnd(IUnitController* target) override;
};

// Spends the counter of the charges on an infection.
class TimeBonusInfection : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

// Its counter says how far his stench spreads.
class TimeBonusAmbre : public AbilityLogic {
 public:
  void IncrementCounter(int32_t delta) override;
};

// The speed that a drink gives ends with this.
class TimeBonusDrink : public AbilityLogic {
 protected:
  void Finish(IBonusActor* bonusActor) override;
};

// Each footprint that he has read adds Pursuit for the rest of the match.
class TimeBonusPursuit : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

// He is faster, and leaves bloody footprints that he can follow himself.
class TimeBonusOwnBlood : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;

 protected:
  void Finish(IBonusActor* bonusActor) override;
};

// He is faster, and the survivors' trails last longer.
class TimeBonusHuntingSettings : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;

 protected:
  void Finish(IBonusActor* bonusActor) override;

 private:
  std::vector<Link<IUnitController>> tracked_;  // a survivor who spawns meanwhile is not among them
};

// Makes every free survivor cry out within the next seconds.
class TimeBonusFearSettings : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

// Sends its target into a panic.
class TimeBonusFrighten : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

// Haunts its target. Its Count is the chance, in percent, that this ends in a strike.
class TimeBonusMemories : public AbilityLogic {
 public:
  TimeBonusMemories();
  void Begin(IBonusActor* bonusActor) override;
};

// Weakens its target for the rest of the match.
class TimeBonusFavorite : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

// Opens the page on which the player chooses a corner of the map.
class TimeBonusTeleport : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

}  // namespace Morvik
