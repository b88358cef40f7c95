#include "projects/skelvane/screens/markers/ObjectivePointer.h"

#include <algorithm>
#include <limits>
#include <string>

#include "combat/alerts/IAlertPoint.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataLong.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/DataTutorials.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorInventoryItem.h"
#include "projects/skelvane/map/processors/SimpleHealSystem.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

// The HUD is hidden after each match, which ends its routines.
void ObjectivePointer::WhenEnabled() {
  watch_.Stop();
  Start(Watch(), &watch_);
}

// The nearest one changes rarely, and to find it takes a look at all of them.
Routine ObjectivePointer::Watch() {
  for (;;) {
    goal_.reset();
    IUnitController* unit = LocalUnit::Current();
    if (unit && IsNeeded(unit)) Choose(unit);
    co_await Seconds(0.25f);
  }
}

bool ObjectivePointer::IsNeeded(IUnitController* unit) {
  DataLong* played = battles.GetData<DataLong>();
  return (!played || played->Value() <= battlesCount) && !GuideLeads() && unit->Player() &&
         unit->Player()->IsWalking() && !(unit->Actor() && unit->Actor()->CurrentInteractive());
}

// He only says where to go in his last step of a match.
bool ObjectivePointer::GuideLeads() {
  auto* guide = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
  ReferenceTutorialStep* step = guide ? guide->CurrentStep() : nullptr;
  return step && !step->HasTag("ShowObjective");
}

void ObjectivePointer::Choose(IUnitController* unit) {
  if (unit->Team() == HuntTeams::survivors) {
    // Nothing heals a wounded one as well as getting out, and nobody may be left to free him.
    if (unit->PlayerHasState(PlayerState::Injured) && LeadToWayOut(true)) return;
    IInterestPointAI* help = FirstAidFor(unit);
    if (!help) help = PrisonerFor(unit);
    if (help) return LeadTo(help, As<IContextObject>(help)->Icon());
    if (LeadToWayOut(false)) return;
  }
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  for (const std::string& id : unit->Team() == HuntTeams::survivors ? quests : hunterQuests) {
    IQuest* quest = dispatcher ? dispatcher->GetQuestByID(id) : nullptr;
    IInterestPointAI* thing = quest ? way_.NearestOf(quest) : nullptr;
    if (thing && !IsFetched(thing, unit->Team())) return LeadTo(thing, quest->Icon());
  }
  if (unit->Team() == HuntTeams::hunter) LeadHunter(unit);
}

bool ObjectivePointer::LeadToWayOut(bool onlyOpen) {
  constexpr float onThreshold = 2;  // metres; whoever stops beside an open gate hasn't escaped yet
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  std::vector<IInterestPointAI*> things;
  std::vector<IQuest*> owners;
  for (const std::string& id : waysOut) {
    IQuest* quest = dispatcher ? dispatcher->GetQuestByID(id) : nullptr;
    IInterestPointAI* thing = quest && (quest->IsLast() || !onlyOpen) ? way_.NearestOf(quest) : nullptr;
    if (!thing) continue;
    things.push_back(thing);
    owners.push_back(quest);
  }
  IInterestPointAI* nearest = way_.NearestOf(things);
  if (!nearest) return false;
  IQuest* owner = owners[std::ranges::find(things, nearest) - things.begin()];
  LeadToPlace(nearest->PointInterest(), owner->Icon(), owner->IsLast() ? onThreshold : beside);
  return true;
}

void ObjectivePointer::LeadTo(IInterestPointAI* thing, const std::string& sign) {
  LeadToPlace(thing->PointInterest(), sign, beside);
}

void ObjectivePointer::LeadToPlace(const engine::Vector3& place, const std::string& sign, float until) {
  if (place.DistanceTo(LocalUnit::Current()->Transform()->Position()) > until) goal_ = place;
  if (icon) ExtensionMethods::SafeSetSprite(icon->object->Get<engine::Image>(), sign);
}

IInterestPointAI* ObjectivePointer::FirstAidFor(IUnitController* unit) {
  if (!unit->PlayerHasState(PlayerState::Injured)) return nullptr;
  std::vector<IInterestPointAI*> cabinets;
  for (SimpleHealSystem* cabinet : engine::Client::Current().scenes.All<SimpleHealSystem>()) {
    auto* thing = cabinet->object->Get<IInterestPointAI>();
    if (thing && !thing->GetCompleted() && thing->GetAvailable(unit->Actor())) cabinets.push_back(thing);
  }
  return way_.NearestOf(cabinets);
}

// One at whose cage nobody is at work yet.
IInterestPointAI* ObjectivePointer::PrisonerFor(IUnitController* unit) {
  std::vector<IInterestPointAI*> cages;
  for (ICage* cage : CagesContainer::OfPrisoners(unit->Team())) {
    auto* thing = As<IInterestPointAI>(cage->Interactive());
    if (thing && !thing->IsBeingUsed(nullptr)) cages.push_back(thing);
  }
  return way_.NearestOf(cages);
}

// What a team needs once is of no more use while one of them walks about with it. When he falls, somebody has
// to fetch another.
bool ObjectivePointer::IsFetched(IInterestPointAI* thing, int32_t team) {
  auto* interactive = As<engine::Component>(thing);
  auto* supply = interactive ? interactive->object->Get<InteractiveSimpleProcessorInventoryItem>() : nullptr;
  const auto* units = supply ? BehaviourBase::GameManager()->GetByTeam(team) : nullptr;
  return units && std::ranges::any_of(*units, [&](IUnitController* unit) {
           return unit && unit->Player() && unit->Player()->IsWalking() &&
                  MapUnits::Holds(unit, supply->inventoryItem.referenceId);
         });
}

// Without this he wouldn't know where to go before the first noise, nor once its arrow has gone.
void ObjectivePointer::LeadHunter(IUnitController* hunter) {
  if (Listen() || SeesPrey()) return;
  std::vector<IInterestPointAI*> rescues;
  for (ICage* cage : CagesContainer::OfPrisoners(HuntTeams::survivors)) {
    auto* thing = As<IInterestPointAI>(cage->Interactive());
    if (thing && thing->IsBeingUsed(nullptr)) rescues.push_back(thing);
  }
  if (IInterestPointAI* rescue = way_.NearestOf(rescues))
    return LeadTo(rescue, As<IContextObject>(rescue)->Icon());
  if (noise_) return LeadToPlace(*noise_, noiseSign_, nearby);
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  IQuest* repairs = dispatcher && !quests.empty() ? dispatcher->GetQuestByID(quests.front()) : nullptr;
  if (IInterestPointAI* work = repairs ? WorkNearPrey(hunter, repairs) : nullptr)
    LeadTo(work, repairs->Icon());
}

// True while arrows of their own point to noises. He remembers the nearest, or he would run to and fro.
bool ObjectivePointer::Listen() {
  constexpr float fresh = 20;  // seconds
  const float now = engine::Client::Current().clock.Now();
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  if (noise_ && (now > noiseTime_ + fresh || noise_->DistanceTo(here) < nearby)) noise_.reset();
  bool isAnyShown = false;
  for (ItemAlert* alert : engine::Client::Current().scenes.All<ItemAlert>()) {
    IAlertPoint* source = alert->ShownNoise();
    if (!source) continue;
    isAnyShown = true;
    const engine::Vector3 place = source->UIPoint()->Position();
    if (noise_ && noise_->DistanceTo(here) < place.DistanceTo(here)) continue;
    noise_ = place;
    noiseSign_ = source->Icon();
    noiseTime_ = now;
  }
  return isAnyShown;
}

bool ObjectivePointer::SeesPrey() {
  const auto* survivors = BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  return survivors && std::ranges::any_of(*survivors, [&](IUnitController* each) {
           // A fallen one waits to be caged.
           return each && (each->GetAvailable() || each->PlayerHasState(PlayerState::Knocked)) &&
                  way_.LengthTo(each->Transform()->Position()) < nearby;
         });
}

IInterestPointAI* ObjectivePointer::WorkNearPrey(IUnitController* hunter, IQuest* repairs) {
  const auto isOpen = [&](IInterestPointAI* thing) {
    return thing && !thing->GetCompleted() &&
           thing->PointInterest().DistanceTo(hunter->Transform()->Position()) > nearby;
  };
  if (isOpen(work_)) return work_;
  work_ = nullptr;
  const auto* survivors = BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  float least = std::numeric_limits<float>::max();
  for (IQuestObject* object : repairs->Objects()) {
    IInterestPointAI* thing = object && object->Available() ? object->InterestPoint() : nullptr;
    if (!survivors || !isOpen(thing)) continue;
    for (IUnitController* each : *survivors) {
      if (!each || !each->GetAvailable()) continue;
      const float distance = thing->PointInterest().DistanceTo(each->Transform()->Position());
      if (distance >= least) continue;
      least = distance;
      work_ = thing;
    }
  }
  return work_;
}

void ObjectivePointer::EachFrame() {
  const auto way = goal_ && !MiniGameWindow::IsAnyOpen() ? way_.To(*goal_) : std::nullopt;
  ExtensionMethods::SafeSetGOstate(pointer, way.has_value());
  if (!way) return;
  pointer->SetLocalRotation(engine::Quaternion::Euler(0, 0, WayAhead::AngleOf(*way)));
  if (icon) icon->SetRotation(engine::Quaternion::Identity());
}

void ObjectivePointer::Describe(engine::Type& type) {
  using Self = ObjectivePointer;
  type.Field("pointer", &Self::pointer);
  type.Field("icon", &Self::icon);
  type.Field("waysOut", &Self::waysOut);
  type.Field("quests", &Self::quests);
  type.Field("hunterQuests", &Self::hunterQuests);
  type.Field("battlesCount", &Self::battlesCount);
  type.Field("nearby", &Self::nearby);
  type.Field("beside", &Self::beside);
  type.Field("battles", &Self::battles);
}
ENGINE_TYPE(ObjectivePointer)

}  // namespace Morvik
