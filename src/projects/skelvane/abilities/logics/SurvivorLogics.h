#pragma once

#include "projects/skelvane/abilities/logics/AbilityLogic.h"

namespace Morvik {

// The logics of the survivors' abilities. Each runs on every client, for that client's copy of the unit.

// Faster work for a while.
class TimeBonusConcentrationSettings : public AbilityLogic {
 protected:
  void Finish(IBonusActor* bonusActor) override;
};

// Heals an injured survivor when its time is over.
class TimeBonusHealingSettings : public AbilityLogic {
 protected:
  void Finish(IBonusActor* bonusActor) override;
};

// A won inspiration: some hit points, and stats that stay for the match.
class TimeBonusMiniGameInspiration : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

// A straight run that cannot be steered.
class TimeBonusSprint : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
  // The first float is the distance that was run until something stopped it; the cooldown grows with that.
  void End(IBonusActor* bonusActor, const Params& parameters) override;
};

// A burst of speed for answering an ally's cry in time.
class TimeBonusMiniGameAlert : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

// Startles the survivor and whoever has come round the corner.
class TimeBonusFromTheCorner : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

// The last free survivor runs, for Spending seconds per point that the two logics above have given its
// counter.
class TimeBonusLastManStanding : public AbilityLogic {
 public:
  // Takes only the type and the stats.
  void Start(IBonusActor* bonusActor, const Params& parameters) override;
  void SetDuration(float seconds) override;
  void Begin(IBonusActor* bonusActor) override;

 protected:
  void Finish(IBonusActor* bonusActor) override { bonusActor->StopSpeedUpCoroutine(); }
};

// Keeps others from the prisoner's cage and opens his mini-game. Its counter is the number of his escapes.
class TimeBonusMiniGameCage : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;

 protected:
  // The payload of the request for the page.
  virtual Params PageRequest(IBonusActor* bonusActor);
};

// Each broken cage adds Vitality for the rest of the match.
class TimeBonusPropertyDamage : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

// Gets up at once.
class TimeBonusRespawnSettings : public AbilityLogic {
 public:
  void Begin(IBonusActor* bonusActor) override;
};

}  // namespace Morvik
