/*
 * Chooses anew at each update what the survivor does, and the first choice that applies ends it:
 * following the arrow if he is told to, fleeing, the exit, a search, or a goal to walk to and use.
 * The exit, the refuge and the place of the search are kept between updates, so that he doesn't
 * change his mind on the way.
 */
#include "tests/projects/skelvane/match/MediocreSurvivor.h"

#include <algorithm>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "units/bots/IInterestPointAI.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::Vector3;

void MediocreSurvivor::Update() {
  if (!own_->Player()->IsWalking()) return;
  if (followsArrow) return FollowArrow();
  if (Flees()) return;
  IQuestObject* goal = Goal();
  // It is no goal any more once an ally has escaped.
  if (goal && goal->QuestID() == "quests.exit") exit_ = goal->InterestPoint()->PointInterest();
  // Once known, the exit outranks every goal, and only a flight interrupts the way there.
  if (exit_) return WalkTo(*exit_);
  if (!goal) {  // he walks from one place to the next
    if (!search_ || search_->DistanceTo(transform->Position()) < 2)
      search_ = ExtensionMethods::RandomElement(Places())->Position();
    return WalkTo(*search_);
  }
  // After this goal he starts a new search instead of returning to an old place.
  search_.reset();
  auto* thing = As<IInteractive>(goal->InterestPoint());
  const Vector3 place = goal->InterestPoint()->PointInterest();
  if (own_->CurrentInteractive() || own_->InInteractionProcess()) return;
  if (place.DistanceTo(transform->Position()) > 0.5f) return WalkTo(place);
  // Stops him first, as the axes would otherwise keep their last direction while he uses the
  // thing.
  WalkTo(transform->Position());
  Use(thing);
}

// Like somebody who knows nothing else: he walks where it leads, and uses what he finds there.
void MediocreSurvivor::FollowArrow() {
  const auto* pointer = engine::Client::Current().scenes.First<ObjectivePointer>();
  if (pointer && pointer->Goal()) {
    // The arrow leads elsewhere, so he lets go of what he is using.
    if (own_->CurrentInteractive()) interactiveActor->StopUseCurrentObject();
    return WalkTo(*pointer->Goal());
  }
  if (own_->CurrentInteractive() || own_->InInteractionProcess()) return;
  WalkTo(transform->Position());
  if (IInteractive* thing = As<InteractiveActor>(interactiveActor.Get())->Near()) Use(thing);
}

// To a place far away, if possible without running towards the hunter.
bool MediocreSurvivor::Flees() {
  constexpr float sight = 11, longEnough = 6;
  const float now = engine::Client::Current().clock.Now();
  const auto* hunters = BehaviourBase::GameManager()->GetByTeam(HuntTeams::hunter);
  IUnitController* hunter = hunters && !hunters->empty() ? hunters->front().Get() : nullptr;
  // Within the 6 seconds he doesn't look again and keeps to his refuge.
  if (now > fleesUntil_ && hunter && Sees(hunter->Transform()->Position(), sight)) {
    const Vector3 here = transform->Position(), danger = hunter->Transform()->Position();
    const auto safety = [&](const Ref<engine::Transform>& place) {
      const bool isBehind = engine::Maths::Angle(place->Position() - here, danger - here) > 90;
      // A place behind him and 20 metres from the hunter scores 120 and beats one at 60 metres on
      // the hunter's side.
      return place->Position().DistanceTo(danger) + (isBehind ? 100.0f : 0);
    };
    const auto places = Places();
    refuge_ = (*std::ranges::max_element(places, {}, safety))->Position();
    fleesUntil_ = now + longEnough;
    if (own_->CurrentInteractive()) interactiveActor->StopUseCurrentObject();
  }
  if (now > fleesUntil_) return false;
  WalkTo(*refuge_);
  return true;
}

// What the lesson has taught him.
IQuestObject* MediocreSurvivor::Goal() {
  constexpr float noticed = 10;
  // The outer loop sets the rank: an exit anywhere comes before a gate next to him. Only
  // quests.fixMain must be within 10 metres to be noticed.
  for (const char* quest : {"quests.exit", "quests.gates.open", "quests.fixMain"}) {
    for (IQuestObject* each :
         OptionalServices::QuestDispatcher()->GetNearest(transform->Position(), HuntTeams::survivors)) {
      const bool knows = quest != std::string("quests.fixMain") ||
                         each->Transform()->Position().DistanceTo(transform->Position()) < noticed;
      if (each->QuestID() == quest && !each->Completed() && knows) return each;
    }
  }
  return nullptr;
}

// Where generators may be.
std::vector<Ref<engine::Transform>> MediocreSurvivor::Places() {
  auto places = OptionalServices::QuestDispatcher()->GetPotentialPoints(HuntTeams::hunter, "");
  std::erase_if(places, [](engine::Transform* place) { return !place; });
  return places;
}

}  // namespace Morvik
