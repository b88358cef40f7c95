#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace Morvik {

class IPayer;
class IPrice;
enum class BattleResult : int32_t;

// How a match ended for one player, and what he gets for it.
class IResult : public virtual engine::Interface {
 public:
  virtual int64_t StarsCount() = 0;
  virtual void SetStarsCount(int64_t count) = 0;
  // His place in the list of results.
  virtual int64_t Position() = 0;
  virtual void SetPosition(int64_t position) = 0;
  // His statistics, one reward each.
  virtual std::vector<Ref<IPrice>>& Achievements() = 0;
  virtual std::vector<Ref<IPrice>>& Rewards() = 0;
  // More may be offered for an advert.
  virtual bool AdsAvailable() = 0;
  // A text key.
  virtual std::string Caption() = 0;
  virtual BattleResult Result() = 0;
  // The match's length in seconds.
  virtual double Time() = 0;
  virtual double GetPoints(IPayer* payer) = 0;
  // Pays the rewards; with `isADS` those for an advert too.
  virtual void GetReward(IPayer* payer, const engine::Event<bool>& callback, int64_t count, bool isADS) = 0;
};

}  // namespace Morvik
