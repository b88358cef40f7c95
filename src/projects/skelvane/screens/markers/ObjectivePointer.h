#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "projects/skelvane/screens/markers/WayAhead.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

class IInterestPointAI;
class IUnitController;

// Leads a beginner among the survivors from one objective to the next, always to the nearest thing that is to
// be done, as long as no guide does. A way out that is open or nearly so comes before the others. First aid
// comes before that for a wounded one, and an ally in a cage for all. A new hunter sees where they are about
// to get out.
class ObjectivePointer : public BehaviourBase {
 public:
  Ref<engine::Rectangle> pointer;                     // turns about the player's unit
  Ref<engine::Rectangle> icon;                        // below it; stays upright, and shows what to do there
  std::vector<std::string> waysOut;                   // the nearest thing of all of these comes first
  std::vector<std::string> quests{"quests.fixMain"};  // else the first of them with something to do
  std::vector<std::string> hunterQuests;              // the same for the hunter
  int64_t battlesCount = 5;                           // until he has played more than these
  float nearby = 7;                                   // metres at which he sees the thing itself
  ReferenceGetter battles{ReferenceType::Longs, "longs.battles"};

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  Routine Watch();
  bool IsNeeded(IUnitController* unit);
  static bool GuideLeads();
  void Choose(IUnitController* unit);
  bool LeadToWayOut();
  void LeadTo(IInterestPointAI* thing, const std::string& sign);
  IInterestPointAI* FirstAidFor(IUnitController* unit);
  IInterestPointAI* PrisonerFor(IUnitController* unit);
  static bool IsFetched(IInterestPointAI* thing, int32_t team);
  void EachFrame() override;

  Link<IInterestPointAI> goal_;
  WayAhead way_;
  Routine watch_;
};

}  // namespace Morvik
