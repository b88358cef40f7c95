#pragma once

#include <string>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"

namespace Morvik {

class DataRewardCounter;

// Each time the hub is shown, looks whether the present of the day is due, and then asks for its page. It
// keeps nothing itself: the day and the wait belong to a chain of rewards.
class DailyBonusController : public StaticBehaviour {
 public:
  std::string dataCounterId = "rewards.counter.daily";
  // The time stamp of the chain; the chain's requirement names it too, and that is what counts.
  std::string dataTimeId = "resources.time.daily";
  // The counter that keeps the month of the last check, as 202601.
  std::string dataMonths = "longs.months";
  // The page opens by itself, and the wait for the next present begins then.
  bool autoClaim = true;
  // Without autoClaim: DailyNotification is queued.
  bool notification = false;
  // The chain begins anew after a missed day; with each month.
  bool resetOnMiss = true;
  bool byMonth = false;
  // While this one is closed, nothing is due.
  ReferenceGetter dataFeature;

  Morvik::StaticType StaticType() override { return StaticType::DailyBonus; }
  void Reaction(Message message, const Params& parameters) override;

  // Does nothing while its records are missing.
  void CheckDaily();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void CheckMonth(DataRewardCounter* daily);
  bool IsClosed();
  Routine DailyReady();
};

}  // namespace Morvik
