#include "projects/skelvane/screens/markers/HunterObjectives.h"

#include <algorithm>
#include <limits>
#include <utility>
#include <vector>

#include "combat/health/IDamageActor.h"
#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/MatchNews.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "ui/displays/InformerLine.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

constexpr float unreachable = std::numeric_limits<float>::max();
constexpr float worthACarry = 14;   // metres, from which he goes for a victim whatever else he sees
constexpr float muchNearer = 0.5f;  // of the way to whom he follows, or the arrow would turn all the time
constexpr float fewSteps = 5;       // metres, for which nobody turns round
constexpr float almostCaught = 10;  // metres, from which he goes on after a wounded one in any case
constexpr float inTime = 30;        // metres from a cage that is opened; a way out takes them longer
constexpr float seekingTime = 25;   // seconds, after which he seeks in vain
constexpr float nearExit = 60;      // metres from an open way out, which a survivor may take next

// Why the arrow leads to her.
std::string ReasonFor(IUnitController* next, IUnitController* before) {
  if (!before || before == next || !before->GetAvailable()) return "match_next_prey";
  if (next->PlayerHasState(PlayerState::Knocked)) return "match_prey_down";
  if (next->PlayerHasState(PlayerState::Injured)) return "match_prey_wounded";
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  const auto wayTo = [&](IUnitController* prey) {
    return WayAhead::LengthBetween(here, prey->Transform()->Position());
  };
  return wayTo(next) < wayTo(before) ? "match_prey_nearer" : "match_next_prey";
}

std::vector<IUnitController*> FreeSurvivors() {
  std::vector<IUnitController*> free;
  const auto* survivors = BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  for (IUnitController* each : survivors ? *survivors : std::vector<Ref<IUnitController>>()) {
    if (each && each->GetAvailable()) free.push_back(each);
  }
  return free;
}

const std::string gate = "gate", cage = "help_cage";  // types of points

// The cage or the way out at which a survivor is at work, or none.
IInterestPointAI* OpenedBy(IUnitController* survivor) {
  if (!MapUnits::IsAtWork(survivor)) return nullptr;
  auto* thing = As<IInterestPointAI>(survivor->Actor()->CurrentInteractive());
  return thing && (thing->TypePoint() == gate || thing->TypePoint() == cage) ? thing : nullptr;
}

// He is about to open a cage. Once he has begun, it takes him a few seconds only.
bool IsNearPrisoner(IUnitController* survivor) {
  constexpr float near = 8;  // metres
  return !MapUnits::IsAtWork(survivor) &&
         std::ranges::any_of(CagesContainer::OfPrisoners(HuntTeams::survivors), [&](ICage* cage) {
           auto* rescue = As<IInterestPointAI>(cage->Interactive());
           if (!rescue) return false;
           const engine::Vector3 here = survivor->Transform()->Position(), there = rescue->PointInterest();
           return here.DistanceTo(there) < near && WayAhead::LengthBetween(here, there) < near;
         });
}

// He could carry somebody away now.
bool HasVictimAtHand(IUnitController* hunter) {
  const auto* hands = As<InteractiveActor>(hunter->Actor());
  auto* victim =
      hands && hands->Near() ? hands->Near()->Transform()->object->GetAbove<IUnitController>() : nullptr;
  return victim && victim->PlayerHasState(PlayerState::Knocked);
}

constexpr engine::Vector3 eyes{0, 1.2f, 0};

// Nobody looks at the edges, and at the top somebody is under the messages and has no name.
bool IsOnScreen(IUnitController* survivor) {
  constexpr float margin = 0.1f, top = 0.78f;  // of the screen
  const engine::Vector3 place = survivor->Transform()->Position();
  const engine::Vector2 share = ExtensionMethods::From3DToUI(place, BehaviourBase::MainCamera());
  return std::min(share.x, share.y) > margin && share.x < 1 - margin && share.y < top &&
         !MatchScreens::IsBehindWall(place + eyes);
}

}  // namespace

std::optional<Objective> HunterObjectives::Next(IUnitController* unit) {
  WatchBlows(unit);
  WatchWounds();
  if (MapUnits::IsAtWork(unit)) {
    sought_ = nullptr;  // or the arrow would turn away from the door that he has just broken
    return std::nullopt;
  }
  const std::optional<float> wayToWounded = WayToWounded();
  IUnitController* seen = SeenPrey(wayToWounded);
  Remember(seen);
  if (IUnitController* victim = Victim(unit, seen)) {
    const bool isFar =
        victim->Transform()->Position().DistanceTo(unit->Transform()->Position()) > worthACarry;
    LeadTo(victim, isFar || !IsOnScreen(victim));
    struck_ = victim;
    if (HasVictimAtHand(unit)) return std::nullopt;  // the arrow would cover the button
    return Objective{victim->Transform()->Position(), victimSign};
  }
  if (seen) return std::nullopt;
  ChoosePrey(unit, wayToWounded.has_value());
  // Else the arrow would turn back to whom he has given up. Whoever limps already is as good as struck.
  if (prey_ != struck_) struck_ = prey_ && prey_->PlayerHasState(PlayerState::Injured) ? prey_ : nullptr;
  if (!prey_) return std::nullopt;
  const bool isAlmostCaught = wayToWounded && *wayToWounded < almostCaught;
  if (const auto exit = prey_ == chosen_ || isAlmostCaught ? std::nullopt : ExitToGuard()) return exit;
  LeadTo(prey_, ledSince_ > 0);
  if (const auto meeting = MeetingPlace(prey_)) return meeting;
  auto* opened = As<IContextObject>(OpenedBy(prey_));
  return Objective{prey_->Transform()->Position(), opened ? opened->Icon() : preySign};
}

// If that is news, he reads who it is and why, or the warning in place of that.
void HunterObjectives::LeadTo(IUnitController* next, bool isNews, const std::string& warning) {
  if (next == led_ && !hasStrayed_) return;
  // Whom he has chosen himself needs no reason.
  const std::string reason = isNews ? ReasonFor(next, next == chosen_ ? nullptr : led_.Get()) : "";
  led_ = next;
  hasStrayed_ = false;
  ledSince_ = engine::Client::Current().clock.Now();
  const auto isOver = [finder = Link<HunterObjectives>(this), told = Link<IUnitController>(next)] {
    return !finder || finder->Prey() != told;
  };
  if (!warning.empty()) {
    MatchNews::GoodFor(HuntTeams::survivors, warning, next, isOver);
  } else if (isNews) {
    MatchNews::Tell(reason, next, isOver);
  }
}

// The nearest one on the ground, if he is there before that one gets up. It may be a trap of his that has
// struck far away. Then the wounded one before him comes first, who needs only one more blow.
IUnitController* HunterObjectives::Victim(IUnitController* unit, IUnitController* seen) {
  constexpr float pace = 3;  // metres a second, with time to spare: the strong get up sooner
  if (IUnitController* victim = MapUnits::FallenNear(unit->Transform()->Position(), worthACarry))
    return victim;
  if (seen && seen == struck_) return nullptr;
  IUnitController* nearest = nullptr;
  float least = unreachable;
  const auto* survivors = GameManager()->GetByTeam(HuntTeams::survivors);
  for (IUnitController* each : survivors ? *survivors : std::vector<Ref<IUnitController>>()) {
    if (!each || !each->PlayerHasState(PlayerState::Knocked)) continue;
    const Clamper* recovery = each->SettingsContainer()->GetSetting(SettingName::Reduction);
    const float way = way_.LengthTo(each->Transform()->Position());
    // Whoever gets up shortly before him still limps, so he goes on.
    const bool isInTime = each == led_ || way < pace * (recovery->max - recovery->current);
    if (way >= least || !isInTime) continue;
    least = way;
    nearest = each;
  }
  return nearest;
}

void HunterObjectives::WatchBlows(IUnitController* unit) {
  if (unit == hunter_ || !unit->DamageActor()) return;
  hunter_ = unit;
  ledSince_ = 0;
  guardsSince_.reset();
  unit->DamageActor()->OnAttackPreDamage().Add(this, &HunterObjectives::OnBlow);
}

void HunterObjectives::OnBlow(IDamageProcessor* target, bool) {
  auto* victim = target->Transform()->object->GetAbove<IUnitController>();
  if (victim) struck_ = victim;
}

// A trap of his wounds them too. He goes there unless he is after another wounded one.
void HunterObjectives::WatchWounds() {
  std::vector<Link<IUnitController>> unhurt;
  for (IUnitController* each : FreeSurvivors()) {
    if (each->PlayerHasState(PlayerState::Normal)) {
      unhurt.emplace_back(each);
    } else if (std::count(unhurt_.begin(), unhurt_.end(), each) > 0 && !WayToWounded() &&
               (!IsChasing() || each == chased_)) {
      struck_ = each;
    }
  }
  unhurt_ = std::move(unhurt);
}

// Somebody is in his view, or was until a moment ago.
bool HunterObjectives::IsChasing() const {
  constexpr float aMoment = 8;  // seconds
  return chased_ && chased_ == prey_ && chased_->GetAvailable() &&
         engine::Client::Current().clock.Now() < chasedUntil_ + aMoment;
}

// Whoever is wounded soon limps, so the hunter stays after him: this is a chase, unless he has lost him.
std::optional<float> HunterObjectives::WayToWounded() {
  constexpr float lost = 60;  // metres
  if (!struck_ || !struck_->GetAvailable() || !struck_->PlayerHasState(PlayerState::Injured))
    return std::nullopt;
  const float way = way_.LengthTo(struck_->Transform()->Position());
  return way < lost ? std::optional(way) : std::nullopt;
}

bool HunterObjectives::Follow(const std::string& playerId) {
  const std::vector<IUnitController*> free = FreeSurvivors();
  const auto next = std::ranges::find_if(
      free, [&](IUnitController* each) { return each->Player() && each->Player()->Id() == playerId; });
  if (next == free.end()) return false;
  prey_ = chosen_ = *next;
  return true;
}

IUnitController* HunterObjectives::Chosen() const {
  return chosen_ && chosen_->GetAvailable() ? chosen_.Get() : Prey();
}

bool HunterObjectives::Heeds(const engine::Vector3& cry) {
  // Not by the way there: whoever stands in a doorway may be off the ground for paths.
  const std::vector<IUnitController*> free = FreeSurvivors();
  const auto nearest = std::ranges::min_element(
      free, {}, [&](IUnitController* each) { return each->Transform()->Position().DistanceTo(cry); });
  if (nearest == free.end() || Victim(LocalUnit::Current(), seen_)) return false;
  IUnitController* crier = *nearest;
  if (crier == prey_) {
    // The arrow doesn't turn away while he reaches for the sign of the cry.
    constexpr float timeToAnswer = 6;  // seconds
    const float now = engine::Client::Current().clock.Now();
    soughtSince_ = std::max(soughtSince_, now - seekingTime + timeToAnswer);
    return true;
  }
  constexpr float steady = 10;  // seconds in which no other cry turns the arrow again
  const bool hasJustTurned = prey_ && engine::Client::Current().clock.Now() < ledSince_ + steady;
  if (seen_ || chosen_ || WayToWounded() || hasExit_ || hasJustTurned || (prey_ && prey_ == chased_) ||
      !IsMuchNearer(crier))
    return false;
  prey_ = crier;
  return true;
}

std::optional<engine::Vector3> HunterObjectives::PlaceOfPrey() const {
  return prey_ ? std::optional(prey_->Transform()->Position()) : std::nullopt;
}

std::optional<engine::Vector3> HunterObjectives::PlaceOfLed() const {
  return led_ ? std::optional(led_->Transform()->Position()) : std::nullopt;
}

// He goes on after whoever he has chased for a while, but not after one who has only crossed his way, unless
// that one is much nearer.
void HunterObjectives::Remember(IUnitController* seen) {
  constexpr float aMoment = 1, aWhile = 2.5f;  // seconds
  const float now = engine::Client::Current().clock.Now();
  if (std::exchange(seen_, Link<IUnitController>(seen)) != seen) seenSince_ = now;
  if (!seen) return;
  sought_ = nullptr;
  guardsSince_.reset();
  const float seconds = now - seenSince_;
  if (seconds >= aMoment && seen != led_) hasStrayed_ = true;
  const bool isPlain = seen == prey_ || IsMuchNearer(seen);
  if (seconds >= (isPlain ? aMoment : aWhile)) {
    prey_ = chased_ = seen;
    chasedUntil_ = now;
    // He has left the wounded one, and would have to turn round for her.
    if (const auto way = seen == struck_ ? std::nullopt : WayToWounded(); way && *way > worthACarry)
      struck_ = nullptr;
  }
  // Or the arrow would send him back to whom he has struck before as soon as this one turns a corner.
  const bool limps = seen->PlayerHasState(PlayerState::Injured);
  if (limps && way_.LengthTo(seen->Transform()->Position()) < almostCaught) struck_ = seen;
}

// Than whom he follows.
bool HunterObjectives::IsMuchNearer(IUnitController* other) {
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  return !prey_ || !prey_->GetAvailable() || EffortFor(other, here) < muchNearer * EffortFor(prey_, here);
}

// Somebody who walks from place to place is as fast as he is, and would lead him round the map for minutes.
bool HunterObjectives::SeeksInVain(float effort) {
  const float now = engine::Client::Current().clock.Now();
  const bool isNew = !sought_ || sought_ != prey_;
  if (isNew || effort < least_ - fewSteps) {
    sought_ = prey_;
    soughtSince_ = now;
    least_ = effort;
  }
  return now - soughtSince_ > seekingTime;
}

// The arrow stays with one survivor until he can't be caught any more, or the others are about to get out or
// to free a prisoner.
void HunterObjectives::ChoosePrey(IUnitController* unit, bool isChase) {
  const engine::Vector3 here = unit->Transform()->Position();
  if (chosen_ && chosen_->GetAvailable()) return void(prey_ = chosen_);
  chosen_ = nullptr;
  if (isChase) {
    // Once they are out, the match is lost, whomever he catches meanwhile.
    IUnitController* opener = OpenerNear(here, 0);
    const bool isUrgent = opener && way_.LengthTo(struck_->Transform()->Position()) > almostCaught;
    return isUrgent ? TurnTo(opener, "match_way_out") : void(prey_ = struck_);
  }
  const auto exit = FirstOf(way_, waysOut, unit->Team(), 0);
  IUnitController* leaver = nullptr;
  if (exit && !hasExit_) {
    leaver = StoppableLeaver();
    if (!leaver) leaver = BestPrey(exit->place, unreachable);
  } else if (exit && GetsAway(prey_)) {
    leaver = StoppableLeaver();
  }
  hasExit_ = exit && (hasExit_ || leaver);
  if (leaver) {
    led_ = nullptr;  // it is news even if he follows her already
    return TurnTo(leaver, "match_way_out");
  }
  if (IUnitController* opener = OpenerNear(here, inTime)) {
    IInterestPointAI* opened = OpenedBy(opener);
    return TurnTo(opener, !opened                       ? "match_rescuer"
                          : opened->TypePoint() == gate ? "match_way_out"
                                                        : "match_opener");
  }
  const float effort = prey_ && prey_->GetAvailable() ? EffortFor(prey_, here) : unreachable;
  if (effort == unreachable) {
    prey_ = BestPrey(here, unreachable);
    return;
  }
  if (IsOnScreen(prey_)) {
    sought_ = nearer_ = nullptr;
    return;
  }
  // The arrow would lead him past somebody whom he sees, unless that one only flits past.
  const bool isInVain = SeeksInVain(effort);
  if (isInVain) chased_ = nullptr;
  IUnitController* nearer =
      isInVain ? BestPrey(here, effort - fewSteps) : BestPrey(here, muchNearer * effort, true);
  if (isInVain && nearer && !IsMuchNearer(nearer) && LiesBehind(nearer)) nearer = nullptr;
  if (nearer && nearer == nearer_) prey_ = nearer;
  nearer_ = nearer;
}

// The open way out to which a survivor has the shortest way.
std::optional<HunterObjectives::WayOut> HunterObjectives::WayOutOf(IUnitController* survivor) {
  const engine::Vector3 here = survivor->Transform()->Position();
  std::optional<WayOut> nearest;
  for (const std::string& id : waysOut) {
    IQuest* quest = QuestDispatcher()->GetQuestByID(id);
    if (!quest || !quest->IsLast()) continue;
    for (IQuestObject* exit : quest->Objects()) {
      IInterestPointAI* thing = exit && exit->Available() ? exit->InterestPoint() : nullptr;
      if (!thing || thing->GetCompleted()) continue;
      const engine::Vector3 place = thing->PointInterest();
      const float length = WayAhead::LengthBetween(here, place);
      if (!nearest || length < nearest->length) nearest = WayOut{place, length, quest->Icon()};
    }
  }
  return nearest && nearest->length < unreachable ? nearest : std::nullopt;
}

// How far he gets while she walks so many metres.
float HunterObjectives::ReachWhile(IUnitController* survivor, float metres) {
  constexpr float limp = 0.7f;
  return survivor->PlayerHasState(PlayerState::Injured) ? metres / limp : metres;
}

// Where he can first bar the way out to a survivor who is still far from him. None if she is there before
// him, if she is far from it, or if nothing is open.
std::optional<Objective> HunterObjectives::MeetingPlace(IUnitController* survivor) {
  constexpr float nearby = 16, detour = 10, exact = 4;  // metres
  const engine::Vector3 there = survivor->Transform()->Position();
  const float wayToHer = way_.LengthTo(there);
  const auto exit = wayToHer < nearby ? std::nullopt : WayOutOf(survivor);
  if (!exit || exit->length > nearExit) return std::nullopt;
  const float wayToExit = way_.LengthTo(exit->place);
  // Then he bars it on his way to her.
  const bool isBetween = wayToHer + wayToExit < exit->length + detour;
  if (isBetween || wayToExit > ReachWhile(survivor, exit->length)) return std::nullopt;
  float tooEarly = 0, inTime = exit->length;  // on her way
  while (inTime - tooEarly > exact) {
    const float middle = (tooEarly + inTime) / 2;
    const float way = way_.LengthTo(WayAhead::PlaceBetween(there, exit->place, middle));
    (way < ReachWhile(survivor, middle) ? inTime : tooEarly) = middle;
  }
  return Objective{WayAhead::PlaceBetween(there, exit->place, inTime), exit->icon};
}

// An open way out at which he is already, if somebody may come there: behind one of them, he would leave it
// to the others. Once he has waited in vain, he goes on until he has seen somebody.
std::optional<Objective> HunterObjectives::ExitToGuard() {
  constexpr float nearby = 16, atExit = 3;  // metres
  const float now = engine::Client::Current().clock.Now();
  if (guardsSince_ && now - *guardsSince_ >= seekingTime) return std::nullopt;
  for (IUnitController* each : FreeSurvivors()) {
    const auto exit = WayOutOf(each);
    if (!exit || exit->length > nearExit || way_.LengthTo(exit->place) > nearby) continue;
    if (!guardsSince_) {
      guardsSince_ = now;
      MatchNews::Tell("match_guard_exit", nullptr,
                      [finder = Link<HunterObjectives>(this)] { return !finder || !finder->guardsSince_; });
    }
    return Objective{exit->place, exit->icon, atExit};
  }
  return std::nullopt;
}

// She is out before he is at the exit, or has caught up with her.
bool HunterObjectives::GetsAway(IUnitController* survivor) {
  constexpr float lead = 8;  // metres
  const auto exit = survivor && survivor->GetAvailable() ? WayOutOf(survivor) : std::nullopt;
  if (!exit) return false;
  const float reach = ReachWhile(survivor, exit->length) + lead;
  return way_.LengthTo(exit->place) > reach && way_.LengthTo(survivor->Transform()->Position()) > reach;
}

// Of those to whom he can bar the way out, the one who is nearest to it.
IUnitController* HunterObjectives::StoppableLeaver() {
  IUnitController* first = nullptr;
  float least = unreachable;
  for (IUnitController* each : FreeSurvivors()) {
    const auto exit = WayOutOf(each);
    if (!exit || exit->length >= least || way_.LengthTo(exit->place) > ReachWhile(each, exit->length))
      continue;
    least = exit->length;
    first = each;
  }
  return first;
}

// He would have to turn round for her.
bool HunterObjectives::LiesBehind(IUnitController* other) {
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  const engine::Vector3 onwards = way_.FirstStep(prey_->Transform()->Position()) - here;
  return onwards.Dot(way_.FirstStep(other->Transform()->Position()) - here) < 0;
}

void HunterObjectives::TurnTo(IUnitController* next, const std::string& warning) {
  prey_ = next;
  LeadTo(next, true, warning);
}

// Whoever opens a way out, or is at a cage within so many metres, and can still be stopped.
IUnitController* HunterObjectives::OpenerNear(const engine::Vector3& place, float inTime) {
  IUnitController *rescuer = nullptr, *leaver = nullptr;
  for (IUnitController* each : FreeSurvivors()) {
    IInterestPointAI* opened = OpenedBy(each);
    if (opened && opened->TypePoint() == gate && (!leaver || each == prey_)) leaver = each;
    const bool isRescuer = inTime > 0 && (opened || IsNearPrisoner(each));
    if (isRescuer && (!rescuer || opened) &&
        WayAhead::LengthBetween(place, each->Transform()->Position()) < inTime)
      rescuer = each;
  }
  return leaver ? leaver : rescuer;
}

// The nearest one on his screen who is beside him or plainly before him. During a chase, the others only
// count while they are nearer than the wounded one, and much nearer if they are unhurt.
IUnitController* HunterObjectives::SeenPrey(const std::optional<float>& wayToWounded) {
  constexpr float sight = 12, nearby = 7;  // metres
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  IUnitController* nearest = nullptr;
  float least = sight;
  for (IUnitController* each : FreeSurvivors()) {
    const engine::Vector3 place = each->Transform()->Position();
    const float distance = place.DistanceTo(here);
    const float effort = distance * (each == prey_ ? muchNearer : 1);
    if (distance > sight || effort > least || !IsOnScreen(each) || IsCovered(each)) continue;
    const float share = each->PlayerHasState(PlayerState::Injured) ? 1 : muchNearer;
    if (wayToWounded && each != struck_ && distance > share * *wayToWounded) continue;
    if (way_.LengthTo(place) >= nearby &&
        engine::Physics::CastLine(here + eyes, place + eyes, engine::Layers::Mask({"Default"}), false))
      continue;
    least = effort;
    nearest = each;
  }
  return nearest;
}

// The list of tasks or a message lies over her, and nobody finds her in the dark.
bool HunterObjectives::IsCovered(IUnitController* survivor) const {
  SignRoom* room = object->Get<ObjectivePointer>()->signs;
  return room && room->IsHidden(room->AreaOf(survivor));
}

// Whom it takes least to find from there: where the hunter is, or the way out that they are about to take.
// None if it takes more than that.
IUnitController* HunterObjectives::BestPrey(const engine::Vector3& from, float least, bool onScreen) {
  IUnitController* best = nullptr;
  for (IUnitController* each : FreeSurvivors()) {
    if (onScreen && !IsOnScreen(each)) continue;
    const float effort = EffortFor(each, from);
    if (effort >= least) continue;
    least = effort;
    best = each;
  }
  return best;
}

// The way to the survivor in metres, which counts less if he limps or is at work.
float HunterObjectives::EffortFor(IUnitController* survivor, const engine::Vector3& from) {
  float effort = WayAhead::LengthBetween(from, survivor->Transform()->Position());
  if (effort == unreachable) return effort;
  if (survivor->PlayerHasState(PlayerState::Injured)) effort *= 0.7f;
  if (MapUnits::IsAtWork(survivor)) effort *= 0.7f;
  return effort;
}

void HunterObjectives::Describe(engine::Type& type) {
  type.Field("victimSign", &HunterObjectives::victimSign);
  type.Field("preySign", &HunterObjectives::preySign);
  type.Field("waysOut", &HunterObjectives::waysOut);
}
ENGINE_TYPE(HunterObjectives)

}  // namespace Morvik
