#include "projects/skelvane/screens/markers/EscapePlan.h"

#include <algorithm>
#include <cstdint>
#include <tuple>
#include <utility>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/QuestObject.h"
#include "core/services/OptionalServices.h"
#include "engine/scene/Client.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/ITerms.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/escapes/Departure.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorInventoryItem.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimerMoney.h"
#include "projects/skelvane/screens/hud/ObjectiveText.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"
#include "world/maps/IMapObject.h"
#include "world/maps/MapPointMono.h"

namespace Morvik {

namespace {

constexpr float whileWaiting = 3;  // metres from a place where there is nothing to do yet
// Seconds before a kiosk opens
constexpr float worthWork = 30;  // until he has to go there
constexpr float reserve = 10;    // by which he is called too early

IQuest* QuestOf(const std::string& id) {
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  return dispatcher ? dispatcher->GetQuestByID(id) : nullptr;
}

int64_t LeftOf(const std::string& id) {
  IQuest* quest = QuestOf(id);
  return quest ? quest->LeftToComplete() : 0;
}

bool IsPartOf(IQuest* quest, IInteractive* thing) {
  return std::ranges::any_of(quest->Objects(), [&](IQuestObject* each) {
    return each && each->Available() && As<IInteractive>(each->InterestPoint()) == thing;
  });
}

bool IsMoney(const InteractiveSimpleProcessorInventoryItem* find) {
  return find && find->inventoryItem.referenceId == ItemId::money;
}

// Its objective is on the same object.
InteractiveSimpleProcessorTimerMoney* TicketOffice() {
  const auto tills = engine::Client::Current().scenes.All<InteractiveSimpleProcessorTimerMoney>();
  const auto office = std::ranges::find_if(
      tills, [](auto* till) { return till->ticket && till->object->template Get<QuestObject>(); });
  return office == tills.end() ? nullptr : *office;
}

Objective StayFor(IQuest* exit, IUnitController* unit) {
  return {unit->Transform()->Position(), exit->Icon(), whileWaiting, false, exit->ID()};
}

}  // namespace

void EscapePlan::Forget() {
  plan_.clear();
  isChosen_ = false;
  begun_.clear();
  coins_ = awaited_ = nullptr;
  departures_.reset();
}

std::vector<EscapePlan::WayOut> EscapePlan::WaysHere() const {
  std::vector<WayOut> ways = waysOut_;
  std::erase_if(ways, [](const WayOut& way) { return !QuestOf(way.back()); });
  return ways;
}

const EscapePlan::WayOut& EscapePlan::WayOf(const std::string& objective) const {
  static const WayOut none;
  const auto way = std::ranges::find_if(waysOut_, [&](const WayOut& each) {
    return std::ranges::count(each, objective) > 0 && QuestOf(each.back());
  });
  return way == waysOut_.end() ? none : *way;
}

std::string EscapePlan::ObjectiveAt(IMapObject* sign) const {
  const std::string icon = sign->MapIcon();
  const engine::Vector3 place = sign->MapPoint()->Position();
  float least = 5;  // metres
  const auto* office = TicketOffice();
  engine::SceneObject* marked = As<engine::Component>(sign)->object;
  // Tools may lie beside the kiosk, nearer to its sign than the till.
  const bool isKiosk =
      office && !marked->Get<QuestObject>() && office->transform->Position().DistanceTo(place) < least;
  if (office && (isKiosk || IsMoney(marked->Get<InteractiveSimpleProcessorInventoryItem>())))
    return office->object->Get<QuestObject>()->questID;
  std::string nearest;
  for (const WayOut& way : WaysHere()) {
    for (const std::string& id : way) {
      IQuest* quest = QuestOf(id);
      if (!quest) continue;
      if (!icon.empty() && quest->Icon() == icon) return id;
      for (IQuestObject* each : quest->Objects()) {
        const float distance = each ? each->Transform()->Position().DistanceTo(place) : least;
        if (distance >= least) continue;
        least = distance;
        nearest = id;
      }
    }
  }
  return nearest;
}

bool EscapePlan::Choose(const std::string& objective, IUnitController* unit) {
  const WayOut& way = WayOf(objective);
  const std::optional<Objective> next = way.empty() ? std::nullopt : StepOf(way, unit);
  if (!next) return false;
  plan_ = way;
  isChosen_ = true;
  coins_ = nullptr;
  awaited_ = next->opensIn > 0 ? way_.favourite : nullptr;
  return true;
}

// Whoever does something for a way out wants to leave by it. But when he finds a part of one that needs more
// than his own, he only remembers it.
void EscapePlan::AdoptWorkOf(IUnitController* unit) {
  IInteractive* thing = unit->Actor()->CurrentInteractive();
  if (job_ == thing) return;
  job_ = thing;
  if (IsChosen()) return;
  for (const WayOut& way : WaysHere()) {
    for (const std::string& id : way) {
      IQuest* quest = QuestOf(id);
      if (!quest || !IsPartOf(quest, thing) || std::ranges::count(plan_, id)) continue;
      // What he takes along for later doesn't mean that he does all that comes before it.
      if (id != way.front() && LeftOf(way.front()) > 0) continue;
      const bool needsLess = plan_.empty() || quest->LeftToComplete() - 1 < LeftOf(plan_.front());
      if (id != way.front() || quest->LeftToComplete() <= 1 || needsLess) {
        plan_ = way;
      } else {
        begun_.push_back(way);
      }
    }
  }
}

// An ally has found the last part. Whoever does more for another way out already keeps to that.
void EscapePlan::AdoptWhatIsFound() {
  if (IsChosen() || IsHisOwn()) return;
  const auto found = std::ranges::find_if(begun_, [](const WayOut& way) { return LeftOf(way.front()) <= 0; });
  if (found == begun_.end()) return;
  plan_ = *found;
  begun_.clear();
}

// Whoever has paid for a ticket wants to leave by it. And whoever can pay buys one at a kiosk nearby that is
// open, which doesn't last, or opens soon, unless he has found all that he needs for another way out.
void EscapePlan::AdoptRide(IUnitController* unit) {
  constexpr float nearby = 20;  // metres
  constexpr float soon = 60;    // seconds
  auto* office = IsChosen() ? nullptr : TicketOffice();
  if (!office) return;
  auto* terms = office->object->Get<ITerms>();
  const bool isForSale = office->Available() || (terms && terms->Wait() < soon);
  const bool hasOther = IsHisOwn() && LeftOf(plan_.front()) <= 0;
  const bool buys = !hasOther && isForSale && office->GetAvailable(unit->Actor()) &&
                    way_.LengthTo(office->transform->Position()) < nearby;
  if (!buys && !MapUnits::Holds(unit, ItemId::ticket)) return;
  plan_ = WayOf(office->object->Get<QuestObject>()->questID);
}

// Once he has been called to the kiosk, he isn't sent away again.
std::optional<Objective> EscapePlan::NextStep(IUnitController* unit) {
  const Link<IInterestPointAI> before = way_.favourite;
  std::optional<Objective> next = StepOfPlan(unit);
  if (!next || next->opensIn <= 0 || way_.favourite == awaited_) return next;
  const Link<IInterestPointAI> closed = way_.favourite;
  way_.favourite = before;
  if (std::optional<Objective> other = Meanwhile(*next, unit)) return other;
  way_.favourite = awaited_ = closed;
  return next;
}

// Whoever is sent from one way out to the next finishes none of them.
std::optional<Objective> EscapePlan::StepOfPlan(IUnitController* unit) {
  AdoptWhatIsFound();
  if (std::optional<Objective> next = StepOf(plan_, unit)) return next;
  isChosen_ = false;
  for (const WayOut& way : WaysHere()) {
    std::optional<Objective> next = StepOf(way, unit);
    if (!next) continue;
    plan_ = way;
    return next;
  }
  return std::nullopt;
}

// What he begins has to be worth the way there. But if anything is open, he has nothing to wait for.
std::optional<Objective> EscapePlan::Meanwhile(const Objective& closed, IUnitController* unit) {
  std::optional<Objective> exit;
  if (TimeBefore(closed, closed.place) > worthWork) exit = NearestExit(WaysHere());
  if (exit) {
    plan_ = WayOf(exit->quest);
    isChosen_ = false;
    return exit;
  }
  const Link<IInterestPointAI> before = way_.favourite;
  for (const WayOut& way : WaysHere()) {
    std::optional<Objective> next = way == plan_ ? std::nullopt : StepOf(way, unit);
    const float least = way_.favourite == before ? reserve : worthWork;
    if (next && !next->isAllys && next->opensIn <= 0 && TimeBefore(closed, next->place) > least) {
      next->reason = "match_way_closed";
      return next;
    }
    way_.favourite = before;
  }
  return std::nullopt;
}

// How long he can work at that place until he has to go to the kiosk, in seconds.
float EscapePlan::TimeBefore(const Objective& closed, const engine::Vector3& place) {
  const float way = way_.LengthTo(place) + WayAhead::LengthBetween(place, closed.place);
  return closed.opensIn - way / WayAhead::pace;
}

// What is nearly done he finishes: the kiosk stays open for a while. And nobody leaves a prisoner for it.
std::optional<Objective> EscapePlan::CallFromWork(IUnitController* unit) {
  constexpr float nearlyDone = 20;  // seconds
  auto* thing = As<IInterestPointAI>(unit->Actor()->CurrentInteractive());
  auto* part = As<engine::Component>(thing);
  if (!part || !part->object->Get<IQuestObject>() || ObjectiveFinder::WorkLeftAt(thing) < nearlyDone)
    return std::nullopt;
  const Link<IInterestPointAI> before = way_.favourite;
  const std::optional<Objective> next = StepOf(plan_, unit);
  const bool isCalled = next && (next->opensIn > 0 ? TimeBefore(*next, thing->PointInterest()) < reserve
                                                   : way_.favourite && way_.favourite == awaited_);
  if (isCalled) {
    awaited_ = way_.favourite;
    return next;
  }
  way_.favourite = before;
  return std::nullopt;
}

bool EscapePlan::HasStep(const std::string& objective, IUnitController* unit) {
  return Preview([&] { return StepOf(WayOf(objective), unit); }).has_value();
}

bool EscapePlan::IsExit(const std::string& objective) const {
  const WayOut& way = WayOf(objective);
  return !way.empty() && way.back() == objective;
}

bool EscapePlan::LeavesWithout(const std::string& objective, IUnitController* unit) {
  const std::vector<Departure*> leaving = LeavingBy({WayOf(objective)});
  return !leaving.empty() && !Preview([&] { return InTimeFor(leaving, unit, objective); });
}

std::string EscapePlan::NameOf(const std::string& objective) const {
  const WayOut& way = WayOf(objective);
  return way.empty() ? "" : ObjectiveText::SignName(QuestOf(way.back())->Icon());
}

// To wait comes last.
std::optional<Objective> EscapePlan::StepOf(const WayOut& way, IUnitController* unit) {
  const Link<IInterestPointAI> before = way_.favourite;
  std::optional<Objective> next, wait;
  IInterestPointAI* closed = nullptr;
  for (const std::string& id : way) {
    std::optional<Objective> step = ObjectiveFinder::FirstOf(way_, {id}, unit->Team(), 0);
    if (!step) continue;
    const bool isShut = id == way.back() && !way_.favourite->GetAvailable();  // the cabins have no power, say
    if (!isShut && IsOfUse(way_.favourite, unit)) {
      auto* interactive = As<IInteractive>(way_.favourite.Get());
      const bool isCalled = interactive && interactive->Completed();  // the elevator, which comes there
      step->until = isCalled ? whileWaiting : ObjectiveFinder::UntilUsable(way_.favourite);
      next = step;
      break;
    }
    const std::string lack = LackFor(way_.favourite, unit);
    const bool isAllys = !isShut && lack.empty() && IsForAlly(way_.favourite, unit);
    if ((lack == ".closed" || isAllys) && !wait) {
      closed = way_.favourite;
      wait = step;
      wait->isAllys = isAllys;
      if (!isAllys) wait->opensIn = As<engine::Component>(closed)->object->Get<ITerms>()->Wait();
      if (!isAllys && TimeBefore(*wait, wait->place) < worthWork) wait->reason = "match_way_soon";
    }
    way_.favourite = before;
    if (lack == ".coins" && (next = WayToCoins(unit, id))) break;
  }
  if (!next && wait) {
    way_.favourite = closed;
    next = wait;
    next->until = whileWaiting;
  }
  if (!next) next = ArrivalOn(way);
  // Some have a sign only in the list.
  if (next && next->sign.empty()) next->sign = QuestOf(way.back())->Icon();
  return next;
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

// One who is on his feet carries the dynamite there, say.
bool EscapePlan::IsForAlly(IInterestPointAI* thing, IUnitController* unit) {
  const auto* allies = BehaviourBase::GameManager()->GetByTeam(unit->Team());
  return allies && std::ranges::any_of(*allies, [&](IUnitController* ally) {
           return ally && ally != unit && ally->Player() && ally->Player()->IsWalking() &&
                  thing->GetAvailable(ally->Actor());
         });
}

// What he needs to buy it, as `ITerms` says.
std::string EscapePlan::LackFor(IInterestPointAI* thing, IUnitController* unit) {
  engine::SceneObject* counter = As<engine::Component>(thing)->object;
  auto* till = counter->Get<InteractiveSimpleProcessorTimerMoney>();
  auto* terms = counter->Get<ITerms>();
  const bool hasBought = till && till->ticket && MapUnits::Holds(unit, ItemId::ticket);
  return terms && !hasBought ? terms->Lack() : "";
}

std::optional<Objective> EscapePlan::WayToCoins(IUnitController* unit, const std::string& purchase) {
  std::vector<IInterestPointAI*> piles;
  for (auto* find : engine::Client::Current().scenes.All<InteractiveSimpleProcessorInventoryItem>()) {
    auto* pile = find->object->Get<IInterestPointAI>();
    if (IsMoney(find) && pile && !pile->GetCompleted() && pile->GetAvailable(unit->Actor()))
      piles.push_back(pile);
  }
  // He isn't turned round by each pile that he passes on his way to another.
  IInterestPointAI* pile = nullptr;
  if (std::ranges::count(piles, coins_.Get()) > 0) {
    way_.favourite = coins_;
    pile = way_.NearestOf(std::vector{coins_.Get()});
  }
  if (!pile) pile = way_.NearestOf(piles);
  if (!pile) return std::nullopt;
  way_.favourite = coins_ = pile;
  auto* sign = As<engine::Component>(pile)->object->Get<MapPointMono>();
  return Objective{pile->PointInterest(), sign ? sign->mapIcon : "", ObjectiveFinder::UntilUsable(pile),
                   false, purchase};
}

// While the helicopter is on its way, there is nothing to do but to wait where it will land.
std::optional<Objective> EscapePlan::ArrivalOn(const WayOut& way) {
  for (const std::string& id : way) {
    IQuest* wait = QuestOf(id);
    if (!wait || !wait->Active() || wait->AutoCompleteTime() <= 0) continue;
    std::vector<IInterestPointAI*> places;
    for (IQuestObject* each : QuestOf(way.back())->Objects()) {
      if (each && each->InterestPoint()) places.push_back(each->InterestPoint());
    }
    if (IInterestPointAI* place = way_.NearestOf(places))
      return Objective{place->PointInterest(), wait->Icon(), whileWaiting, false, id};
  }
  return std::nullopt;
}

std::optional<Objective> EscapePlan::OpenExit(bool insists) {
  constexpr float atHand = 15, onHisWay = 25;  // metres
  if (!IsChosen()) return NearestExit(WaysHere());
  std::optional<Objective> exit = NearestExit({plan_});
  if (exit || insists) return exit;
  const Link<IInterestPointAI> before = way_.favourite;
  exit = NearestExit(WaysHere());
  if (exit && way_.LengthTo(exit->place) < (way_.favourite == before ? onHisWay : atHand)) return exit;
  way_.favourite = before;
  return std::nullopt;
}

std::optional<Objective> EscapePlan::LeavingExit(IUnitController* unit, const std::string& followed) {
  return InTimeFor(LeavingBy(IsChosen() ? std::vector<WayOut>{plan_} : WaysHere()), unit, followed);
}

std::optional<Objective> EscapePlan::LeavingExit(
    IUnitController* unit, const std::function<bool(const engine::Vector3&, float)>& isInTime) {
  for (Departure* each : LeavingBy(WaysHere())) {
    const Link<IInterestPointAI> before = way_.favourite;
    const std::optional<Objective> next = InTimeFor({each}, unit, "");
    if (next && isInTime(next->place, each->Earliest())) return next;
    way_.favourite = before;
  }
  return std::nullopt;
}

std::optional<Objective> EscapePlan::Preview(const std::function<std::optional<Objective>()>& look) {
  const auto kept = std::tuple(plan_, isChosen_, begun_, coins_, awaited_, way_.favourite);
  std::optional<Objective> next = look();
  std::tie(plan_, isChosen_, begun_, coins_, awaited_, way_.favourite) = kept;
  return next;
}

std::vector<Departure*> EscapePlan::LeavingBy(const std::vector<WayOut>& ways) {
  std::vector<Departure*> leaving;
  for (Departure* each : Departures()) {
    auto* exit = each && each->IsLeaving() ? each->object->Get<IQuestObject>() : nullptr;
    const bool isOneOfThem = exit && std::ranges::any_of(ways, [&](const WayOut& way) {
                               return !way.empty() && way.back() == exit->QuestID();
                             });
    if (isOneOfThem) leaving.push_back(each);
  }
  return leaving;
}

std::optional<Objective> EscapePlan::InTimeFor(const std::vector<Departure*>& leaving, IUnitController* unit,
                                               const std::string& followed) {
  constexpr float onHisWay = 1.25f;  // or he would be called away as soon as he is a little late
  for (Departure* each : leaving) {
    const WayOut& way = WayOf(each->object->Get<IQuestObject>()->QuestID());
    const Link<IInterestPointAI> before = way_.favourite;
    std::optional<Objective> next = NearestExit({way});
    if (!next) next = StepOf(way, unit);  // the elevator comes to where it has been called
    const float share = std::ranges::count(way, followed) > 0 ? onHisWay : 1;
    if (next && way_.LengthTo(next->place) < each->Wait() * WayAhead::pace * share) return next;
    way_.favourite = before;
  }
  return std::nullopt;
}

std::optional<Objective> EscapePlan::DepartureWithin(float seconds, IUnitController* unit) {
  for (Departure* each : Departures()) {
    if (!each || !each->IsLeaving() || each->Earliest() >= seconds || !each->Takes(unit)) continue;
    auto* exit = each->object->Get<IQuestObject>();
    if (IQuest* way = exit ? QuestOf(exit->QuestID()) : nullptr) return StayFor(way, unit);
  }
  // Others leave only with whoever uses them.
  IInteractive* craft = unit->Actor()->CurrentInteractive();
  if (!craft || ObjectiveFinder::WorkLeftAt(As<IInterestPointAI>(craft)) >= seconds) return std::nullopt;
  for (const WayOut& way : WaysHere()) {
    if (IQuest* exit = QuestOf(way.back()); IsPartOf(exit, craft)) return StayFor(exit, unit);
  }
  return std::nullopt;
}

// To search the whole map takes long, and while the hunter is close they are asked for at each look.
const std::vector<Link<Departure>>& EscapePlan::Departures() {
  if (!departures_) {
    const auto all = engine::Client::Current().scenes.All<Departure>(true);
    departures_.emplace(all.begin(), all.end());
  }
  return *departures_;
}

std::optional<Objective> EscapePlan::NearestExit(const std::vector<WayOut>& ways) {
  constexpr float onThreshold = 2;  // metres; whoever stops beside an open gate hasn't escaped yet
  std::vector<IInterestPointAI*> things;
  std::vector<IQuest*> owners;
  for (const WayOut& way : ways) {
    IQuest* exit = QuestOf(way.back());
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
  return Objective{nearest->PointInterest(), owner->Icon(), onThreshold, false, owner->ID()};
}

}  // namespace Morvik
