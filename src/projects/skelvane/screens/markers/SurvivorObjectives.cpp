#include "projects/skelvane/screens/markers/SurvivorObjectives.h"

#include <algorithm>
#include <limits>

#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/objects/Type.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/bots/AISkelvane.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageEscapeTool.h"
#include "projects/skelvane/map/processors/SimpleHealSystem.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/MatchNews.h"
#include "projects/skelvane/screens/hud/ObjectiveText.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

// A new match begins.
void SurvivorObjectives::WhenEnabled() {
  flight_.Stop();
  plan_.Forget();
  followed_.clear();
  declinesAid_ = false;
  declinedCages_.clear();
  aid_ = rescue_ = chosenThing_ = chosenCage_ = nullptr;
  isOnErrand_ = isFleeing_ = asksForRescue_ = false;
  known_ = {};
  told_.reset();
  rescueLeftUntil_ = declinesUntil_ = 0;
  isLeaving_ = isHunterBefore_ = false;
  way_.effort = [this](IInterestPointAI* thing) { return EffortAt(thing); };
}

// Rather to what doesn't lie behind the hunter. But nobody turns back for that.
float SurvivorObjectives::EffortAt(IInterestPointAI* thing) {
  constexpr float detour = 1.5f;
  return WorkAt(thing) * (thing != way_.favourite && IsBehindHunter(thing) ? detour : 1);
}

// Alone he needs long, but what two allies repair is done before he is there. Where he would find no room, he
// goes only in the last resort. And he isn't called back from his way because of an ally, unless it is at
// hand.
float SurvivorObjectives::WorkAt(IInterestPointAI* thing) {
  constexpr float atHand = 8;  // metres
  if (thing->IsBeingUsed(nullptr) && !thing->GetAvailable(LocalUnit::Current()->Actor())) return 1000;
  if (thing == chosenThing_) return 1e-6f;  // also if he stands at another one
  if (thing == way_.favourite) return 0.5f;
  auto* work = As<IInteractive>(thing);
  if (work && work->ActorsCount() > 1) return 2;
  return way_.LengthTo(thing->PointInterest()) > atHand ? 1 : 0.6f;
}

// As far as the player can know.
bool SurvivorObjectives::IsBehindHunter(IInterestPointAI* thing) {
  return flight_.HasNoticedLately() && LeadsPastHunter(thing->PointInterest());
}

bool SurvivorObjectives::LeadsPastHunter(const engine::Vector3& place) {
  constexpr float share = 0.7f;  // of the way to him, or he would bar every way when he is near
  return way_.LeadsPast(threat_, place, std::min(danger, wayToThreat_ * share));
}

std::optional<Objective> SurvivorObjectives::Next(IUnitController* unit) {
  const std::optional<Objective> next = Choose(unit);
  const bool isThere = next && next->place.DistanceTo(unit->Transform()->Position()) <= next->until;
  if (next && !next->quest.empty()) followed_ = next->quest;
  isFleeing_ = flight_.IsRunning() && !(next && !next->quest.empty());
  // Whoever flees goes back to it, unless he can get out.
  if (next && (!next->isFlight || !next->quest.empty())) isOnErrand_ = next->quest.empty();
  const bool isLedOn = next && !next->isFlight;
  if (isLedOn) {
    LeadOn(unit, *next);
  } else {
    told_.reset();
    isHunterBefore_ = false;
  }
  // A mini-game hides the arrow.
  AskForRescue(isLedOn && IsToRescue() && !isThere && !MiniGameWindow::IsAnyOpen());
  return next;
}

void SurvivorObjectives::LeadOn(IUnitController* unit, const Objective& next) {
  IInterestPointAI* chosen = way_.favourite;
  if (chosen && chosen->PointInterest() != next.place) chosen = nullptr;
  ExplainTurn(unit,
              {followed_, isOnErrand_, next.isAllys, next.place, Link<IInterestPointAI>(chosen), next.reason},
              next.sign);
  NoteHelp(unit, chosen);
  WarnOfHunter(chosen);
}

// Or he would wonder why he is led towards him.
void SurvivorObjectives::WarnOfHunter(IInterestPointAI* chosen) {
  const bool isBefore = chosen && IsBehindHunter(chosen);
  if (std::exchange(isHunterBefore_, isBefore) || !isBefore) return;
  MatchNews::WarnSurvivor("match_way_hunter", "", [finder = Link<SurvivorObjectives>(this)] {
    return !finder || !finder->isHunterBefore_;
  });
}

// He knows who needs help, himself included, so the arrow doesn't insist.
bool SurvivorObjectives::Follow(const std::string& objective, IInterestPointAI* thing) {
  IUnitController* unit = LocalUnit::Current();
  if (!unit || !plan_.Choose(objective, unit)) return false;
  chosenThing_ = thing;
  followed_ = objective;  // also while he is at work or flees
  aid_ = rescue_ = chosenCage_ = nullptr;
  known_ = {};
  declinesAid_ = MapUnits::NeedsFirstAid(unit);
  declinedCages_.clear();
  for (ICage* cage : CagesContainer::OfPrisoners(unit->Team()))
    declinedCages_.emplace_back(As<IInterestPointAI>(cage->Interactive()));
  declinesUntil_ = engine::Client::Current().clock.Now() + patience;
  return true;
}

bool SurvivorObjectives::HasJustChosen() { return engine::Client::Current().clock.Now() < declinesUntil_; }

void SurvivorObjectives::FollowTo(IInterestPointAI* cage) {
  chosenCage_ = cage;
  aid_ = rescue_ = nullptr;
  known_ = {};
}

bool SurvivorObjectives::Lead::IsLike(const Lead& other) const {
  constexpr float near = 10;  // metres
  return quest == other.quest && isHelp == other.isHelp && isAllys == other.isAllys &&
         place.DistanceTo(other.place) < near;
}

// Whoever has to run before he has read it reads it again afterwards.
void SurvivorObjectives::ExplainTurn(IUnitController* unit, const Lead& next, const std::string& sign) {
  constexpr float timeToRead = 3;  // seconds
  const float now = engine::Client::Current().clock.Now();
  if (!told_ || !told_->IsLike(next)) {
    told_ = next;
    toldAt_ = now;
    reason_ = next.IsLike(known_) ? "" : WhyNot(known_, next, unit);
    const auto isOver = [next, finder = Link<SurvivorObjectives>(this)] {
      return !finder || !finder->told_ || !finder->told_->IsLike(next);
    };
    if (reason_ == "match_way_over" || reason_ == "match_way_late") {
      MatchNews::WarnSurvivor(reason_, plan_.NameOf(known_.quest), isOver);
    } else if (!reason_.empty()) {
      MatchNews::AdviseSurvivor(
          reason_, next.isAllys ? ObjectiveText::SignName(sign) : plan_.NameOf(next.quest), isOver);
    }
  }
  if (reason_.empty() || now > toldAt_ + timeToRead) known_ = *told_;
}

// Why the arrow has turned. Empty if the list says enough.
std::string SurvivorObjectives::WhyNot(const Lead& before, const Lead& next, IUnitController* unit) {
  if (next.isAllys) return "match_way_ally";
  // The ally for whom he waits there has begun, say.
  if (next.thing && next.thing == before.thing) return "";
  const bool isLeft = !before.isHelp && (next.isHelp || before.quest != next.quest);
  if (isLeft && plan_.LeavesWithout(before.quest, unit)) return "match_way_late";
  if (next.isHelp) return "";
  IInterestPointAI* thing = before.thing;
  if (before.isHelp && HoldsPrisoner(thing)) return "match_rescue_left";
  const bool isAnotherWay = plan_.WayOf(before.quest) != plan_.WayOf(next.quest);
  if (isAnotherWay && !next.reason.empty()) return next.reason;
  if (before.quest.empty()) return "";
  if (isAnotherWay) {
    if (!plan_.HasStep(before.quest, unit)) return "match_way_over";
    return plan_.IsExit(next.quest) ? "match_way_open" : "match_way_new";
  }
  if (before.isHelp || !thing || thing->GetCompleted() || !thing->GetAvailable()) return "";
  if (WorkAt(thing) > 1) return "match_work_taken";
  return before.quest == next.quest ? "match_work_nearer" : "";
}

// He isn't called back at once to a cage from which he has been led away, unless it was for his own wounds.
void SurvivorObjectives::NoteHelp(IUnitController* unit, IInterestPointAI* chosen) {
  const bool isAid = chosen && As<engine::Component>(chosen)->object->Get<SimpleHealSystem>();
  aid_ = isAid ? chosen : nullptr;
  IInterestPointAI* before = rescue_;
  rescue_ = HoldsPrisoner(chosen) ? chosen : nullptr;
  if (before == rescue_ || !HoldsPrisoner(before) || MapUnits::NeedsFirstAid(unit)) return;
  leftRescue_ = before;
  rescueLeftUntil_ = engine::Client::Current().clock.Now() + patience;
}

// Or he would wonder why he is to turn back before an open exit. A single request may come too soon after the
// last one.
void SurvivorObjectives::AskForRescue(bool asks) {
  constexpr const char* hint = "hints.rescue";
  constexpr float insists = 6;  // seconds
  const float now = engine::Client::Current().clock.Now();
  if (std::exchange(asksForRescue_, asks) != asks) {
    asksUntil_ = now + insists;
    if (!asks) ExtensionsSkelvane::HideHint(hint);
  }
  if (asks && now < asksUntil_) ExtensionsSkelvane::SendHint(hint, transform);
}

bool SurvivorObjectives::HoldsPrisoner(IInterestPointAI* thing) {
  return thing && std::ranges::any_of(CagesContainer::OfPrisoners(HuntTeams::survivors), [&](ICage* cage) {
           return As<IInterestPointAI>(cage->Interactive()) == thing;
         });
}

// Away from the hunter also while he is at work, or he would go on until he is struck. But never from one
// whom he can't notice, or he would wonder why he is to run.
std::optional<Objective> SurvivorObjectives::Choose(IUnitController* unit) {
  constexpr float relief = 1.5f;  // times as far away he is safe
  // In a cabin of the funicular he has only to wait until it leaves.
  if (unit->Transform()->Parent()) {
    flight_.Stop();
    isOnErrand_ = false;
    return std::nullopt;
  }
  const bool isHunted = !IsTutorialRunning();
  float distance = 0;
  IUnitController* hunter = isHunted ? SpecialDispatcher()->GetClosestUnit(unit->Transform()->Position(),
                                                                           distance, HuntTeams::hunter)
                                     : nullptr;
  if (!hunter) {
    flight_.Stop();
    return MapUnits::IsAtWork(unit) ? std::nullopt : Work(unit);
  }
  threat_ = hunter->Transform()->Position();
  wayToThreat_ = way_.LengthTo(threat_);
  const bool isNoticed = flight_.Notices(hunter);
  // The way that he has to run: behind a wall he is no danger yet.
  if (isNoticed && wayToThreat_ <= danger * (flight_.IsRunning() ? relief : 1)) flight_.Begin();
  if (flight_.GoesOn([&] { return IsLedBack(unit); })) {
    const std::optional<Objective> departure = Departure(unit);
    return departure ? departure : Flight(unit);
  }
  flight_.Stop();
  isLeaving_ = false;
  if (MapUnits::IsAtWork(unit)) {
    plan_.AdoptWorkOf(unit);
    const std::optional<Objective> call = plan_.CallFromWork(unit);
    if (call && !told_) known_ = {};  // his work has made him forget it
    return call;
  }
  plan_.LeaveWork();
  return Work(unit);
}

// Past the hunter from whom he has just run.
bool SurvivorObjectives::IsLedBack(IUnitController* unit) {
  if (MapUnits::IsAtWork(unit)) return false;
  const std::optional<Objective> next = plan_.Preview([&] { return Work(unit); });
  return next && LeadsPastHunter(next->place);
}

IInterestPointAI* SurvivorObjectives::ChosenCage() {
  if (!HoldsPrisoner(chosenCage_)) chosenCage_ = nullptr;
  return chosenCage_ ? way_.NearestOf(std::vector{chosenCage_.Get()}) : nullptr;
}

std::optional<Objective> SurvivorObjectives::Work(IUnitController* unit) {
  if (IInterestPointAI* cage = ChosenCage()) {
    way_.favourite = cage;
    return Objective{cage->PointInterest(), As<IContextObject>(cage)->Icon(), UntilUsable(cage)};
  }
  IInterestPointAI* help = FirstAidFor(unit);
  const bool isOnHisWay = help && help == way_.favourite;
  // Nothing heals a wounded one as well as getting out, and nobody may be left to free him. But he isn't
  // called back from first aid that is nearer.
  if (unit->PlayerHasState(PlayerState::Injured)) {
    const Link<IInterestPointAI> before = way_.favourite;
    auto exit = plan_.OpenExit(HasJustChosen());
    if (exit && !(isOnHisWay && way_.LengthTo(help->PointInterest()) < way_.LengthTo(exit->place)))
      return exit;
    way_.favourite = before;
  }
  if (!help) help = PrisonerFor(unit);
  if (help) {
    if (const auto leaving = plan_.LeavingExit(unit, isOnErrand_ ? "" : followed_)) return leaving;
    way_.favourite = help;
    return Objective{help->PointInterest(), As<IContextObject>(help)->Icon(), UntilUsable(help)};
  }
  constexpr float atHand = 15;  // metres
  plan_.AdoptRide(unit);
  const Link<IInterestPointAI> before = way_.favourite;
  const std::optional<Objective> exit = plan_.OpenExit(HasJustChosen());
  // Whoever has paid for a ticket wants to leave by it, also while another way out is open.
  const bool rides = !plan_.IsChosen() && MapUnits::Holds(unit, ItemId::ticket);
  if (exit && (!rides || way_.LengthTo(exit->place) < atHand)) return exit;
  way_.favourite = before;
  // Nobody goes on looking for a telephone while the elevator comes that an ally has called.
  if (const auto leaving = plan_.LeavingExit(unit, followed_)) return leaving;
  return plan_.NextStep(unit);
}

IInterestPointAI* SurvivorObjectives::FirstAidFor(IUnitController* unit) {
  declinesAid_ = declinesAid_ && MapUnits::NeedsFirstAid(unit);
  if (declinesAid_ || !MapUnits::NeedsFirstAid(unit)) return nullptr;
  std::vector<IInterestPointAI*> cabinets;
  for (SimpleHealSystem* cabinet : engine::Client::Current().scenes.All<SimpleHealSystem>()) {
    auto* thing = cabinet->object->Get<IInterestPointAI>();
    if (thing && thing->GetAvailable() && thing->GetAvailable(unit->Actor())) cabinets.push_back(thing);
  }
  return way_.NearestOf(cabinets);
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

// By his own work on the lock than with the player's help.
bool SurvivorObjectives::IsFreeSooner(ICage* cage) {
  auto* lock = cage->EscapeToolProcessor();
  const float way = way_.LengthTo(As<IInterestPointAI>(cage->Interactive())->PointInterest());
  return lock &&
         lock->SecondsToFreedom() < way / WayAhead::pace + cage->InteractiveProcessor()->CurrentTime();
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

// One at whose cage nobody is at work yet, to which nobody else comes sooner, and who isn't free by then. He
// isn't called back at once to one that he has left, nor from what he is about to begin.
IInterestPointAI* SurvivorObjectives::PrisonerFor(IUnitController* unit) {
  constexpr float atHand = 3;  // metres
  IInterestPointAI* next = way_.favourite;
  if (next && next != rescue_ && next->GetAvailable() && way_.LengthTo(next->PointInterest()) < atHand)
    return nullptr;
  const std::vector<ICage*> prisons = CagesContainer::OfPrisoners(unit->Team());
  std::erase_if(declinedCages_, [&](IInterestPointAI* declined) {
    return std::ranges::none_of(
        prisons, [&](ICage* cage) { return As<IInterestPointAI>(cage->Interactive()) == declined; });
  });
  if (HasJustChosen()) return nullptr;
  const bool isJustLeft = engine::Client::Current().clock.Now() < rescueLeftUntil_;
  std::vector<IInterestPointAI*> cages;
  for (ICage* cage : prisons) {
    auto* thing = As<IInterestPointAI>(cage->Interactive());
    if (std::ranges::any_of(declinedCages_, [&](IInterestPointAI* each) { return each == thing; })) continue;
    if (!thing || thing->IsBeingUsed(nullptr) || IsAllyOnHisWay(thing, unit->Team())) continue;
    if (thing != rescue_ && (IsLeftToAlly(cage, unit->Team()) || IsFreeSooner(cage))) continue;
    if (isJustLeft && thing == leftRescue_ && way_.LengthTo(thing->PointInterest()) > danger) continue;
    cages.push_back(thing);
  }
  return way_.NearestOf(cages);
}

// A first blow only wounds him. So many seconds pass until the next one.
float SurvivorObjectives::SparedByBlow(IUnitController* unit) {
  return unit->PlayerHasState(PlayerState::Normal) ? 1.5f : 0;
}

// Whoever ran from an elevator that is about to leave would lose his match.
std::optional<Objective> SurvivorObjectives::Departure(IUnitController* unit) {
  constexpr float doubt = 1.5f;  // seconds, or each step of the hunter would call him away and back
  const float seconds = wayToThreat_ / FlightFromHunter::huntersPace + SparedByBlow(unit);
  auto departure = plan_.DepartureWithin(seconds + (isLeaving_ ? doubt : isFleeing_ ? -doubt : 0), unit);
  isLeaving_ = departure.has_value();
  if (!departure) return std::nullopt;
  flight_.Stop();
  // The door of the elevator, which he can open.
  const auto* hands = As<InteractiveActor>(unit->Actor());
  const bool canHurry =
      hands && !unit->Actor()->CurrentInteractive() && InteractiveActor::IsExit(hands->Near());
  FlightFromHunter::Advise(canHurry ? "hints.elevator.leave" : "hints.exit.leaving");
  departure->isFlight = true;
  return departure;
}

// Whoever can get out before the hunter is there runs to the exit. He may have to board something, and reads
// no more of the arrow once he stands before it.
std::optional<Objective> SurvivorObjectives::Flight(IUnitController* unit) {
  way_.allows = [&](IInterestPointAI* exit) {
    const float boarding = std::max(0.0f, WorkLeftAt(exit) - SparedByBlow(unit));
    return flight_.CanReach(exit->PointInterest(), threat_, boarding * FlightFromHunter::huntersPace);
  };
  std::optional<Objective> next = plan_.AnyOpenExit();
  way_.allows = nullptr;
  if (!next) {
    next = plan_.LeavingExit(unit, [&](const engine::Vector3& place, float seconds) {
      const float waiting = seconds - way_.LengthTo(place) / WayAhead::pace - SparedByBlow(unit);
      return flight_.CanReach(place, threat_, std::max(0.0f, waiting) * FlightFromHunter::huntersPace);
    });
  }
  if (next) {
    flight_.RunTo(next->place);
  } else if (const std::optional<engine::Vector3>& refuge = flight_.RunFrom(threat_)) {
    next = Objective{*refuge, dangerSign};
  } else {
    next = plan_.DepartureWithin(std::numeric_limits<float>::max(), unit);  // it may still be in time
  }
  if (next) next->isFlight = true;
  if (next && next->place.DistanceTo(unit->Transform()->Position()) <= next->until) {
    ExtensionsSkelvane::HideHint("hints.unit.hunter");
  } else {
    FlightFromHunter::Advise(next ? "hints.unit.hunter" : "hints.unit.cornered");
  }
  return next;
}

void SurvivorObjectives::Describe(engine::Type& type) {
  type.Field("dangerSign", &SurvivorObjectives::dangerSign);
  type.Field("waysOut", &SurvivorObjectives::waysOut);
  type.Field("danger", &SurvivorObjectives::danger);
  type.Field("patience", &SurvivorObjectives::patience);
}
ENGINE_TYPE(SurvivorObjectives)

}  // namespace Morvik
