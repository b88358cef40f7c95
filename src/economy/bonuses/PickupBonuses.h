#pragma once

#include "economy/bonuses/TimeBonusLogic.h"

namespace Morvik {

// The bonuses of pickups. All but the shield only tell their actor a value, at the beginning and at the end:
// they are never Active, so nothing stops them early, and a new start merely prolongs them.

// Started with its duration, the radius meanwhile, and the one afterwards.
class TimeBonusRadius : public TimeBonusLogic {
 public:
  float radius = 20;
  float defaultRadius = 8;

  std::string Type() override { return "radius"; }
  void Start(IBonusActor* bonusActor, const Params& parameters) override;
  void Begin(IBonusActor* bonusActor) override { bonusActor->BeginBonus(Type(), {radius}); }
  void End(IBonusActor* bonusActor, const Params&) override { bonusActor->EndBonus(Type(), {defaultRadius}); }
};

class TimeBonusMagnet : public TimeBonusRadius {
 public:
  std::string Type() override { return "magnet"; }
};

// Started with its duration, the speed meanwhile, and the one afterwards.
class TimeBonusSpeed : public TimeBonusLogic {
 public:
  float speed = 20;
  float defaultSpeed = 10;

  std::string Type() override { return "speed"; }
  void Start(IBonusActor* bonusActor, const Params& parameters) override;
  void Begin(IBonusActor* bonusActor) override { bonusActor->BeginBonus(Type(), {speed}); }
  void End(IBonusActor* bonusActor, const Params&) override { bonusActor->EndBonus(Type(), {defaultSpeed}); }
};

class TimeBonusX2 : public TimeBonusLogic {
 public:
  std::string Type() override { return "x2"; }
  void Begin(IBonusActor* bonusActor) override { bonusActor->BeginBonus(Type(), {2}); }
  void End(IBonusActor* bonusActor, const Params&) override { bonusActor->EndBonus(Type(), {1}); }
};

class TimeBonusShield : public TimeBonusLogic {
 public:
  std::string Type() override { return "shield"; }
};

}  // namespace Morvik
