#include "projects/skelvane/screens/markers/EscapePlan.h"

#include <algorithm>
#include <utility>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/QuestObject.h"
#include "core/services/OptionalServices.h"
#include "engine/scene/Client.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimerMoney.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void EscapePlan::Forget() {
  plan_.clear();
  begun_.clear();
  barredSince_.reset();
}

// Whoever finds the last part of a way out, or does more for it, wants to leave by it.
void EscapePlan::AdoptWorkOf(IUnitController* unit) {
  IInteractive* thing = unit->Actor()->CurrentInteractive();
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  if (job_ == thing || !dispatcher) return;
  job_ = thing;
  for (const WayOut& way : waysOut_) {
    for (const std::string& id : way) {
      IQuest* quest = dispatcher->GetQuestByID(id);
      const bool isPart =
          quest && std::ranges::any_of(quest->Objects(), [&](IQuestObject* each) {
            return each && each->Available() && As<IInteractive>(each->InterestPoint()) == thing;
          });
      if (!isPart || std::ranges::count(plan_, id)) continue;
      if (id != way.front() || quest->LeftToComplete() <= 1) {
        plan_ = way;
      } else if (id != waysOut_.front().front()) {
        begun_.push_back(way);
      }
    }
  }
}

// An ally has found the last part. Whoever does more for another way out already keeps to that.
void EscapePlan::AdoptWhatIsFound() {
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  if (!dispatcher || (!plan_.empty() && plan_.front() != waysOut_.front().front())) return;
  const auto found = std::ranges::find_if(begun_, [&](const WayOut& way) {
    IQuest* parts = dispatcher->GetQuestByID(way.front());
    return parts && parts->LeftToComplete() <= 0;
  });
  if (found == begun_.end()) return;
  plan_ = *found;
  begun_.clear();
}

// Whoever has paid for a ticket wants to leave by it. And whoever can pay buys one at an open kiosk nearby,
// since that soon closes again.
void EscapePlan::AdoptRide(IUnitController* unit) {
  constexpr float nearby = 20;  // metres
  for (auto* till : engine::Client::Current().scenes.All<InteractiveSimpleProcessorTimerMoney>()) {
    const auto* part = till->ticket ? till->object->Get<QuestObject>() : nullptr;
    if (!part) continue;
    const bool isForSale = till->Available() && till->GetAvailable(unit->Actor()) &&
                           way_.LengthTo(till->transform->Position()) < nearby;
    if (!isForSale && !MapUnits::Holds(unit, ItemId::ticket)) continue;
    const auto way = std::ranges::find_if(
        waysOut_, [&](const WayOut& each) { return std::ranges::count(each, part->questID) > 0; });
    if (way != waysOut_.end()) plan_ = *way;
    return;
  }
}

// Whoever is sent from one way out to the next finishes none of them.
std::optional<Objective> EscapePlan::NextStep(IUnitController* unit) {
  AdoptWhatIsFound();
  std::optional<Objective> next = StepOf(plan_, unit);
  if (next && way_.allows) barredSince_.reset();
  if (next || IsBarredBriefly(unit)) return next;
  for (const WayOut& way : waysOut_) {
    next = StepOf(way, unit);
    if (!next) continue;
    plan_ = way;
    barredSince_.reset();
    break;
  }
  return next;
}

// The hunter stands before it, but may soon go on.
bool EscapePlan::IsBarredBriefly(IUnitController* unit) {
  const auto allows = std::exchange(way_.allows, nullptr);
  const bool isPossible = StepOf(plan_, unit).has_value();
  way_.allows = allows;
  const float now = engine::Client::Current().clock.Now();
  if (!barredSince_) barredSince_ = now;
  return isPossible && now - *barredSince_ < patience_;
}

std::optional<Objective> EscapePlan::StepOf(const WayOut& way, IUnitController* unit) {
  const Link<IInterestPointAI> before = way_.favourite;
  for (const std::string& id : way) {
    std::optional<Objective> step = ObjectiveFinder::FirstOf(way_, {id}, unit->Team(), 0);
    if (!step) continue;
    if (IsOfUse(way_.favourite, unit)) {
      step->until = ObjectiveFinder::UntilUsable(way_.favourite);
      return step;
    }
    way_.favourite = before;
  }
  return ArrivalOn(way);
}

// Of what he can't use, an ally has what it takes, or nobody has it yet. The kiosk may be closed, or he has
// bought there what he needs.
bool EscapePlan::IsOfUse(IInterestPointAI* thing, IUnitController* unit) {
  if (thing->IsBeingUsed(nullptr)) return true;
  auto* part = As<engine::Component>(thing);
  auto* till = part ? part->object->Get<InteractiveSimpleProcessorTimerMoney>() : nullptr;
  if (till && (!till->Available() || (till->ticket && MapUnits::Holds(unit, ItemId::ticket)))) return false;
  return thing->GetAvailable(unit->Actor());
}

// While the helicopter is on its way, there is nothing to do but to wait where it will land.
std::optional<Objective> EscapePlan::ArrivalOn(const WayOut& way) {
  constexpr float beside = 3;  // metres
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  for (const std::string& id : way) {
    IQuest* wait = dispatcher ? dispatcher->GetQuestByID(id) : nullptr;
    if (!wait || !wait->Active() || wait->AutoCompleteTime() <= 0) continue;
    std::vector<IInterestPointAI*> places;
    for (IQuestObject* each : dispatcher->GetQuestByID(way.back())->Objects()) {
      if (each && each->InterestPoint()) places.push_back(each->InterestPoint());
    }
    if (IInterestPointAI* place = way_.NearestOf(places))
      return Objective{place->PointInterest(), wait->Icon(), beside};
  }
  return std::nullopt;
}

std::optional<Objective> EscapePlan::OpenExit() {
  constexpr float onThreshold = 2;  // metres; whoever stops beside an open gate hasn't escaped yet
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  std::vector<IInterestPointAI*> things;
  std::vector<IQuest*> owners;
  for (const WayOut& way : waysOut_) {
    IQuest* exit = dispatcher ? dispatcher->GetQuestByID(way.back()) : nullptr;
    IInterestPointAI* thing = exit ? way_.NearestOf(exit) : nullptr;
    // The gates of the mine are shut, say.
    if (!thing || !thing->GetAvailable()) continue;
    things.push_back(thing);
    owners.push_back(exit);
  }
  IInterestPointAI* nearest = way_.NearestOf(things);
  if (!nearest) return std::nullopt;
  way_.favourite = nearest;
  IQuest* owner = owners[std::ranges::find(things, nearest) - things.begin()];
  return Objective{nearest->PointInterest(), owner->Icon(), onThreshold};
}

}  // namespace Morvik
