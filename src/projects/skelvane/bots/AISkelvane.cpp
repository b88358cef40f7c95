#include "projects/skelvane/bots/AISkelvane.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <utility>

#include "combat/health/CollidersProcessor.h"
#include "combat/health/IDamageActor.h"
#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "media/effects/ObjectControllerType.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/effects/ObjectsContainer.h"
#include "projects/skelvane/alerts/SimpleFear.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/map/doors/BarricadeManager.h"
#include "projects/skelvane/map/escapes/DepartureTerms.h"
#include "projects/skelvane/map/escapes/ElevatorManager.h"
#include "projects/skelvane/map/traps/TrapController.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/animation/Turning.h"
#include "units/bots/AIAction.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IActionsFactory.h"
#include "units/bots/ReferenceAIPriority.h"
#include "units/bots/actions/AIActionBase.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "units/navigation/INavigation.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::Vector3;

namespace {

// A bot never goes for these by itself. It deals with doors and barricades when they are in its way.
constexpr std::string_view avoidedTypes[] = {"barricade_create", "illusion", "crash_door", "barricade_crash",
                                             "barricade_remove"};

bool NeverGoesFor(IInterestPointAI* interest) {
  return std::ranges::count(avoidedTypes, interest->TypePoint()) > 0;
}

constexpr std::string_view generator = "repair";
constexpr std::string_view carry = "move_to_cage";
constexpr std::string_view rescue = "help_cage";
constexpr std::string_view firstAid = "heal";
constexpr std::string_view gate = "gate";
constexpr std::string_view wayOut = "exit";
constexpr std::string_view lookout = "lookout";  // a place with nothing to do for a hunter but to look around

float Now() { return engine::Client::Current().clock.Now(); }

Vector3 PlaceOf(IInterestPointAI* interest) { return interest->TransformInterest()->Position(); }

}  // namespace

// Life

AISkelvane* AISkelvane::Install(IUnitController* unit) {
  if (unit->AI()) unit->AI()->OnDestroy();
  auto* brain = Create<AISkelvane>(unit->GameObject());
  unit->SetAI(brain);
  return brain;
}

void AISkelvane::Start() {
  AI::Start();
  MakeSphere();
  if (auto* priorities = ExtensionsBase::GetRefs<ReferenceAIPriorities>(ReferenceType::Priorities))
    priority_ = ExtensionMethods::RandomElement(priorities->GetByTeam(Team()));
  navigation = BehaviourBase::Navigation();
  damageActor_ = object->GetBelow<IDamageActor>();
  way.clear();
  if (unit) {
    SearchAfter(0.01f);
  } else {
    engine::Log::Error(engine::Text::Format("'{0}'-- unit is null!", object->name), object);
  }
  colliderProcessor_->Start(DoorCoroutine());
  colliderProcessor_->Start(EnemyCoroutine());
}

void AISkelvane::OnDestroy() {
  damageWait_.Stop();
  if (colliderProcessor_) engine::Scenes::Destroy(colliderProcessor_->object);
}

int32_t AISkelvane::Team() { return unit ? unit->Team() : 0; }

IInterestPointAI* AISkelvane::CurrentInterestPoint() const { return currentInterestPoint_; }

void AISkelvane::SetBeginner(const std::optional<BeginnerHabits>& habits) {
  habits_ = habits;
  PlaySeriously(false);
  if (habits) {
    began_ = Now();
    dawdlesUntil_ = began_ + habits->dawdling;
    patience_ = habits->patience;
    if (auto* hitPoints = object->GetBelow<SimpleHPSystem>())
      hitPoints->SettingsContainer()
          ->GetSetting(SettingName::Patience)
          ->Set(0, habits->suffering, habits->suffering);
  }
}

void AISkelvane::PlaySeriously(bool serious) {
  isSerious_ = serious;
  const float noise = IsBeginner() ? habits_->noise : 0;
  for (SimpleFear* fear : object->GetAllBelow<SimpleFear>())
    fear->SetAdditionProbability(New<Clamper>(0.0f, noise, 1.0f));
}

// Learning points

void AISkelvane::MakeSphere() {
  engine::SceneObject* sensor = engine::SceneObject::Create("AIColliderProcessor", transform);
  sensor->SetLayer(engine::Layers::Find("AI"));
  colliderProcessor_ = sensor->Add<CollidersProcessor>();
  colliderProcessor_->onTriggerEnterCallback.Add(this, &AISkelvane::OnSensed);
  auto* sphere = sensor->Add<engine::SphereCollider>();
  sphere->SetTrigger(true);
  sphere->SetRadius(10);
}

void AISkelvane::OnSensed(engine::Collider* other) {
  auto* interest = other->object->GetBelow<IInterestPointAI>();
  if (!interest || Knows(interest) || !interest->GetAvailable(int64_t{Team()}) || NeverGoesFor(interest) ||
      !CheckInterestPoint(interest))
    return;
  interestPoints_.emplace_back(interest);
  if (priority_ && SettingOf(interest)->checkOnAdd && GetInterestPoint(interestPoints_) == interest)
    ExecuteInterest(interest);
}

bool AISkelvane::Knows(IInterestPointAI* interest) const {
  return std::find(interestPoints_.begin(), interestPoints_.end(), interest) != interestPoints_.end();
}

void AISkelvane::Learn(IInterestPointAI* interest) {
  if (interest && !Knows(interest)) interestPoints_.emplace_back(interest);
}

void AISkelvane::LearnPrey() {
  if (IQuestDispatcher* quests = OptionalServices::QuestDispatcher()) {
    for (engine::Transform* place : quests->GetPotentialPoints(HuntTeams::hunter, "")) {
      if (place) Learn(place->object->Get<IInterestPointAI>());
    }
  }
  for (IUnitController* survivor : Enemies()) {
    Learn(survivor);
    if (auto* carry = survivor->GameObject()->GetBelow<MoveToCage>())
      Learn(carry->object->GetBelow<IInterestPointAI>());
  }
}

void AISkelvane::LearnObjectives() {
  IQuestDispatcher* quests = OptionalServices::QuestDispatcher();
  if (!quests) return;
  for (IQuestObject* objective : quests->GetByTeam(Team(), false)) {
    IInterestPointAI* interest = objective->InterestPoint();
    if (!interest || objective->QuestID() == "quests.playerDeath" || NeverGoesFor(interest)) continue;
    if (!IsBeginner() || interest->TypePoint() != generator) Learn(interest);
  }
}

// Where there may be a generator.
std::vector<Ref<engine::Transform>> AISkelvane::Lookouts() {
  IQuestDispatcher* quests = OptionalServices::QuestDispatcher();
  if (!quests) return {};
  std::vector<Ref<engine::Transform>> places = quests->GetPotentialPoints(HuntTeams::hunter, "");
  std::erase_if(places, [](engine::Transform* place) {
    auto* interest = place ? place->object->Get<IInterestPointAI>() : nullptr;
    return !interest || interest->TypePoint() != lookout;
  });
  return places;
}

void AISkelvane::GoTo(engine::Transform* place, float within) {
  constexpr float patience = 30;  // seconds
  AddAction(AIBehaviourName::Calmness,
            BehaviourBase::ActionsFactory()->CreateFollow(place, this, patience, within), false);
}

// A beginner walks from one lookout to the next, and comes to know the generators that he passes.
void AISkelvane::LookForWork() {
  if (!CanWalk()) return;
  std::vector<Ref<engine::Transform>> places = Lookouts();
  std::erase_if(places, [&](engine::Transform* place) {
    return std::count(searched_.begin(), searched_.end(), place) > 0;
  });
  if (places.empty()) return searched_.clear();
  engine::Transform* place = ExtensionMethods::RandomElement(places);
  searched_.emplace_back(place);
  GoTo(place);
}

// The team sees on its screens who is caged, and where.
AISkelvane::Points AISkelvane::Rescues() {
  Points rescues;
  for (ICage* cage : CagesContainer::OfPrisoners(Team())) {
    auto* interest = As<IInterestPointAI>(cage->Interactive());
    if (interest && !LetsWait(cage)) rescues.emplace_back(interest);
  }
  return rescues;
}

// Whoever does his best waits half as long.
bool AISkelvane::IsResigned(const Cage* cage) const {
  return cage->HasLivingPrisoner() && cage->SecondsTaken() < patience_ * (IsBeginner() ? 1 : 0.5f);
}

bool AISkelvane::LetsWait(ICage* cage) const {
  const auto* prison = As<Cage>(cage);
  if (!prison || !IsResigned(prison)) return false;
  // Once only one is left, he can't afford to wait.
  return std::ranges::count_if(UnitsOf(HuntTeams::survivors), [](IUnitController* each) {
           return each->Player() && each->Player()->IsWalking();
         }) > 1;
}

// Choosing

bool AISkelvane::CheckInterestPoint(IInterestPointAI* interest) {
  if (!interest || !CanWalk() || !interest->GetAvailable() || interest->GetCompleted() ||
      !interest->GetAvailable(interactiveActor) || interest->IsBeingUsed(interactiveActor))
    return false;
  if (!interest->TransformInterest()) {
    engine::Log::Error(engine::Text::Format("Point '{0}' has null interest!!!", interest->Name()), object);
    return false;
  }
  std::array<Vector3, 1> start;
  return navigation && navigation->GetWayNonAlloc(transform->Position(), PlaceOf(interest), this, start) > 0;
}

ReferenceAIPrioritySetting* AISkelvane::SettingOf(IInterestPointAI* interest) const {
  return priority_->Settings()->GetSetting(interest->TypePoint());
}

// A weight of 0 leaves a thing to others, also when nothing else is left to do. A beginner also leaves the
// gate to whoever is at it: together they would have opened it before a new hunter gets there.
// In the tutorial there is no hunter: all come with the player, and run out as soon as he has opened the
// gates.
bool AISkelvane::IsLeftAlone(IInterestPointAI* interest) {
  return interest->WeightFactor() <= 0 || SettingOf(interest)->weight->max <= 0 || IsTooSoon(interest) ||
         (IsTutorialRunning() && interest->TypePoint() != wayOut) ||
         (interest->TypePoint() == gate && patience_ > 0 && IsAllyAfter(interest)) ||
         (interest->TypePoint() == firstAid && BearsWounds()) ||
         (interest->TypePoint() == rescue &&
          LetsWait(interest->TransformInterest()->object->GetAbove<ICage>()));
}

// Or he would be well again before a new hunter catches up with him, whose chase would be in vain.
bool AISkelvane::BearsWounds() const {
  return IsBeginner() && (!woundSeen_ || Now() - *woundSeen_ < habits_->endurance);
}

// A beginner who is left alone with the hunter hardly gets out.
bool AISkelvane::IsTooSoon(IInterestPointAI* interest) {
  if (interest->TypePoint() != wayOut || IsTutorialRunning()) return false;
  if (HoldsForPlayer(interest)) return true;
  if (loyalty_ <= 0) return false;
  if (!exitOpened_) exitOpened_ = Now();
  IUnitController* player = AwaitedPlayer();
  const bool isBoarding = player && interest->IsBeingUsed(player->Actor());
  return Now() - *exitOpened_ < loyalty_ && unit->PlayerHasState(PlayerState::Normal) && player &&
         !isBoarding;
}

// A craft leaves for good with whoever is on board, so it waits a little for a player on his way.
bool AISkelvane::HoldsForPlayer(IInterestPointAI* exit) {
  constexpr float patience = 15, farAway = 60;  // seconds and metres
  auto* thing = As<engine::Component>(exit);
  if (!thing || !thing->object->GetBelow<DepartureTerms>() || exit->IsBeingUsed(nullptr)) return false;
  IUnitController* player = AwaitedPlayer();
  if (!player || !player->Player()->IsWalking() || !player->GetAvailable()) return false;
  if (PlaceOf(player).DistanceTo(PlaceOf(exit)) > farAway || IsGuarded(exit)) return false;
  if (!held_) held_ = Now();
  return Now() - *held_ < patience;
}

IInterestPointAI* AISkelvane::HeldCraft() {
  const auto held = std::ranges::find_if(interestPoints_, [&](IInterestPointAI* each) {
    return each && each->TypePoint() == wayOut && CheckInterestPoint(each) && HoldsForPlayer(each);
  });
  return held == interestPoints_.end() ? nullptr : held->Get();
}

IUnitController* AISkelvane::AwaitedPlayer() const {
  for (IUnitController* ally : UnitsOf(HuntTeams::survivors)) {
    if (!ally->AI() && ally->Player() && ally->Player()->State() < PlayerState::Dead) return ally;
  }
  return nullptr;
}

size_t AISkelvane::BotsBefore() const {
  size_t before = 0;
  for (IUnitController* ally : UnitsOf(HuntTeams::survivors)) {
    if (ally == unit) break;
    if (ally->AI()) before++;
  }
  return before;
}

// Each ally keeps a distance of his own, or they would stand in a heap with their names on top of each other.
float AISkelvane::DistanceWhileWaiting() const {
  constexpr float beside = 2, aside = 5, apart = 2;  // metres; any nearer, they would jostle a newcomer
  return (IsTutorialRunning() ? aside : beside) + apart * static_cast<float>(BotsBefore());
}

// An elevator would leave with the player, but without an ally who only stays near him or has found something
// else to do.
engine::Transform* AISkelvane::PlaceInElevator() const {
  constexpr float pace = 4;  // metres a second
  IUnitController* player = loyalty_ > 0 ? AwaitedPlayer() : nullptr;
  if (!player) return nullptr;
  for (IInterestPointAI* exit : interestPoints_) {
    if (!exit || exit->TypePoint() != wayOut || !exit->TransformInterest()) continue;
    const auto* elevator = exit->TransformInterest()->object->GetAbove<ElevatorManager>();
    if (elevator && elevator->IsComing() && elevator->Takes(PlaceOf(player)) &&
        DistanceTo(exit) < pace * elevator->TimeLeft() && BotsBefore() < elevator->places.size())
      return elevator->places[BotsBefore()];
  }
  return nullptr;
}

// Whoever came to him now would follow the hunter.
bool AISkelvane::IsCarried(IUnitController* survivor) {
  auto* carry = survivor->GameObject()->GetBelow<MoveToCage>();
  return carry && carry->CurrentActor();
}

bool AISkelvane::IsOutOfReach(IInterestPointAI* interest) const {
  const float limit = SettingOf(interest)->interactDistance;
  return limit > 0 && limit < DistanceTo(interest);
}

float AISkelvane::DistanceTo(IInterestPointAI* interest) const {
  return transform->Position().DistanceTo(PlaceOf(interest));
}

float AISkelvane::DistanceFactor(Range range) {
  const auto difficulty = static_cast<float>(Difficult());
  if (range == Range::Near) return difficulty;
  if (range == Range::Middle) return difficulty > 1 ? 1.5f : 1;
  return std::max(1.0f, 4 - difficulty);
}

// Between two strikes a hunter goes to so many lookouts for each survivor who is on his feet, never twice to
// the same, and then goes for them. By their weights alone, he could leave the last one alone for minutes.
bool AISkelvane::HasLookedAround() {
  constexpr int64_t lookoutsForEach = 3;
  return !lookouts_.empty() &&
         std::ssize(lookouts_) >=
             lookoutsForEach * std::ranges::count_if(Enemies(), [](IUnitController* survivor) {
               return survivor->GetAvailable();
             });
}

// Whatever is near a cage with a prisoner, or near one that was opened a moment ago. Whoever gets out is slow
// and falls at the next blow, so a hunter who waits there would make every rescue pointless.
bool AISkelvane::IsSpared(IInterestPointAI* interest) const {
  constexpr float radius = 18, respite = 15;  // metres and seconds
  return interest->TypePoint() != carry && std::ranges::any_of(prisoners_, [&](const auto& each) {
           return Now() - each.second.seen < respite &&
                  PlaceOf(interest).DistanceTo(each.second.place) < radius;
         });
}

IInterestPointAI* AISkelvane::GetInterestPoint(const Points& candidates) {
  if (!priority_ || !transform) return nullptr;
  const bool hasLookedAround = HasLookedAround();
  pointsWeights_.clear();
  for (IInterestPointAI* interest : candidates) {
    if (!CheckInterestPoint(interest) || IsLeftAlone(interest)) continue;
    if (interest->TypePoint() == lookout &&
        (hasLookedAround || std::count(lookouts_.begin(), lookouts_.end(), interest) > 0))
      continue;
    if (IsOutOfReach(interest) || IsSpared(interest)) continue;
    const float distance = DistanceTo(interest);
    pointsWeights_.push_back({interest, distance < 8    ? Range::Near
                                        : distance < 16 ? Range::Middle
                                                        : Range::Far});
  }
  if (pointsWeights_.empty() && !lookouts_.empty()) {  // nobody is in reach
    lookouts_.clear();
    return GetInterestPoint(candidates);
  }
  if (pointsWeights_.empty()) return nullptr;
  IInterestPointAI* first = pointsWeights_.front().point;

  std::ranges::stable_sort(pointsWeights_, {}, &Candidate::range);
  float sum = 0;
  for (Candidate& each : pointsWeights_) {
    each.weight = SettingOf(each.point)->weight->RandomValue() * DistanceFactor(each.range) *
                  each.point->WeightFactor();
    sum += each.weight;
  }
  float draw = engine::Client::Current().random.Float(0, sum);
  for (const Candidate& each : pointsWeights_) {
    if ((draw -= each.weight) <= 0) return each.point;
  }
  DebugTools::Warning(DebugSubject::DEV1, "{0} interest point is null!!!", object->name);
  return first;
}

void AISkelvane::TellPrisoner(IInterestPointAI* rescue) {
  auto* cage = rescue->TransformInterest()->object->GetAbove<ICage>();
  if (IDamageProcessor* prisoner = cage ? cage->Unit() : nullptr)
    BehaviourBase::Connector()->SendNetEvent(NetEvent::QuickMessage,
                                             {unit->ViewID(), "messages.coming", prisoner->ViewID()});
}

void AISkelvane::ExecuteInterest(IInterestPointAI* interest) {
  if (interest->TypePoint() == rescue && interest != currentInterestPoint_) TellPrisoner(interest);
  if (CurrentAction()) CurrentAction()->End();
  interest->Execute(this);
  currentInterestPoint_ = interest;
  timePanic_ = 0;
  if (Team() == HuntTeams::hunter && interest->TypePoint() == lookout) lookouts_.emplace_back(interest);
}

bool AISkelvane::ExecuteWeightPoint() {
  if (CheckInterestPoint(currentInterestPoint_)) {
    currentInterestPoint_->Execute(this);
    return true;
  }
  IInterestPointAI* choice = GetInterestPoint(interestPoints_);
  if (choice) ExecuteInterest(choice);
  return choice != nullptr;
}

// It learns before every choice, and not only when it has run out of points: a hunter who has once passed a
// lookout never runs out, and would never hear of the survivor who lies at his feet.
bool AISkelvane::Search(bool enemy) {
  if (IsStriking() || (IsDawdling() && IsEasyPrey())) return false;
  if (enemy) {
    LearnPrey();
    RememberPrisoners();
  } else {
    LearnObjectives();
    for (IInterestPointAI* rescue : Rescues()) Learn(rescue);
    if (engine::Transform* place = PlaceInElevator()) {
      GoTo(place, 0.8f);  // or he would push whoever stands there already
      return true;
    }
    IInterestPointAI* craft = CheckInterestPoint(currentInterestPoint_) ? nullptr : HeldCraft();
    if (craft) {
      GoTo(craft->TransformInterest());
      return true;
    }
  }
  if (ExecuteWeightPoint()) return true;
  if (IsBeginner()) LookForWork();
  IUnitController* awaited = exitOpened_ || IsTutorialRunning() ? AwaitedPlayer() : nullptr;
  if (awaited && !IsCarried(awaited)) GoTo(awaited->Transform(), DistanceWhileWaiting());
  return true;
}

bool AISkelvane::IsStriking() const { return damageActor_ && damageActor_->InProcess(); }

void AISkelvane::SearchAfter(float seconds) {
  AIActionBase* search =
      BehaviourBase::ActionsFactory()->CreateSearch(Team() != HuntTeams::survivors, seconds, this);
  AddAction(AIBehaviourName::Calmness, search, false);
}

void AISkelvane::EndAction(AIActionBase* action) {
  AI::EndAction(action);
  if (action->ActionType() == AIAction::Follow && Team() == HuntTeams::hunter)
    currentInterestPoint_ = nullptr;
  damageWait_.Stop();
  if (colliderProcessor_) colliderProcessor_->Start(DamageWaitCoroutine(), &damageWait_);
}

// Keeps the cycle going: when nothing else waits in the queue, the next search does.
Routine AISkelvane::DamageWaitCoroutine() {
  constexpr float drugged = 7;  // times the pause
  co_await PhysicsStep();
  while (IsStriking()) {
    lookouts_.clear();
    co_await NextFrame();
  }
  float wait = 0.01f;
  if (currentInterestPoint_) {
    wait = currentInterestPoint_->WaitAfterExecute()->RandomValue();
    if (unit->HasAbilityEffect(ItemId::nomadYellow)) wait *= drugged;
  }
  if (IsDawdling())
    wait += engine::Client::Current().random.Float(habits_->shortestPause, habits_->longestPause);
  if (!PriorityAction()) SearchAfter(wait);
}

// Walking

bool AISkelvane::CanWalk() const { return !unit || !unit->Player() || unit->Player()->IsWalking(); }

bool AISkelvane::Follow(const Vector3& destination, float dist) {
  AI::Follow(destination, dist);
  // It gives up, or it would run against the bars of its cage and resume an old errand when it is free.
  if (!CanWalk()) {
    Steer(Vector3::Zero());
    return true;
  }
  const Vector3 rest = destination - transform->Position();
  const bool hasArrived = Turning::Flat(rest).Length() < dist && std::abs(rest.y) < 1.5f;
  UpdatePath(destination);
  const Vector3 direction = DirectionAlongPath(destination);
  Steer(hasArrived ? Vector3::Zero() : direction);
  return hasArrived;
}

void AISkelvane::UpdatePath(const Vector3& destination) {
  constexpr int32_t retries = 3;
  if (!navigation) return;
  const Vector3 here = transform->Position();
  Vector3 reached;  // by a straight walk
  if (!navigation->GetPoint(here, destination, reached)) reached = destination;
  if (currentWayPointIndex < std::ssize(way) && reached.DistanceTo(lastCalculatePoint_) <= 2 &&
      Now() - lastCalculateTime_ <= 1)
    return;

  way = navigation->GetWay(here, destination, this);
  lastCalculateTime_ = Now();
  lastCalculatePoint_ = reached;
  for (int32_t i = 0; i < retries && way.empty(); i++) {
    lastCalculatePoint_ = destination + engine::Client::Current().random.InsideUnitSphere();
    way = navigation->GetWay(here, lastCalculatePoint_, this);
  }
  currentWayPointIndex = 0;
  if (Team() == HuntTeams::survivors) StepAroundTraps();
}

// Those that have caught somebody.
void AISkelvane::StepAroundTraps() {
  const auto* container = As<ObjectsContainer>(BehaviourBase::ObjectsContainer());
  if (!container) return;
  for (ObjectController* each : container->Instances()) {
    auto* trap = As<TrapController>(each);
    if (trap && trap->type == ObjectControllerType::Trap && trap->HasCaught())
      StepAround(trap->transform->Position());
  }
}

// On the nearer side that has room. Whoever stands in it, or has to go there, takes the straight way.
void AISkelvane::StepAround(const Vector3& trap) {
  constexpr float tooNear = 0.8f, aside = 1.1f;  // metres
  const auto isFree = [&](const Vector3& from, const Vector3& to) {
    Vector3 end;
    return !navigation->GetPoint(from, to, end);
  };
  for (size_t i = 1; i < way.size(); i++) {
    const Vector3 from = way[i - 1], to = way[i], leg = to - from;
    const float share = leg.Dot(trap - from) / std::max(leg.Dot(leg), 0.01f);
    if (share <= 0 || share >= 1 || (from + leg * share).DistanceTo(trap) > tooNear) continue;
    const Vector3 side = Vector3{leg.z, 0, -leg.x}.Normalized() * aside;
    std::array corners{trap + side, trap - side};
    if (corners[1].DistanceTo(from) < corners[0].DistanceTo(from)) std::swap(corners[0], corners[1]);
    const auto corner = std::ranges::find_if(
        corners, [&](const Vector3& each) { return isFree(from, each) && isFree(each, to); });
    if (corner != corners.end()) way.insert(way.begin() + static_cast<std::ptrdiff_t>(i), *corner);
    return;
  }
}

Vector3 AISkelvane::DirectionAlongPath(const Vector3& destination) {
  constexpr float closeEnough = 0.16f;  // metres from a corner
  target_ = destination;
  for (; currentWayPointIndex < std::ssize(way); currentWayPointIndex++) {
    target_ = way[currentWayPointIndex];
    const Vector3 leg = Turning::Flat(target_ - transform->Position());
    if (leg.Length() >= closeEnough) return leg.Normalized();
  }
  return Vector3::Zero();
}

void AISkelvane::Steer(const Vector3& direction) {
  axis_[0] = direction.x;
  axis_[1] = direction.z;
  if (unit) unit->SetAxis(axis_);
}

// Doors and barricades

Routine AISkelvane::DoorCoroutine() {
  for (;;) {
    co_await Seconds(0.2f);
    CheckWayAhead();
  }
}

void AISkelvane::CheckWayAhead() {
  constexpr Vector3 ankle{0, 0.2f, 0};
  const auto holderAhead = [&](std::string_view layer) -> engine::Transform* {
    const auto hit = engine::Physics::CastLine(transform->Position() + ankle, target_ + ankle,
                                               engine::Layers::Mask({layer}));
    return hit ? hit->collider->transform->Parent() : nullptr;
  };
  if (way.empty()) return;
  engine::Transform* leaf = holderAhead("DoorPhysics");
  auto* door =
      leaf && leaf->Parent() ? leaf->Parent()->object->GetBelow<InteractiveSimpleBehaviour>() : nullptr;
  if (leaf && !CheckInterestPoint(door)) return;

  engine::Transform* obstacle = holderAhead("Ignore Raycast");
  if (auto* barricade = obstacle ? obstacle->object->Get<BarricadeManager>() : nullptr)
    return Clear(barricade);
  if (door) ExecuteInterest(door);
}

void AISkelvane::Clear(BarricadeManager* barricade) {
  InteractiveSimpleBehaviour* work =
      Team() == HuntTeams::hunter ? barricade->BehaviourCrash() : barricade->BehaviourRemove();
  if (CheckInterestPoint(work)) ExecuteInterest(work);
}

// Enemies

std::vector<Ref<IUnitController>> AISkelvane::UnitsOf(int32_t team) {
  IGameManager* game = OptionalServices::GameManager();
  const auto* listed = game ? game->GetByTeam(team) : nullptr;
  std::vector<Ref<IUnitController>> units = listed ? *listed : std::vector<Ref<IUnitController>>();
  std::erase_if(units, [](IUnitController* each) { return !each; });
  return units;
}

Routine AISkelvane::EnemyCoroutine() {
  while (Enemies().empty()) co_await FrameEnd();
  constexpr float interval = 2;
  for (;;) {
    co_await Seconds(interval);
    if (!Enabled()) continue;
    if (Team() == HuntTeams::hunter) {
      RememberPrisoners();
      SwitchPrey();
    } else {
      Panic();
      HearOfPrisoners();
      if (IsDawdling()) Hesitate(interval);
      if (habits_) FollowLosses();
      WatchForVictims();
    }
  }
}

// Work that is still worth doing, such as a carry, is not dropped for a chase.
void AISkelvane::SwitchPrey() {
  constexpr float sight = 12;  // metres
  IInterestPointAI* current = currentInterestPoint_;
  if (!current || (current->TypePoint() != "attack" && CheckInterestPoint(current))) return;
  const float limit = std::min(sight, DistanceTo(current));
  for (IUnitController* survivor : Enemies()) {
    if (DistanceTo(survivor) < limit && !IsSpared(survivor) && CheckInterestPoint(survivor))
      return ExecuteInterest(survivor);
  }
}

void AISkelvane::RememberPrisoners() {
  if (!isLenient_) return;
  for (IUnitController* survivor : Enemies()) {
    if (survivor->PlayerHasState(PlayerState::Imprisoned))
      prisoners_[survivor] = {survivor->Transform()->Position(), Now()};
  }
}

bool AISkelvane::IsFleeing() const {
  constexpr float calmDown = 5;  // seconds between two flights
  return Now() - timePanic_ < calmDown;
}

// Whoever has just been caged is weighed against the current work, unless an ally is on his way already. A
// repair can take longer than a prisoner lives, and whoever was on his way may have fled, so in the end
// somebody goes in any case, except among beginners.
void AISkelvane::HearOfPrisoners() {
  constexpr float longEnough = 15;  // seconds
  if (!CanWalk() || IsFleeing() || !priority_) return;
  const Points rescues = Rescues();
  for (const auto& [known, since] : engine::Map(heardOf_)) {
    if (!std::ranges::count(rescues, known)) heardOf_.erase(known);
  }
  for (const Link<IInterestPointAI>& rescue : rescues) {
    const bool isNews = !heardOf_.contains(rescue);
    if (isNews) heardOf_.set(rescue, Now());
    Learn(rescue);
    if (!SettingOf(rescue)->checkOnAdd || IsAllyAfter(rescue)) continue;
    const bool isOverdue = patience_ == 0 && rescue != currentInterestPoint_ &&
                           Now() - heardOf_[rescue] > longEnough && !IsGuarded(rescue);
    if (isOverdue ? CheckInterestPoint(rescue) : isNews && GetInterestPoint(interestPoints_) == rescue)
      return ExecuteInterest(rescue);
  }
}

bool AISkelvane::IsGuarded(IInterestPointAI* interest) const {
  constexpr float safeDistance = 18;  // metres
  return std::ranges::any_of(UnitsOf(HuntTeams::hunter), [&](IUnitController* hunter) {
    return PlaceOf(interest).DistanceTo(PlaceOf(hunter)) < safeDistance;
  });
}

bool AISkelvane::IsAllyAfter(IInterestPointAI* interest) const {
  return std::ranges::any_of(UnitsOf(HuntTeams::survivors), [&](IUnitController* ally) {
    auto* brain = As<AISkelvane>(ally->AI());
    return brain && brain != this && brain->CanWalk() && brain->currentInterestPoint_ == interest;
  });
}

// In the end a beginner gets down to work, or a match with a hunter who finds nobody would never end.
bool AISkelvane::IsDawdling() const { return IsBeginner() && Now() < dawdlesUntil_; }

// Now and then he stops working and looks around.
void AISkelvane::Hesitate(float seconds) {
  const bool works = interactiveActor && interactiveActor->CurrentInteractive() && CurrentAction();
  if (!works || engine::Client::Current().random.Float(0, 1) > seconds * habits_->distraction) return;
  interactiveActor->StopUseCurrentObject();
  CurrentAction()->End();
}

// Whoever is quick to catch one needs no more help, or he would soon have all four. But he gets it again when
// his prisoner has got out, or when the next one takes him long.
void AISkelvane::FollowLosses() {
  int32_t losses = 0;
  for (auto [id, player] : BehaviourBase::Connector()->Players())
    losses += player->State() == PlayerState::Imprisoned || player->State() == PlayerState::Dead;
  const bool isSerious = static_cast<float>(losses) * habits_->pace > Now() - began_;
  if (isSerious == isSerious_) return;
  PlaySeriously(isSerious);
  if (isSerious) LearnObjectives();  // so that he knows where to run
}

void AISkelvane::WatchForVictims() {
  const bool hasVictim = std::ranges::any_of(UnitsOf(HuntTeams::survivors), [](IUnitController* each) {
    return each->PlayerHasState(PlayerState::Injured) || each->PlayerHasState(PlayerState::Knocked);
  });
  if (hasVictim) victimSeen_ = Now();
  if (!unit->PlayerHasState(PlayerState::Injured)) {
    woundSeen_.reset();
  } else if (!woundSeen_) {
    woundSeen_ = Now();
  }
}

// Survivors are as fast as the hunter. So as long as a new one has struck nobody for a while, whoever is
// nearest to him goes nowhere else.
bool AISkelvane::IsEasyPrey() {
  if (!IsBeginner() || (victimSeen_ && Now() - *victimSeen_ < habits_->mercy)) return false;
  const auto team = UnitsOf(HuntTeams::survivors);
  return std::ranges::any_of(UnitsOf(HuntTeams::hunter), [&](IUnitController* hunter) {
    return std::ranges::none_of(team, [&](IUnitController* each) {
      return each->GetAvailable() && PlaceOf(each).DistanceTo(PlaceOf(hunter)) < DistanceTo(hunter);
    });
  });
}

// A beginner doesn't listen, so the hunter can surprise him from behind a wall. But even the slowest one sees
// in the end who stands beside him.
bool AISkelvane::Notices(IUnitController* hunter) {
  constexpr Vector3 eyes{0, 1.2f, 0};
  if (!IsBeginner()) return DistanceTo(hunter) < panicDistance_;
  constexpr int32_t enough = 3;  // looks
  const bool isInView = DistanceTo(hunter) < panicDistance_ * habits_->attention &&
                        !engine::Physics::CastLine(transform->Position() + eyes, PlaceOf(hunter) + eyes,
                                                   engine::Layers::Mask({"Default"}), false);
  looks_ = isInView ? looks_ + 1 : 0;
  return isInView &&
         (!IsEasyPrey() || looks_ >= enough || DistanceTo(hunter) < panicDistance_ * habits_->firstAttention);
}

// Whoever has been knocked down on his way somewhere pauses where he gets up, and not where he was going.
bool AISkelvane::IsPausing() const {
  return CurrentAction() && CurrentAction()->ActionType() == AIAction::Search;
}

void AISkelvane::Panic() {
  if (IsFleeing() || !priority_) return;
  for (IUnitController* hunter : Enemies()) {
    if (!Notices(hunter) || !CheckInterestPoint(hunter)) continue;
    const Points safe = SafePoints(PlaceOf(hunter));
    if (!IsPausing() && std::ranges::count(safe, currentInterestPoint_)) continue;
    IInterestPointAI* refuge = GetInterestPoint(safe);
    if (!refuge && !IsBeginner()) continue;
    currentInterestPoint_ = nullptr;
    if (refuge) {
      ExecuteInterest(refuge);
    } else {
      RunFrom(PlaceOf(hunter));
    }
    timePanic_ = Now();
    return;
  }
}

// A beginner may know nothing yet but the generator at which he is found.
void AISkelvane::RunFrom(const Vector3& hunter) {
  const Vector3 here = transform->Position();
  const std::vector<Ref<engine::Transform>> places = Lookouts();
  // As far from the hunter as can be, but not past him.
  const auto safety = [&](engine::Transform* place) {
    return 1.5f * place->Position().DistanceTo(hunter) - place->Position().DistanceTo(here);
  };
  const auto refuge = std::ranges::max_element(places, {}, safety);
  if (refuge == places.end()) return;
  if (CurrentAction()) CurrentAction()->End();
  GoTo(*refuge);
}

// Points far from the hunter that the bot reaches without running at him. A cornered bot has none, and runs
// for the first far one; a beginner runs away from him.
AISkelvane::Points AISkelvane::SafePoints(const Vector3& hunter) {
  constexpr float safeDistance = 24;
  constexpr size_t enough = 3;
  const Vector3 here = transform->Position();
  Points safe;
  IInterestPointAI* wayOut = nullptr;
  for (IInterestPointAI* interest : interestPoints_) {
    if (safe.size() >= enough) break;
    // What the bot wouldn't choose is no refuge, and would take the place of one.
    if (!CheckInterestPoint(interest) || IsLeftAlone(interest) || IsOutOfReach(interest) ||
        PlaceOf(interest).DistanceTo(hunter) <= safeDistance)
      continue;
    if (!wayOut) wayOut = interest;
    if (engine::Maths::Angle(PlaceOf(interest) - here, hunter - here) > 90) safe.emplace_back(interest);
  }
  if (safe.empty() && wayOut && !IsBeginner()) safe.emplace_back(wayOut);
  return safe;
}

}  // namespace Morvik
