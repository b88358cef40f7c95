#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "projects/skelvane/screens/markers/ObjectiveFinder.h"

namespace Morvik {

class Departure;
class IInteractive;
class IMapObject;

// By which way out a survivor wants to leave, and what there is to do for it. He keeps to it until nothing of
// it is left to do, or he works for another himself. If he has chosen it by name, only the first of these
// changes that.
class EscapePlan {
 public:
  using WayOut = std::vector<std::string>;  // its objectives, the exit last

  EscapePlan(WayAhead& way, const std::vector<WayOut>& waysOut) : way_(way), waysOut_(waysOut) {}

  // A new match begins.
  void Forget();
  // The way out to which an objective belongs. False if nothing can be done for that now.
  bool Choose(const std::string& objective, IUnitController* unit);
  bool IsChosen() const { return isChosen_; }
  // On this map. Empty if it belongs to none.
  const WayOut& WayOf(const std::string& objective) const;
  // The one of a sign on the map: it has the same sign, or there is something to do for it right there. Coins
  // are for the ticket. Empty without one.
  std::string ObjectiveAt(IMapObject* sign) const;
  // He is at work.
  void AdoptWorkOf(IUnitController* unit);
  void LeaveWork() { job_ = nullptr; }
  // He has a ticket, or can buy one nearby.
  void AdoptRide(IUnitController* unit);
  // If that is a kiosk which stays closed for much longer than the way there takes, it is something else that
  // he can do until then, unless he has chosen to wait there.
  std::optional<Objective> NextStep(IUnitController* unit);
  // He has to leave his work now for a kiosk that soon opens.
  std::optional<Objective> CallFromWork(IUnitController* unit);
  // The nearest. Whoever has chosen a way out is led to that of another only where he passes it, and not if
  // he `insists`.
  std::optional<Objective> OpenExit(bool insists);
  // One of those that leaves soon with whoever is on board, if he can still get there or is on his way: he is
  // led to that objective.
  std::optional<Objective> LeavingExit(IUnitController* unit, const std::string& followed);
  // The same for any of them, if the answer is true for its place and the seconds until it can leave.
  std::optional<Objective> LeavingExit(IUnitController* unit,
                                       const std::function<bool(const engine::Vector3&, float)>& isInTime);
  // One that takes him along from where he is, within so many seconds.
  std::optional<Objective> DepartureWithin(float seconds, IUnitController* unit);
  // What a look at all that he could do would answer, which leaves the plan and the favourite as they are.
  std::optional<Objective> Preview(const std::function<std::optional<Objective>()>& look);
  // There is something to do for the way out to which that objective belongs.
  bool HasStep(const std::string& objective, IUnitController* unit);
  // Whether it is the last objective of a way out.
  bool IsExit(const std::string& objective) const;
  // A craft soon leaves by the way out to which that objective belongs, and he would come too late.
  bool LeavesWithout(const std::string& objective, IUnitController* unit);
  // As the map calls it.
  std::string NameOf(const std::string& objective) const;
  // The nearest in any case.
  std::optional<Objective> AnyOpenExit() { return NearestExit(WaysHere()); }

 private:
  std::vector<WayOut> WaysHere() const;
  // Not the generators, at which everybody works.
  bool IsHisOwn() const { return !plan_.empty() && plan_.front() != waysOut_.front().front(); }
  void AdoptWhatIsFound();
  std::optional<Objective> StepOf(const WayOut& way, IUnitController* unit);
  std::optional<Objective> StepOfPlan(IUnitController* unit);
  std::optional<Objective> Meanwhile(const Objective& closed, IUnitController* unit);
  float TimeBefore(const Objective& closed, const engine::Vector3& place);
  static bool IsOfUse(IInterestPointAI* thing, IUnitController* unit);
  static std::string LackFor(IInterestPointAI* thing, IUnitController* unit);
  static bool IsForAlly(IInterestPointAI* thing, IUnitController* unit);
  std::optional<Objective> WayToCoins(IUnitController* unit, const std::string& purchase);
  std::optional<Objective> ArrivalOn(const WayOut& way);
  // The craft that soon leave by one of these.
  std::vector<Departure*> LeavingBy(const std::vector<WayOut>& ways);
  // The exit of the first one that he reaches before it leaves.
  std::optional<Objective> InTimeFor(const std::vector<Departure*>& leaving, IUnitController* unit,
                                     const std::string& followed);
  std::optional<Objective> NearestExit(const std::vector<WayOut>& ways);
  const std::vector<Link<Departure>>& Departures();

  WayAhead& way_;
  const std::vector<WayOut>& waysOut_;  // of all maps; he gets the first one that has something to do
  WayOut plan_;                         // to which he keeps
  bool isChosen_ = false;               // by himself
  std::vector<WayOut> begun_;           // for which he has found a part, but not the last one
  Link<IInteractive> job_;              // at which he is, and which has chosen it
  Link<IInterestPointAI> coins_;        // the pile to which he was led last
  Link<IInterestPointAI> awaited_;      // at the kiosk, to which he goes although that is closed
  std::optional<std::vector<Link<Departure>>> departures_;  // of this map, once he has asked for them
};

}  // namespace Morvik
