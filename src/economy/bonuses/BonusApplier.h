#pragma once

#include <string>

#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/objects/Map.h"

namespace Morvik {

// The running bonuses of one unit. A game with bonuses of its own overrides CreateBonusLogic.
class BonusApplier : public engine::Object, public virtual IBonusApplier {
 public:
  IBonusActor* BonusActor() override { return actor_; }
  void SetBonusActor(IBonusActor* actor) override { actor_ = actor; }
  bool IsActive() override;

  // None for an unknown id, and for one whose class isn't in the build or has no ENGINE_TYPE.
  TimeBonusLogic* CreateBonusLogic(const std::string& bonus) override;
  TimeBonusLogic* GetLogic(const std::string& bonus, bool autoCreate) override;

  // The first sprite among the parameters is its icon.
  TimeBonusLogic* StartBonus(const std::string& bonus, const Params& parameters) override;
  void TryStopBonus(const std::string& id, IBonusActor* actor, const Params& parameters) override;
  // These two report the ids that were asked for in vain.
  void Stop() override;
  void Destroy() override;

  void IncrementCount(const std::string& bonus, int32_t delta) override;
  void IncrementCounter(const std::string& bonus, int32_t delta) override;
  void ResetCounter(const std::string& bonus) override;
  void ResetStreak(const std::string& bonus) override;

 private:
  template <class Function>
  void ForEachLogic(Function function);

  engine::Map<std::string, Ref<TimeBonusLogic>> bonuses_;
  Link<IBonusActor> actor_;
};

}  // namespace Morvik
