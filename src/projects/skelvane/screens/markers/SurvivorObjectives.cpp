#include "projects/skelvane/screens/markers/SurvivorObjectives.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "combat/quests/QuestObject.h"
#include "core/services/OptionalServices.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Quaternion.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Type.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/bots/AISkelvane.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimerMoney.h"
#include "projects/skelvane/map/processors/SimpleHealSystem.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/MatchNews.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

constexpr float reached = 5;      // metres from a refuge
constexpr float tooNarrow = 75;   // degrees between the first step of a flight and the hunter
constexpr float pastHunter = 45;  // the same for whoever has no other way
constexpr float behindWall = 30;  // and for whom he doesn't see

}  // namespace

void SurvivorObjectives::StopFleeing() {
  flees_ = false;
  refuge_.reset();
  heading_ = {};
}

// A new match begins.
void SurvivorObjectives::WhenEnabled() {
  StopFleeing();
  aid_ = rescue_ = nullptr;
  plan_.clear();
  begun_.clear();
  barredSince_.reset();
  aidBarredUntil_ = rescueLeftUntil_ = 0;
  way_.effort = [this](IInterestPointAI* thing) { return EffortAt(thing); };
}

// Alone he needs long, but what two allies repair is done before he is there. Where he would find no room, he
// goes only in the last resort. And he isn't called back from his way because of an ally, or because the
// hunter has left something nearer.
float SurvivorObjectives::EffortAt(IInterestPointAI* thing) const {
  if (thing->IsBeingUsed(nullptr) && !thing->GetAvailable(LocalUnit::Current()->Actor())) return 1000;
  if (thing == way_.favourite) return 0.5f;
  auto* work = As<IInteractive>(thing);
  return work && work->ActorsCount() > 1 ? 2 : 1;
}

std::optional<Objective> SurvivorObjectives::Next(IUnitController* unit) {
  // He stands in a cabin of the funicular, and has only to wait until it leaves.
  if (unit->Transform()->Parent()) return std::nullopt;
  const std::optional<Objective> next = Choose(unit);
  if (next && !next->isFlight) {
    IInterestPointAI* chosen = way_.favourite;
    if (chosen && chosen->PointInterest() != next->place) chosen = nullptr;
    ExplainTurnFromAid(unit, chosen);
    ExplainRescue(unit, chosen);
  }
  return next;
}

// Or he would wonder why he is to go on with his wounds.
void SurvivorObjectives::ExplainTurnFromAid(IUnitController* unit, IInterestPointAI* chosen) {
  IInterestPointAI* before = aid_;
  const bool isAid = chosen && As<engine::Component>(chosen)->object->Get<SimpleHealSystem>();
  aid_ = isAid ? chosen : nullptr;
  if (before && before != aid_ && MapUnits::NeedsFirstAid(unit) && before->GetAvailable() &&
      IsHunterAround(before))
    ExtensionsSkelvane::SendHint("hints.firstAid.guarded", unit->Transform());
}

// Or he would wonder why he is to turn back before an open exit. Whoever is freed or wounded meanwhile reads
// of that.
void SurvivorObjectives::ExplainRescue(IUnitController* unit, IInterestPointAI* chosen) {
  const auto holdsPrisoner = [&](IInterestPointAI* thing) {
    return thing && std::ranges::any_of(CagesContainer::OfPrisoners(unit->Team()), [&](ICage* cage) {
             return As<IInterestPointAI>(cage->Interactive()) == thing;
           });
  };
  IInterestPointAI* before = rescue_;
  rescue_ = holdsPrisoner(chosen) ? chosen : nullptr;
  if (before == rescue_) return;
  if (rescue_) return MatchNews::GoodFor(HuntTeams::survivors, "match_to_rescue");
  if (!holdsPrisoner(before) || MapUnits::NeedsFirstAid(unit)) return;
  leftRescue_ = before;
  rescueLeftUntil_ = engine::Client::Current().clock.Now() + patience;
  if (before->IsBeingUsed(nullptr) || IsAllyOnHisWay(before, unit->Team())) {
    MatchNews::GoodFor(HuntTeams::survivors, "match_rescue_left");
  } else {
    MatchNews::GoodFor(HuntTeams::hunter, "match_rescue_barred");
  }
}

// Away from the hunter also while he is at work, or he would go on until he is struck.
std::optional<Objective> SurvivorObjectives::Choose(IUnitController* unit) {
  constexpr float relief = 1.5f;  // times as far away he is safe
  const bool isHunted = !IsTutorialRunning();
  float distance = 0;
  IUnitController* hunter = isHunted ? SpecialDispatcher()->GetClosestUnit(unit->Transform()->Position(),
                                                                           distance, HuntTeams::hunter)
                                     : nullptr;
  if (!hunter) {
    StopFleeing();
    return MapUnits::IsAtWork(unit) ? std::nullopt : Work(unit);
  }
  const engine::Vector3 threat = hunter->Transform()->Position();
  distance = way_.LengthTo(threat);  // the way that he has to run: behind a wall he is no danger yet
  const bool isRunning = flees_ && engine::Client::Current().clock.Now() < runsUntil_;
  if (isRunning || distance <= danger * (flees_ ? relief : 1)) return Flight(threat);
  std::optional<Objective> next;
  if (MapUnits::IsAtWork(unit)) {
    AdoptPlanOf(unit);
  } else {
    job_ = nullptr;
    next = SafeWork(unit, threat, distance);
    // If everything lies behind him, he may have gone on until the player comes there, unless he is near.
    const bool isFar = distance > danger * (flees_ ? 3 : 2);
    if (!next && (next = Work(unit)) && !isFar) return Flight(threat);
    // Whoever has just run from him isn't sent straight back to him, nor turned round while he may still
    // come.
    if (next && flees_ && distance < danger * 2 &&
        (LeadsTowards(next->place, threat) || LiesAhead(next->place) < 0))
      return Flight(threat);
  }
  StopFleeing();
  return next;
}

// Not past the hunter.
std::optional<Objective> SurvivorObjectives::SafeWork(IUnitController* unit, const engine::Vector3& threat,
                                                      float distance) {
  const float clearance = std::min(danger * 1.3f, distance * 0.8f);
  way_.allows = [&](IInterestPointAI* thing) {
    const float share = thing == way_.favourite ? 0.75f : 1;  // or the pointer would turn to and fro
    return !way_.LeadsPast(threat, thing->PointInterest(), clearance * share);
  };
  std::optional<Objective> next = Work(unit);
  if (next) ExplainDetour(unit);
  way_.allows = nullptr;
  return next;
}

// Or he would wonder why he is to look for a sheet while the gates stand open.
void SurvivorObjectives::ExplainDetour(IUnitController* unit) {
  const Link<IInterestPointAI> chosen = way_.favourite;
  if (!OpenExit()) {
    way_.allows = nullptr;
    if (OpenExit()) ExtensionsSkelvane::SendHint("hints.exit.guarded", unit->Transform());
  }
  way_.favourite = chosen;
}

std::optional<Objective> SurvivorObjectives::Work(IUnitController* unit) {
  IInterestPointAI* help = FirstAidFor(unit);
  const bool isOnHisWay = help && help == way_.favourite;
  // Nothing heals a wounded one as well as getting out, and nobody may be left to free him. But he isn't
  // called back from first aid that is nearer, when the hunter has left the exit.
  if (unit->PlayerHasState(PlayerState::Injured)) {
    auto exit = OpenExit();
    if (exit && !(isOnHisWay && way_.LengthTo(help->PointInterest()) < way_.LengthTo(exit->place)))
      return exit;
  }
  if (!help) help = PrisonerFor(unit);
  if (help) {
    way_.favourite = help;
    return Objective{help->PointInterest(), As<IContextObject>(help)->Icon(), Until(help)};
  }
  constexpr float atHand = 15;  // metres
  const bool rides = PlansToRide(unit);
  const Link<IInterestPointAI> before = way_.favourite;
  const std::optional<Objective> exit = OpenExit();
  if (exit && (!rides || way_.LengthTo(exit->place) < atHand)) return exit;
  way_.favourite = before;
  return NextStep(unit);
}

// Whoever finds the last part of a way out, or does more for it, wants to leave by it.
void SurvivorObjectives::AdoptPlanOf(IUnitController* unit) {
  IInteractive* thing = unit->Actor()->CurrentInteractive();
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  if (job_ == thing || !dispatcher) return;
  job_ = thing;
  for (const WayOut& way : waysOut) {
    for (const std::string& id : way) {
      IQuest* quest = dispatcher->GetQuestByID(id);
      const bool isPart =
          quest && std::ranges::any_of(quest->Objects(), [&](IQuestObject* each) {
            return each && each->Available() && As<IInteractive>(each->InterestPoint()) == thing;
          });
      if (!isPart || std::ranges::count(plan_, id)) continue;
      if (id != way.front() || quest->LeftToComplete() <= 1) {
        plan_ = way;
      } else if (id != waysOut.front().front()) {
        begun_.push_back(way);
      }
    }
  }
}

// An ally has found the last part. Whoever does more for another way out already keeps to that.
void SurvivorObjectives::AdoptWhatIsFound() {
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  if (!dispatcher || (!plan_.empty() && plan_.front() != waysOut.front().front())) return;
  const auto found = std::ranges::find_if(begun_, [&](const WayOut& way) {
    IQuest* parts = dispatcher->GetQuestByID(way.front());
    return parts && parts->LeftToComplete() <= 0;
  });
  if (found == begun_.end()) return;
  plan_ = *found;
  begun_.clear();
}

// Whoever has paid for a ticket wants to leave by it, also while another way out is open. And whoever can pay
// buys one at an open kiosk nearby, since that soon closes again.
bool SurvivorObjectives::PlansToRide(IUnitController* unit) {
  constexpr float nearby = 20;  // metres
  const bool hasTicket = MapUnits::Holds(unit, ItemId::ticket);
  for (auto* till : engine::Client::Current().scenes.All<InteractiveSimpleProcessorTimerMoney>()) {
    const auto* part = till->ticket ? till->object->Get<QuestObject>() : nullptr;
    if (!part) continue;
    const bool isForSale = till->Available() && till->GetAvailable(unit->Actor()) &&
                           way_.LengthTo(till->transform->Position()) < nearby;
    if (!hasTicket && !isForSale) continue;
    const auto way = std::ranges::find_if(
        waysOut, [&](const WayOut& each) { return std::ranges::count(each, part->questID) > 0; });
    if (way != waysOut.end()) plan_ = *way;
    return hasTicket;
  }
  return false;
}

// Whoever is sent from one way out to the next finishes none of them.
std::optional<Objective> SurvivorObjectives::NextStep(IUnitController* unit) {
  AdoptWhatIsFound();
  std::optional<Objective> next = StepOf(plan_, unit);
  if (next && way_.allows) barredSince_.reset();
  if (next || IsBarredBriefly(unit)) return next;
  for (const WayOut& way : waysOut) {
    next = StepOf(way, unit);
    if (!next) continue;
    plan_ = way;
    barredSince_.reset();
    break;
  }
  return next;
}

// The hunter stands before it, but may soon go on.
bool SurvivorObjectives::IsBarredBriefly(IUnitController* unit) {
  const auto allows = std::exchange(way_.allows, nullptr);
  const bool isPossible = StepOf(plan_, unit).has_value();
  way_.allows = allows;
  const float now = engine::Client::Current().clock.Now();
  if (!barredSince_) barredSince_ = now;
  return isPossible && now - *barredSince_ < patience;
}

std::optional<Objective> SurvivorObjectives::StepOf(const WayOut& way, IUnitController* unit) {
  const Link<IInterestPointAI> before = way_.favourite;
  for (const std::string& id : way) {
    std::optional<Objective> step = FirstOf({id}, unit->Team(), 0);
    if (!step) continue;
    if (IsOfUse(way_.favourite, unit)) {
      step->until = Until(way_.favourite);
      return step;
    }
    way_.favourite = before;
  }
  return ArrivalOn(way);
}

// Of what he can't use, an ally has what it takes, or nobody has it yet. The kiosk may be closed, or he has
// bought there what he needs.
bool SurvivorObjectives::IsOfUse(IInterestPointAI* thing, IUnitController* unit) {
  if (thing->IsBeingUsed(nullptr)) return true;
  auto* part = As<engine::Component>(thing);
  auto* till = part ? part->object->Get<InteractiveSimpleProcessorTimerMoney>() : nullptr;
  if (till && (!till->Available() || (till->ticket && MapUnits::Holds(unit, ItemId::ticket)))) return false;
  return thing->GetAvailable(unit->Actor());
}

// While the helicopter is on its way, there is nothing to do but to wait where it will land.
std::optional<Objective> SurvivorObjectives::ArrivalOn(const WayOut& way) {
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

// Until he can use the thing: whoever stopped just out of its reach would have neither the arrow nor a
// button, and not know what is meant.
float SurvivorObjectives::Until(IInterestPointAI* thing) {
  constexpr float underfoot = 0.5f;  // metres; there the arrow would only spin
  auto* actor = As<InteractiveActor>(LocalUnit::Current()->Actor());
  const bool isOffered = actor && actor->Near() && actor->Near() == As<IInteractive>(thing);
  return isOffered ? std::numeric_limits<float>::max() : underfoot;
}

std::optional<Objective> SurvivorObjectives::OpenExit() {
  constexpr float onThreshold = 2;  // metres; whoever stops beside an open gate hasn't escaped yet
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  std::vector<IInterestPointAI*> things;
  std::vector<IQuest*> owners;
  for (const WayOut& way : waysOut) {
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

// Also behind the next wall: whoever dresses his wounds in the same house is found. To the one on his way the
// hunter may come nearer, or the arrow would swing to and fro while he wavers.
bool SurvivorObjectives::IsHunterAround(IInterestPointAI* cabinet) const {
  const float clearance = danger * (cabinet == way_.favourite ? 1.2f : 1.5f);
  float distance = 0;
  return SpecialDispatcher()->GetClosestUnit(cabinet->PointInterest(), distance, HuntTeams::hunter) &&
         distance < clearance;
}

IInterestPointAI* SurvivorObjectives::FirstAidFor(IUnitController* unit) {
  if (!MapUnits::NeedsFirstAid(unit)) return nullptr;
  std::vector<IInterestPointAI*> cabinets;
  bool isAnyGuarded = false;
  for (SimpleHealSystem* cabinet : engine::Client::Current().scenes.All<SimpleHealSystem>()) {
    auto* thing = cabinet->object->Get<IInterestPointAI>();
    if (!thing || !thing->GetAvailable() || !thing->GetAvailable(unit->Actor())) continue;
    if (IsHunterAround(thing)) {
      isAnyGuarded = true;
    } else {
      cabinets.push_back(thing);
    }
  }
  IInterestPointAI* nearest = way_.NearestOf(cabinets);
  if (cabinets.empty() ? !isAnyGuarded : !way_.allows) return nearest;
  // Whoever is called back each time the hunter has moved on runs to and fro, and reaches nothing.
  const float now = engine::Client::Current().clock.Now();
  if (!nearest) aidBarredUntil_ = now + patience;
  const bool isNear = nearest && way_.LengthTo(nearest->PointInterest()) < danger;
  return now < aidBarredUntil_ && !isNear ? nullptr : nearest;
}

// Only the master knows what bots are after. To the one on his way an ally has to be much nearer, or the
// arrow would turn him round before he is there.
bool SurvivorObjectives::IsAllyOnHisWay(IInterestPointAI* cage, int32_t team) {
  return IsAnyNearer(cage, team, cage == way_.favourite ? 0.5f : 1, [&](IUnitController* ally) {
    auto* brain = As<AISkelvane>(ally->AI());
    return brain && brain->CurrentInterestPoint() == cage;
  });
}

// Whoever is nearest may take a while to set out. Two would go, and one of them in vain.
bool SurvivorObjectives::IsLeftToAlly(ICage* cage, int32_t team) {
  const auto* prison = As<Cage>(cage);
  return prison && prison->SecondsTaken() < patience &&
         IsAnyNearer(As<IInterestPointAI>(cage->Interactive()), team, 1,
                     [](IUnitController* ally) { return ally->PlayerHasState(PlayerState::Normal); });
}

// Than that share of the player's own way.
bool SurvivorObjectives::IsAnyNearer(IInterestPointAI* thing, int32_t team, float share,
                                     const std::function<bool(IUnitController*)>& counts) {
  const auto* allies = GameManager()->GetByTeam(team);
  const engine::Vector3 place = thing->PointInterest();
  const float length = way_.LengthTo(place) * share;
  return allies && std::ranges::any_of(*allies, [&](IUnitController* ally) {
           return ally && ally != LocalUnit::Current() && ally->Player() && ally->Player()->IsWalking() &&
                  counts(ally) && WayAhead::LengthBetween(ally->Transform()->Position(), place) < length;
         });
}

// One at whose cage nobody is at work yet, and to which nobody else comes sooner. He isn't called back at
// once to one that he has left, nor from what he is about to begin.
IInterestPointAI* SurvivorObjectives::PrisonerFor(IUnitController* unit) {
  constexpr float atHand = 3;  // metres
  IInterestPointAI* next = way_.favourite;
  if (next && next != rescue_ && next->GetAvailable() && way_.LengthTo(next->PointInterest()) < atHand)
    return nullptr;
  const bool isJustLeft = engine::Client::Current().clock.Now() < rescueLeftUntil_;
  std::vector<IInterestPointAI*> cages;
  for (ICage* cage : CagesContainer::OfPrisoners(unit->Team())) {
    auto* thing = As<IInterestPointAI>(cage->Interactive());
    if (!thing || thing->IsBeingUsed(nullptr) || IsAllyOnHisWay(thing, unit->Team())) continue;
    if (thing != rescue_ && IsLeftToAlly(cage, unit->Team())) continue;
    if (isJustLeft && thing == leftRescue_ && way_.LengthTo(thing->PointInterest()) > danger) continue;
    cages.push_back(thing);
  }
  return way_.NearestOf(cages);
}

// Whoever can get out before the hunter is there runs to the exit.
std::optional<Objective> SurvivorObjectives::Flight(const engine::Vector3& threat) {
  constexpr float atLeast = 1.5f;  // seconds, or the arrow would flicker while the hunter wavers
  if (!flees_) runsUntil_ = engine::Client::Current().clock.Now() + atLeast;
  flees_ = true;
  if (!refuge_ || !IsRefugeFrom(threat)) refuge_ = RefugeFrom(threat);
  if (refuge_)
    heading_ = (way_.FirstStep(*refuge_) - LocalUnit::Current()->Transform()->Position()).Normalized();
  way_.allows = [&](IInterestPointAI* exit) {
    const engine::Vector3 place = exit->PointInterest();
    return HeadStart(place, threat) > 0 && !way_.IsBarred(place) &&
           (way_.LengthTo(place) < reached || LeadsAside(place, threat));
  };
  std::optional<Objective> next = OpenExit();
  way_.allows = nullptr;
  if (!next && refuge_) next = Objective{*refuge_, dangerSign};
  if (next) next->isFlight = true;
  Advise(next ? "hints.unit.hunter" : "hints.unit.cornered");
  return next;
}

// He reads either where to run, or what helps where he can't.
void SurvivorObjectives::Advise(const std::string& hint) {
  for (const std::string other : {"hints.unit.hunter", "hints.unit.cornered"}) {
    if (other != hint) ExtensionsSkelvane::HideHint(other);
  }
  ExtensionsSkelvane::SendHint(hint, LocalUnit::Current()->Transform());
}

// By how many metres the player is nearer to a place than the hunter, who then can't cut him off either.
float SurvivorObjectives::HeadStart(const engine::Vector3& place, const engine::Vector3& threat) {
  return WayAhead::LengthBetween(threat, place) - way_.LengthTo(place);
}

// By how many degrees the first step to a place leads aside from him.
float SurvivorObjectives::TurnFrom(const engine::Vector3& threat, const engine::Vector3& place) {
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  return engine::Maths::Angle(way_.FirstStep(place) - here, threat - here);
}

// Behind a wall he may start a little more towards him if he is there first, or nobody would be led out of a
// room by its other door.
bool SurvivorObjectives::LeadsAside(const engine::Vector3& place, const engine::Vector3& threat) {
  const float turn = TurnFrom(threat, place);
  const bool isBehindWall =
      engine::Navigation::CastRay(LocalUnit::Current()->Transform()->Position(), threat).has_value();
  return turn >= pastHunter || (turn >= behindWall && isBehindWall && HeadStart(place, threat) > 0);
}

// Also if only the first step does, around the end of a wall.
bool SurvivorObjectives::LeadsTowards(const engine::Vector3& place, const engine::Vector3& threat) {
  return TurnFrom(threat, place) < tooNarrow || HeadStart(place, threat) <= 0;
}

// Still. Whoever has a refuge goes on to it on a way that wouldn't have been chosen, or the arrow would turn
// with each step of the hunter.
bool SurvivorObjectives::IsRefugeFrom(const engine::Vector3& threat) {
  constexpr float arrived = 2;  // metres
  return refuge_->DistanceTo(LocalUnit::Current()->Transform()->Position()) > arrived &&
         LeadsAside(*refuge_, threat) && !way_.IsBarred(*refuge_) &&
         (HeadStart(*refuge_, threat) > 0 || !way_.LeadsPast(threat, *refuge_, ClearanceOf(threat)));
}

// By how much he has to be avoided when there is no other way than past him.
float SurvivorObjectives::ClearanceOf(const engine::Vector3& threat) {
  return std::min(3.0f, LocalUnit::Current()->Transform()->Position().DistanceTo(threat) * 0.65f);
}

// From 1 for a place that lies on his way to -1 for one to which he would have to turn round.
float SurvivorObjectives::LiesAhead(const engine::Vector3& place) {
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  return heading_.Dot((way_.FirstStep(place) - here).Normalized());
}

// The place farthest from him to which one doesn't have to run towards him, rather straight away from him
// than across his way, rather one from which one gets on without turning back, and rather behind a door,
// which he has to break, but not through a barricade, which takes too long to pull down. Whoever has no way
// to any of them runs where there is room, and if there is none, past him to the one to which he has the
// longest head start. In a dead end there is none at all.
std::optional<engine::Vector3> SurvivorObjectives::RefugeFrom(const engine::Vector3& threat) {
  constexpr float preferred = 1000, behindDoor = 25, straightAway = 100, ahead = 100, onward = 100;  // metres
  constexpr float turningBack = 100;  // degrees
  std::optional<engine::Vector3> refuge;
  float most = std::numeric_limits<float>::lowest();
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  if (!dispatcher) return refuge;
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  const float clearance = ClearanceOf(threat);
  for (engine::Transform* place : dispatcher->GetPotentialPoints(HuntTeams::hunter, "")) {
    if (!place) continue;
    const engine::Vector3 position = place->Position();
    // The hunter himself is one of the points.
    if (std::min(position.DistanceTo(here), position.DistanceTo(threat)) < reached) continue;
    const float turn = TurnFrom(threat, position);
    float safety = HeadStart(position, threat);
    if (turn >= tooNarrow && safety > 0) {
      safety =
          preferred + position.DistanceTo(threat) + straightAway * turn / 180 + ahead * LiesAhead(position);
      if (way_.LeadsThroughDoor(position)) safety += behindDoor;
    } else if (!LeadsAside(position, threat) || way_.LeadsPast(threat, position, clearance)) {
      continue;
    }
    if (safety + onward <= most || way_.IsBarred(position)) continue;
    if (LeadsOn(position, threat, turningBack)) safety += onward;
    if (safety <= most) continue;
    most = safety;
    refuge = position;
  }
  if (most >= preferred) return refuge;
  const std::optional<engine::Vector3> room = RoomAwayFrom(threat);
  return room ? room : refuge;
}

// Whether the player gets on from a place, turning by less than so many degrees, before the hunter has closed
// it behind him.
bool SurvivorObjectives::LeadsOn(const engine::Vector3& place, const engine::Vector3& threat, float turn) {
  constexpr float lead = 2, nextPlace = 30;  // metres
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  const float length = way_.LengthTo(place);
  const engine::Vector3 arrival = place - WayAhead::PlaceBetween(here, place, length - 1);
  const engine::Vector3 follower = WayAhead::PlaceBetween(threat, place, length);
  return std::ranges::any_of(
      OptionalServices::QuestDispatcher()->GetPotentialPoints(HuntTeams::hunter, ""),
      [&](engine::Transform* each) {
        const engine::Vector3 next = each ? each->Position() : place;
        const float distance = next.DistanceTo(place);
        if (distance < reached || distance > nextPlace) return false;
        return engine::Maths::Angle(WayAhead::PlaceBetween(place, next, 1) - place, arrival) < turn &&
               WayAhead::LengthBetween(place, next) + lead < WayAhead::LengthBetween(follower, next);
      });
}

// The place close by that is the farthest from him, but no dead end.
std::optional<engine::Vector3> SurvivorObjectives::RoomAwayFrom(const engine::Vector3& threat) {
  constexpr float far = 12, near = 7, aside = 2;  // metres
  constexpr float anyTurn = 181;                  // degrees
  constexpr int32_t directions = 12;
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  std::optional<engine::Vector3> room;
  for (const float distance : {far, near}) {
    float most = 0;
    for (int32_t i = 0; i < directions; i++) {
      const engine::Quaternion turn = engine::Quaternion::Euler(0, 360.0f / directions * i, 0);
      const auto ground =
          engine::Navigation::NearestPoint(here + turn * engine::Vector3{0, 0, distance}, aside);
      if (!ground) continue;
      // Only as far as one gets: it may lie behind a fence.
      const engine::Vector3 place = WayAhead::PlaceBetween(here, *ground, distance);
      if (place.DistanceTo(here) < reached || LeadsTowards(place, threat)) continue;
      const float safety = place.DistanceTo(threat) + far * (1 + LiesAhead(place));
      if (safety <= most || way_.IsBarred(place) || !LeadsOn(place, threat, anyTurn)) continue;
      most = safety;
      room = place;
    }
    if (room) break;
  }
  return room;
}

void SurvivorObjectives::Describe(engine::Type& type) {
  type.Field("dangerSign", &SurvivorObjectives::dangerSign);
  type.Field("waysOut", &SurvivorObjectives::waysOut);
  type.Field("danger", &SurvivorObjectives::danger);
  type.Field("patience", &SurvivorObjectives::patience);
}
ENGINE_TYPE(SurvivorObjectives)

}  // namespace Morvik
