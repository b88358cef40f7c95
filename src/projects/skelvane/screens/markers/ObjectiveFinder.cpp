#include "projects/skelvane/screens/markers/ObjectiveFinder.h"

#include <algorithm>
#include <limits>

#include "combat/health/CollidersProcessor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IInteractiveProcessor.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/services/OptionalServices.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorInventoryItem.h"
#include "units/bots/IInterestPointAI.h"

namespace Morvik {

std::optional<Objective> ObjectiveFinder::FirstOf(WayAhead& way, const std::vector<std::string>& quests,
                                                  int32_t team, float until) {
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  for (const std::string& id : quests) {
    IQuest* quest = dispatcher ? dispatcher->GetQuestByID(id) : nullptr;
    IInterestPointAI* thing = quest ? way.NearestOf(quest) : nullptr;
    if (!thing || IsFetched(thing, team)) continue;
    way.favourite = thing;
    return Objective{thing->PointInterest(), quest->Icon(), until, false, id};
  }
  return std::nullopt;
}

// What a team needs once is of no more use while one of them walks about with it. When he falls, somebody has
// to fetch another.
bool ObjectiveFinder::IsFetched(IInterestPointAI* thing, int32_t team) {
  auto* interactive = As<engine::Component>(thing);
  auto* supply = interactive ? interactive->object->Get<InteractiveSimpleProcessorInventoryItem>() : nullptr;
  return supply && MapUnits::AnyHolds(team, supply->inventoryItem.referenceId);
}

// Whoever stopped just out of its reach would have neither the arrow nor a button, and not know what is
// meant.
float ObjectiveFinder::UntilUsable(IInterestPointAI* thing) {
  constexpr float underfoot = 0.5f;  // metres; there the arrow would only spin
  constexpr float beside = 3;        // and there, while an ally is at work and leaves no room
  auto* actor = As<InteractiveActor>(LocalUnit::Current()->Actor());
  if (thing->IsBeingUsed(nullptr) && !thing->GetAvailable(actor)) return beside;
  const bool isOffered = actor && actor->Near() && actor->Near() == As<IInteractive>(thing);
  return isOffered ? std::numeric_limits<float>::max() : underfoot;
}

float ObjectiveFinder::WorkLeftAt(IInterestPointAI* thing) {
  auto* work = As<InteractiveSimpleBehaviour>(thing);
  // Bots head for gates as for something to use, but one only walks through.
  if (!work || work->object->Get<CollidersProcessor>()) return 0;
  float seconds = 0;
  for (IInteractiveProcessor* each : work->Processors())
    if (each) seconds = std::max(seconds, each->CurrentTime());
  return seconds;
}

}  // namespace Morvik
