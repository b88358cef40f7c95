#include "projects/skelvane/screens/markers/ObjectiveFinder.h"

#include <algorithm>

#include "combat/interaction/IInteractive.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/services/OptionalServices.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorInventoryItem.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

std::optional<Objective> ObjectiveFinder::FirstOf(const std::vector<std::string>& quests, int32_t team,
                                                  float until) {
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  for (const std::string& id : quests) {
    IQuest* quest = dispatcher ? dispatcher->GetQuestByID(id) : nullptr;
    IInterestPointAI* thing = quest ? way_.NearestOf(quest) : nullptr;
    if (!thing || IsFetched(thing, team)) continue;
    way_.favourite = thing;
    return Objective{thing->PointInterest(), quest->Icon(), until};
  }
  return std::nullopt;
}

// What a team needs once is of no more use while one of them walks about with it. When he falls, somebody has
// to fetch another.
bool ObjectiveFinder::IsFetched(IInterestPointAI* thing, int32_t team) {
  auto* interactive = As<engine::Component>(thing);
  auto* supply = interactive ? interactive->object->Get<InteractiveSimpleProcessorInventoryItem>() : nullptr;
  const auto* units = supply ? GameManager()->GetByTeam(team) : nullptr;
  return units && std::ranges::any_of(*units, [&](IUnitController* unit) {
           return unit && unit->Player() && unit->Player()->IsWalking() &&
                  MapUnits::Holds(unit, supply->inventoryItem.referenceId);
         });
}

}  // namespace Morvik
