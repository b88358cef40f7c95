#pragma once

#include <optional>
#include <string>
#include <vector>

#include "projects/skelvane/screens/markers/ObjectiveFinder.h"

namespace Morvik {

// Leads a survivor from one objective to the next, always to the nearest thing that is to be done. A way out
// that is open or nearly so comes before the others. An ally in a cage comes before that, and first aid for a
// wounded one, unless he can get out. It never leads past the hunter. While he is near, or between the player
// and all that is to be done, it leads away from him.
class SurvivorObjectives : public ObjectiveFinder {
 public:
  std::string dangerSign;                           // in place of what there is to do
  std::vector<std::string> waysOut;                 // the nearest thing of all of these comes first
  std::vector<std::string> quests;                  // else the first of them with something to do
  std::vector<std::string> work{"quests.fixMain"};  // else the nearest thing of these
  float danger = 12;                                // metres that the hunter has to run to him

  std::optional<Objective> Next(IUnitController* unit) override;

  static void Describe(engine::Type& type);

 private:
  std::optional<Objective> SafeWork(IUnitController* unit, const engine::Vector3& threat, float distance);
  void ExplainDetour(IUnitController* unit);
  std::optional<Objective> Work(IUnitController* unit);
  static float Until(IInterestPointAI* thing);
  std::optional<Objective> NearestOf(const std::vector<std::string>& ids, bool onlyOpen = false);
  IInterestPointAI* FirstAidFor(IUnitController* unit);
  IInterestPointAI* PrisonerFor(IUnitController* unit);
  std::optional<Objective> Flight(const engine::Vector3& threat);
  float HeadStart(const engine::Vector3& place, const engine::Vector3& threat);
  bool LeadsTowards(const engine::Vector3& place, const engine::Vector3& threat);
  std::optional<engine::Vector3> RefugeFrom(const engine::Vector3& threat);

  std::optional<engine::Vector3> refuge_;  // while he flees
};

}  // namespace Morvik
