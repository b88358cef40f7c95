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
#include "combat/quests/ISpecialDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataLong.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/DataTutorials.h"
#include "economy/tutorials/ITutorial.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "engine/content/Layers.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/colors/ColorGetter.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilityIds.h"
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
    isFleeing_ = leadsHunter_ = false;
    if (unit && IsNeeded(unit)) {
      leadsHunter_ = unit->Team() == HuntTeams::hunter;
      if (!leadsHunter_) {
        LeadSurvivor(unit);
      } else if (!IsAtWork(unit)) {
        LeadHunter(unit);
      }
    }
    for (engine::Image* part : painted)
      ExtensionMethods::SafeSetColor(part, (isFleeing_ ? dangerColor : wayColor)->Color());
    EachFrame();  // or a new colour would show the old way for a frame, which may lead to the hunter
    co_await Seconds(0.25f);
  }
}

bool ObjectivePointer::IsNeeded(IUnitController* unit) {
  DataLong* played = battles.GetData<DataLong>();
  return (!played || played->Value() <= battlesCount) && !GuideLeads() && unit->Player() &&
         unit->Player()->IsWalking();
}

// He only says where to go in his last step of a match.
bool ObjectivePointer::GuideLeads() {
  auto* guide = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
  ReferenceTutorialStep* step = guide ? guide->CurrentStep() : nullptr;
  return step && !step->HasTag("ShowObjective");
}

bool ObjectivePointer::IsAtWork(IUnitController* unit) {
  return unit->Actor() && unit->Actor()->CurrentInteractive();
}

// Away from the hunter also while he is at work, or he would go on until he is struck.
void ObjectivePointer::LeadSurvivor(IUnitController* unit) {
  constexpr float relief = 1.5f;  // times as far away he is safe
  ITutorial* lesson = OptionalServices::Tutorial();
  const bool isHunted = !lesson || lesson->IsComplete();
  float distance = 0;
  IUnitController* hunter = isHunted ? SpecialDispatcher()->GetClosestUnit(unit->Transform()->Position(),
                                                                           distance, HuntTeams::hunter)
                                     : nullptr;
  if (!hunter) {
    refuge_.reset();
    if (!IsAtWork(unit)) LeadToWork(unit);
    return;
  }
  const engine::Vector3 threat = hunter->Transform()->Position();
  distance = way_.LengthTo(threat);  // the way that he has to run: behind a wall he is no danger yet
  const float near = danger * (refuge_ ? relief : 1);
  if (distance > near && (IsAtWork(unit) || FindsWork(unit, threat, distance))) return refuge_.reset();
  Flee(threat);
}

// Not past the hunter. If everything lies behind him, he may have gone on until the player comes there,
// unless he is near.
bool ObjectivePointer::FindsWork(IUnitController* unit, const engine::Vector3& threat, float distance) {
  const float clearance = std::min(danger * 1.3f, distance * 0.8f);
  const bool isFar = distance > danger * 3;
  way_.allows = [&](IInterestPointAI* thing) {
    const float share = thing == way_.favourite ? 0.75f : 1;  // or the pointer would turn to and fro
    return !way_.LeadsPast(threat, thing->PointInterest(), clearance * share);
  };
  const bool isSafe = LeadToWork(unit);
  way_.allows = nullptr;
  if (isSafe || !LeadToWork(unit) || isFar) return true;
  goal_.reset();
  return false;
}

// Whoever can get out before the hunter is there runs to the exit.
void ObjectivePointer::Flee(const engine::Vector3& threat) {
  if (!refuge_ || refuge_->DistanceTo(LocalUnit::Current()->Transform()->Position()) < beside ||
      LeadsTowards(*refuge_, threat))
    refuge_ = RefugeFrom(threat);
  isFleeing_ = refuge_.has_value();
  way_.allows = [&](IInterestPointAI* exit) { return HeadStart(exit->PointInterest(), threat) > 0; };
  if (!LeadToNearestOf(waysOut, true) && refuge_) LeadToPlace(*refuge_, dangerSign, 0);
  way_.allows = nullptr;
}

// By how many metres the player is nearer to a place than the hunter, who then can't cut him off either.
float ObjectivePointer::HeadStart(const engine::Vector3& place, const engine::Vector3& threat) {
  return WayAhead::LengthBetween(threat, place) - way_.LengthTo(place);
}

// Also if only the first step does, around the end of a wall.
bool ObjectivePointer::LeadsTowards(const engine::Vector3& place, const engine::Vector3& threat) {
  constexpr float tooNarrow = 75;  // degrees between the two ways
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  return engine::Maths::Angle(way_.FirstStep(place) - here, threat - here) < tooNarrow ||
         HeadStart(place, threat) <= 0;
}

// The place farthest from him to which one doesn't have to run towards him. A cornered one takes that on the
// way to which he has the longest head start.
std::optional<engine::Vector3> ObjectivePointer::RefugeFrom(const engine::Vector3& threat) {
  constexpr float preferred = 1000;
  std::optional<engine::Vector3> refuge;
  float most = std::numeric_limits<float>::lowest();
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  if (!dispatcher) return refuge;
  for (engine::Transform* place : dispatcher->GetPotentialPoints(HuntTeams::hunter, "")) {
    if (!place || place->Position().DistanceTo(LocalUnit::Current()->Transform()->Position()) < beside)
      continue;
    const engine::Vector3 position = place->Position();
    const float safety = LeadsTowards(position, threat) ? HeadStart(position, threat)
                                                        : preferred + position.DistanceTo(threat);
    if (safety <= most) continue;
    most = safety;
    refuge = position;
  }
  return refuge;
}

bool ObjectivePointer::LeadToWork(IUnitController* unit) {
  // Nothing heals a wounded one as well as getting out, and nobody may be left to free him.
  if (unit->PlayerHasState(PlayerState::Injured) && LeadToNearestOf(waysOut, true)) return true;
  IInterestPointAI* help = FirstAidFor(unit);
  if (!help) help = PrisonerFor(unit);
  if (help) return LeadTo(help, As<IContextObject>(help)->Icon());
  return LeadToNearestOf(waysOut) || LeadToFirstOf(quests, unit->Team()) || LeadToNearestOf(work);
}

bool ObjectivePointer::LeadToFirstOf(const std::vector<std::string>& ids, int32_t team) {
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  for (const std::string& id : ids) {
    IQuest* quest = dispatcher ? dispatcher->GetQuestByID(id) : nullptr;
    IInterestPointAI* thing = quest ? way_.NearestOf(quest) : nullptr;
    if (!thing || IsFetched(thing, team)) continue;
    return LeadTo(thing, quest->Icon());
  }
  return false;
}

bool ObjectivePointer::LeadToNearestOf(const std::vector<std::string>& ids, bool onlyOpen) {
  constexpr float onThreshold = 2;  // metres; whoever stops beside an open gate hasn't escaped yet
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  std::vector<IInterestPointAI*> things;
  std::vector<IQuest*> owners;
  for (const std::string& id : ids) {
    IQuest* quest = dispatcher ? dispatcher->GetQuestByID(id) : nullptr;
    IInterestPointAI* thing = quest && (quest->IsLast() || !onlyOpen) ? way_.NearestOf(quest) : nullptr;
    if (!thing) continue;
    things.push_back(thing);
    owners.push_back(quest);
  }
  IInterestPointAI* nearest = way_.NearestOf(things);
  if (!nearest) return false;
  way_.favourite = nearest;
  IQuest* owner = owners[std::ranges::find(things, nearest) - things.begin()];
  LeadToPlace(nearest->PointInterest(), owner->Icon(), owner->IsLast() ? onThreshold : recognised);
  return true;
}

bool ObjectivePointer::LeadTo(IInterestPointAI* thing, const std::string& sign) {
  way_.favourite = thing;
  LeadToPlace(thing->PointInterest(), sign,
              LocalUnit::Current()->Team() == HuntTeams::survivors ? recognised : beside);
  return true;
}

void ObjectivePointer::LeadToPlace(const engine::Vector3& place, const std::string& sign, float until) {
  if (place.DistanceTo(LocalUnit::Current()->Transform()->Position()) > until) goal_ = place;
  if (icon) ExtensionMethods::SafeSetSprite(icon->object->Get<engine::Image>(), sign);
}

IInterestPointAI* ObjectivePointer::FirstAidFor(IUnitController* unit) {
  if (!unit->PlayerHasState(PlayerState::Injured)) return nullptr;
  const TimeBonusLogic* dressing = unit->BonusApplier()->GetLogic(LogicId::healing, false);
  if (dressing && dressing->Active) return nullptr;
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

// One trail at a time. What he hears meanwhile doesn't turn him back halfway.
void ObjectivePointer::LeadHunter(IUnitController* hunter) {
  if (LeadToVictim() || SeesPrey()) return trail_.reset();
  if (LeadToFirstOf(hunterQuests, hunter->Team())) return;
  if (trail_ && (!IsAhead(trail_->place) || (trail_->work && trail_->work->GetCompleted()))) trail_.reset();
  LookForRescue();
  Listen();
  if (!trail_) LookForWork();
  if (trail_) LeadToPlace(trail_->place, trail_->sign, 0);
}

// A way leads there, and he hasn't been there yet.
bool ObjectivePointer::IsAhead(const engine::Vector3& place) {
  const float length = way_.LengthTo(place);
  return length >= nearby && length < std::numeric_limits<float>::max();
}

// Only a surer trail replaces the one that he follows, and only if it is shorter.
void ObjectivePointer::Follow(const Trail& next) {
  if (!IsAhead(next.place)) return;
  if (!trail_ || (next.kind > trail_->kind && way_.LengthTo(next.place) < way_.LengthTo(trail_->place)))
    trail_ = next;
}

void ObjectivePointer::LookForRescue() {
  std::vector<IInterestPointAI*> rescues;
  for (ICage* cage : CagesContainer::OfPrisoners(HuntTeams::survivors)) {
    auto* thing = As<IInterestPointAI>(cage->Interactive());
    if (thing && thing->IsBeingUsed(nullptr)) rescues.push_back(thing);
  }
  if (IInterestPointAI* rescue = way_.NearestOf(rescues))
    Follow({Trail::Kind::Rescue, rescue->PointInterest(), As<IContextObject>(rescue)->Icon()});
}

// Whoever lies on the ground gets up again if nobody comes for him.
bool ObjectivePointer::LeadToVictim() {
  constexpr float worthIt = 14;  // metres; from further away he would come too late
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  const auto* survivors = BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  std::optional<engine::Vector3> nearest;
  for (IUnitController* each : survivors ? *survivors : std::vector<Ref<IUnitController>>()) {
    if (!each || !each->PlayerHasState(PlayerState::Knocked)) continue;
    const engine::Vector3 place = each->Transform()->Position();
    if (place.DistanceTo(here) < (nearest ? nearest->DistanceTo(here) : worthIt)) nearest = place;
  }
  if (nearest) LeadToPlace(*nearest, victimSign, beside);
  return nearest.has_value();
}

// Of several noises to the nearest. Whoever goes on making it may walk about meanwhile.
void ObjectivePointer::Listen() {
  IAlertPoint* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (ItemAlert* alert : engine::Client::Current().scenes.All<ItemAlert>()) {
    IAlertPoint* source = alert->ShownNoise();
    if (!source || alert->IsOfPrisoner()) continue;
    const engine::Vector3 place = source->UIPoint()->Position();
    if (trail_ && trail_->noise == source) trail_->place = place;
    const float length = way_.LengthTo(place);
    if (length < nearby || length >= least) continue;
    least = length;
    nearest = source;
  }
  if (nearest)
    Follow({Trail::Kind::Noise, nearest->UIPoint()->Position(), nearest->Icon(), nullptr, nearest});
}

// Near him, or plainly before him.
bool ObjectivePointer::SeesPrey() {
  constexpr float sight = 12;  // metres; about as far as the screen reaches
  const engine::Vector3 eyes{0, 1.2f, 0}, here = LocalUnit::Current()->Transform()->Position();
  const auto* survivors = BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  return survivors && std::ranges::any_of(*survivors, [&](IUnitController* each) {
           if (!each || !each->GetAvailable()) return false;
           const engine::Vector3 place = each->Transform()->Position();
           if (place.DistanceTo(here) > sight) return false;
           return way_.LengthTo(place) < nearby ||
                  !engine::Physics::CastLine(here + eyes, place + eyes, engine::Layers::Mask({"Default"}),
                                             false);
         });
}

// The generator nearest to one of them.
void ObjectivePointer::LookForWork() {
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  IQuest* repairs = dispatcher && !work.empty() ? dispatcher->GetQuestByID(work.front()) : nullptr;
  const auto* survivors = BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  if (!repairs || !survivors) return;
  IInterestPointAI* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (IQuestObject* object : repairs->Objects()) {
    IInterestPointAI* thing = object && object->Available() ? object->InterestPoint() : nullptr;
    if (!thing || thing->GetCompleted() || !IsAhead(thing->PointInterest())) continue;
    for (IUnitController* each : *survivors) {
      if (!each || !each->GetAvailable()) continue;
      const float distance = thing->PointInterest().DistanceTo(each->Transform()->Position());
      if (distance >= least) continue;
      least = distance;
      nearest = thing;
    }
  }
  if (nearest) Follow({Trail::Kind::Work, nearest->PointInterest(), repairs->Icon(), nearest});
}

void ObjectivePointer::EachFrame() {
  const auto way = goal_ && (isFleeing_ || !MiniGameWindow::IsAnyOpen()) ? way_.To(*goal_) : std::nullopt;
  ExtensionMethods::SafeSetGOstate(pointer, way.has_value());
  if (!way) return;
  pointer->SetLocalRotation(engine::Quaternion::Euler(0, 0, WayAhead::AngleOf(*way)));
  if (icon) icon->SetRotation(engine::Quaternion::Identity());
}

void ObjectivePointer::Describe(engine::Type& type) {
  using Self = ObjectivePointer;
  type.Field("pointer", &Self::pointer);
  type.Field("icon", &Self::icon);
  type.Field("painted", &Self::painted);
  type.Field("wayColor", &Self::wayColor);
  type.Field("dangerColor", &Self::dangerColor);
  type.Field("dangerSign", &Self::dangerSign);
  type.Field("victimSign", &Self::victimSign);
  type.Field("waysOut", &Self::waysOut);
  type.Field("quests", &Self::quests);
  type.Field("work", &Self::work);
  type.Field("hunterQuests", &Self::hunterQuests);
  type.Field("battlesCount", &Self::battlesCount);
  type.Field("danger", &Self::danger);
  type.Field("nearby", &Self::nearby);
  type.Field("beside", &Self::beside);
  type.Field("recognised", &Self::recognised);
  type.Field("battles", &Self::battles);
}
ENGINE_TYPE(ObjectivePointer)

}  // namespace Morvik
