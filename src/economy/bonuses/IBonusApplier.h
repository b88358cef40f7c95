#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace Morvik {

class IBonusActor;
class TimeBonusLogic;

// The bonuses of one unit, by their ids. What acts on a bonus does nothing where the unit has none of that
// id.
class IBonusApplier : public virtual engine::Interface {
 public:
  virtual IBonusActor* BonusActor() = 0;
  virtual void SetBonusActor(IBonusActor* actor) = 0;
  // Some bonus is in effect.
  virtual bool IsActive() = 0;
  virtual TimeBonusLogic* CreateBonusLogic(const std::string& bonus) = 0;
  virtual void Destroy() = 0;
  virtual TimeBonusLogic* GetLogic(const std::string& bonus, bool autoCreate) = 0;
  // Its usages.
  virtual void IncrementCount(const std::string& bonus, int32_t delta) = 0;
  // Its counter, which players see.
  virtual void IncrementCounter(const std::string& bonus, int32_t delta) = 0;
  virtual void ResetCounter(const std::string& bonus) = 0;
  virtual void ResetStreak(const std::string& bonus) = 0;
  // Starts it anew; none when there is no such bonus.
  virtual TimeBonusLogic* StartBonus(const std::string& bonus, const Params& parameters) = 0;
  // All of them.
  virtual void Stop() = 0;
  virtual void TryStopBonus(const std::string& id, IBonusActor* actor, const Params& parameters) = 0;
};

}  // namespace Morvik
