#pragma once

#include <optional>
#include <string>
#include <vector>

#include "projects/skelvane/screens/markers/ObjectiveFinder.h"

namespace Morvik {

class IInteractive;

// By which way out a survivor wants to leave, and what there is to do for it. He keeps to it until nothing of
// it is left to do, the hunter has barred it for long, or he works for another himself.
class EscapePlan {
 public:
  using WayOut = std::vector<std::string>;  // its objectives, the exit last

  EscapePlan(WayAhead& way, const std::vector<WayOut>& waysOut, const float& patience)
      : way_(way), waysOut_(waysOut), patience_(patience) {}

  // A new match begins.
  void Forget();
  // He is at work.
  void AdoptWorkOf(IUnitController* unit);
  void LeaveWork() { job_ = nullptr; }
  // He has a ticket, or can buy one nearby.
  void AdoptRide(IUnitController* unit);
  std::optional<Objective> NextStep(IUnitController* unit);
  // The nearest, whatever he has planned.
  std::optional<Objective> OpenExit();

 private:
  void AdoptWhatIsFound();
  bool IsBarredBriefly(IUnitController* unit);
  std::optional<Objective> StepOf(const WayOut& way, IUnitController* unit);
  static bool IsOfUse(IInterestPointAI* thing, IUnitController* unit);
  std::optional<Objective> ArrivalOn(const WayOut& way);

  WayAhead& way_;
  const std::vector<WayOut>& waysOut_;  // he gets the first one that has something to do
  const float& patience_;               // seconds, until one that the hunter bars is given up
  WayOut plan_;                         // to which he keeps
  std::vector<WayOut> begun_;           // for which he has found a part, but not the last one
  Link<IInteractive> job_;              // at which he is, and which has chosen it
  std::optional<float> barredSince_;    // the time at which the hunter came before it
};

}  // namespace Morvik
