#pragma once

#include "data/stats/Settings.h"
#include "economy/bonuses/TimeBonusLogic.h"

namespace Morvik {

// Base of the abilities: a bonus whose numbers stand in a set of stats, which its actor gets too.
class TimeBonusSettings : public TimeBonusLogic {
 public:
  // Of the last start.
  Link<IUnitController> Target;
  Params Parameters;

  std::string Type() override { return type; }
  Morvik::Settings* Settings() const { return settings; }

  // Takes the first set of stats, unit and text (its type) among the parameters. The stat Spending is the
  // duration, and Cooldown the cooldown itself. Only the first start works on a copy of the set.
  void Start(IBonusActor* bonusActor, const Params& parameters) override;
  void Begin(IBonusActor* bonusActor) override;
  void End(IBonusActor* bonusActor, const Params& parameters) override;

 protected:
  std::string type;
  Ref<Morvik::Settings> settings;
  bool cloned = false;
};

}  // namespace Morvik
