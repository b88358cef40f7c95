#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "projects/skelvane/screens/markers/ObjectiveFinder.h"

namespace Morvik {

class ICage;
class IInteractive;

// Leads a survivor from one objective to the next. Of the ways out he gets one, and keeps to it until nothing
// of it is left to do, the hunter has barred it for long, or he works for another himself. Whatever way is
// open comes before that. An ally in a cage comes first, and first aid for a wounded one, unless he can get
// out. It never leads past the hunter. While he is near, or between the player and all that is to be done, it
// leads away from him. In a dead end it disappears.
class SurvivorObjectives : public ObjectiveFinder {
 public:
  std::string dangerSign;  // in place of what there is to do
  // The objectives of each, the exit last. He gets the first one that has something to do.
  std::vector<std::vector<std::string>> waysOut;
  float danger = 12;  // metres that the hunter has to run to him
  // Seconds, until a way out that the hunter bars is given up, until he is called back to first aid or to a
  // cage, and until he is called to a cage to which an ally is nearer.
  float patience = 20;

  std::optional<Objective> Next(IUnitController* unit) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  using WayOut = std::vector<std::string>;

  std::optional<Objective> Choose(IUnitController* unit);
  void ExplainTurnFromAid(IUnitController* unit, IInterestPointAI* chosen);
  void ExplainRescue(IUnitController* unit, IInterestPointAI* chosen);
  std::optional<Objective> SafeWork(IUnitController* unit, const engine::Vector3& threat, float distance);
  void ExplainDetour(IUnitController* unit);
  std::optional<Objective> Work(IUnitController* unit);
  float EffortAt(IInterestPointAI* thing) const;
  static float Until(IInterestPointAI* thing);
  std::optional<Objective> OpenExit();
  void AdoptPlanOf(IUnitController* unit);
  void AdoptWhatIsFound();
  bool PlansToRide(IUnitController* unit);
  std::optional<Objective> NextStep(IUnitController* unit);
  bool IsBarredBriefly(IUnitController* unit);
  std::optional<Objective> StepOf(const WayOut& way, IUnitController* unit);
  static bool IsOfUse(IInterestPointAI* thing, IUnitController* unit);
  std::optional<Objective> ArrivalOn(const WayOut& way);
  bool IsHunterAround(IInterestPointAI* cabinet) const;
  IInterestPointAI* FirstAidFor(IUnitController* unit);
  bool IsAllyOnHisWay(IInterestPointAI* cage, int32_t team);
  bool IsLeftToAlly(ICage* cage, int32_t team);
  bool IsAnyNearer(IInterestPointAI* thing, int32_t team, float share,
                   const std::function<bool(IUnitController*)>& counts);
  IInterestPointAI* PrisonerFor(IUnitController* unit);
  std::optional<Objective> Flight(const engine::Vector3& threat);
  void StopFleeing();
  bool IsRefugeFrom(const engine::Vector3& threat);
  static float ClearanceOf(const engine::Vector3& threat);
  float LiesAhead(const engine::Vector3& place);
  static void Advise(const std::string& hint);
  float HeadStart(const engine::Vector3& place, const engine::Vector3& threat);
  float TurnFrom(const engine::Vector3& threat, const engine::Vector3& place);
  bool LeadsAside(const engine::Vector3& place, const engine::Vector3& threat);
  bool LeadsTowards(const engine::Vector3& place, const engine::Vector3& threat);
  std::optional<engine::Vector3> RefugeFrom(const engine::Vector3& threat);
  bool LeadsOn(const engine::Vector3& place, const engine::Vector3& threat, float turn);
  std::optional<engine::Vector3> RoomAwayFrom(const engine::Vector3& threat);

  bool flees_ = false;
  std::optional<engine::Vector3> refuge_;  // while he flees; none in a dead end
  engine::Vector3 heading_;                // of his flight; zero before it
  float runsUntil_ = 0;                    // then he may turn back, if he is safe
  WayOut plan_;                            // to which he keeps
  std::vector<WayOut> begun_;              // for which he has found a part, but not the last one
  Link<IInteractive> job_;                 // at which he is, and which has chosen it
  std::optional<float> barredSince_;       // the time at which the hunter came before it
  Link<IInterestPointAI> aid_;             // to which the arrow leads, or has led until he fled
  float aidBarredUntil_ = 0;               // until then he goes on with something else
  Link<IInterestPointAI> rescue_;          // the same for the cage of an ally
  Link<IInterestPointAI> leftRescue_;      // from which it has turned away
  float rescueLeftUntil_ = 0;              // until then it doesn't turn back there
};

}  // namespace Morvik
