/*
 * Runs a bot by repeated weighted draws over the points it knows. Search learns points and passes
 * them to ExecuteWeightPoint, which resumes the current one or lets GetInterestPoint draw another;
 * ExecuteInterest starts it, and EndAction leads through DamageWaitCoroutine back to a search.
 * Learnt points stay in interestPoints_ even when they stop being usable, so CheckInterestPoint is
 * asked again at the moment of choice. DoorCoroutine and EnemyCoroutine cut in by calling
 * ExecuteInterest, which replaces currentInterestPoint_, the state that they share with the cycle.
 * Start has to run first, because it makes the sensor object on which all the coroutines run.
 */
#include "projects/skelvane/bots/AISkelvane.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "combat/health/CollidersProcessor.h"
#include "combat/health/IDamageActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/map/doors/BarricadeManager.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/animation/Turning.h"
#include "units/bots/AIAction.h"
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

// Filters what OnSensed and LearnObjectives remember. CheckWayAhead hands doors and barricades
// straight to ExecuteInterest, so they need no place in interestPoints_.
bool NeverGoesFor(IInterestPointAI* interest) {
  return std::ranges::count(avoidedTypes, interest->TypePoint()) > 0;
}

constexpr std::string_view lookout = "lookout";  // a place with nothing to do for a hunter but to look around

float Now() { return engine::Client::Current().clock.Now(); }

Vector3 PlaceOf(IInterestPointAI* interest) { return interest->TransformInterest()->Position(); }

}  // namespace

// Life

AISkelvane* AISkelvane::Install(IUnitController* unit) {
  // If the old brain is of this class, this stops its pause and destroys its sensor before the new
  // brain makes its own.
  if (unit->AI()) unit->AI()->OnDestroy();
  auto* brain = Create<AISkelvane>(unit->GameObject());
  unit->SetAI(brain);
  return brain;
}

void AISkelvane::Start() {
  AI::Start();
  // Has to come before the coroutines below, which are started on the sensor that it makes.
  MakeSphere();
  // Bots of one team can get different priorities, as each draws its own. Without any, priority_
  // stays null: GetInterestPoint then finds nothing, and Panic and HearOfPrisoners return at once.
  if (auto* priorities = ExtensionsBase::GetRefs<ReferenceAIPriorities>(ReferenceType::Priorities))
    priority_ = ExtensionMethods::RandomElement(priorities->GetByTeam(Team()));
  navigation = BehaviourBase::Navigation();
  damageActor_ = object->GetBelow<IDamageActor>();
  way.clear();
  if (unit) {
    // Sets the cycle going; later searches are queued by DamageWaitCoroutine.
    AddSearch(0.01f);
  } else {
    engine::Log::Error(engine::Text::Format("'{0}'-- unit is null!", object->name), object);
  }
  colliderProcessor_->Start(DoorCoroutine());
  colliderProcessor_->Start(EnemyCoroutine());
}

void AISkelvane::OnDestroy() {
  // The pause is stopped through its handle. No handle is kept for the door and enemy coroutines,
  // which belong to the sensor object destroyed next.
  damageWait_.Stop();
  if (colliderProcessor_) engine::Scenes::Destroy(colliderProcessor_->object);
}

int32_t AISkelvane::Team() { return unit ? unit->Team() : 0; }

IInterestPointAI* AISkelvane::CurrentInterestPoint() const { return currentInterestPoint_; }

// Learning points

void AISkelvane::MakeSphere() {
  // The sensor is a child of the bot, so the sphere moves along with it.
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
  // The path query inside CheckInterestPoint is the dearest test and comes last. A point that
  // fails here is not remembered; it has to be sensed again or learnt in another way.
  if (!interest || Knows(interest) || !interest->GetAvailable(int64_t{Team()}) || NeverGoesFor(interest) ||
      !CheckInterestPoint(interest))
    return;
  interestPoints_.emplace_back(interest);
  // The newcomer does not win by right. It joins a full draw among all known points, and the
  // present errand is dropped only if the draw names it; any other result is ignored. With equal
  // range factors and weights of 3 for the old points together and 1 for the new one, it wins one
  // time in four.
  if (priority_ && SettingOf(interest)->checkOnAdd && GetInterestPoint(interestPoints_) == interest)
    ExecuteInterest(interest);
}

bool AISkelvane::Knows(IInterestPointAI* interest) const {
  return std::find(interestPoints_.begin(), interestPoints_.end(), interest) != interestPoints_.end();
}

void AISkelvane::Learn(IInterestPointAI* interest) {
  // A point listed twice would get two entries in the draw, and so about double its chance.
  if (interest && !Knows(interest)) interestPoints_.emplace_back(interest);
}

void AISkelvane::LearnPrey() {
  if (IQuestDispatcher* quests = OptionalServices::QuestDispatcher()) {
    for (engine::Transform* place : quests->GetPotentialPoints(HuntTeams::hunter, "")) {
      if (place) Learn(place->object->Get<IInterestPointAI>());
    }
  }
  // A survivor is learnt as a target himself and, where he has one, through the carry point below
  // him. Neither is tested here; the choice sorts out which of them is usable at that moment.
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
    if (interest && objective->QuestID() != "quests.playerDeath" && !NeverGoesFor(interest)) Learn(interest);
  }
}

// The team sees on its screens who is caged, and where.
AISkelvane::Points AISkelvane::Rescues() {
  Points rescues;
  ICagesDispatcher* cages = CagesContainer::Find();
  if (!cages) return rescues;
  for (IUnitController* ally : UnitsOf(Team())) {
    ICage* cage =
        ally->PlayerHasState(PlayerState::Imprisoned) ? cages->GetMyCage(ally->DamageProcessor()) : nullptr;
    if (auto* interest = cage ? As<IInterestPointAI>(cage->Interactive()) : nullptr)
      rescues.emplace_back(interest);
  }
  return rescues;
}

// Choosing

bool AISkelvane::CheckInterestPoint(IInterestPointAI* interest) {
  // The tests run from cheap to dear. GetInterestPoint and SafePoints call this before they
  // measure a distance, because PlaceOf uses the transform without testing it.
  if (!interest || !CanWalk() || !interest->GetAvailable() || interest->GetCompleted() ||
      !interest->GetAvailable(interactiveActor) || interest->IsBeingUsed(interactiveActor))
    return false;
  if (!interest->TransformInterest()) {
    engine::Log::Error(engine::Text::Format("Point '{0}' has null interest!!!", interest->Name()), object);
    return false;
  }
  // An elevator may have taken along the survivor whom he was about to carry.
  if (!interest->TransformInterest()->object->IsActive()) return false;
  // Room for one corner is enough, since it only matters whether the path has any.
  std::array<Vector3, 1> start;
  return navigation && navigation->GetWayNonAlloc(transform->Position(), PlaceOf(interest), this, start) > 0;
}

ReferenceAIPrioritySetting* AISkelvane::SettingOf(IInterestPointAI* interest) const {
  // Needs a priority_, so callers test it beforehand, as OnSensed, GetInterestPoint and Panic do.
  return priority_->Settings()->GetSetting(interest->TypePoint());
}

// A weight of 0 leaves a thing to others, also when nothing else is left to do: in the guided match, to the
// player.
bool AISkelvane::IsLeftAlone(IInterestPointAI* interest) const {
  return interest->WeightFactor() <= 0 || SettingOf(interest)->weight->max <= 0;
}

bool AISkelvane::IsOutOfReach(IInterestPointAI* interest) const {
  // A limit of 0 means none. With a limit of 20, a point at exactly 20 still counts as in reach.
  const float limit = SettingOf(interest)->interactDistance;
  return limit > 0 && limit < DistanceTo(interest);
}

float AISkelvane::DistanceTo(IInterestPointAI* interest) const {
  return transform->Position().DistanceTo(PlaceOf(interest));
}

float AISkelvane::DistanceFactor(Range range) {
  // The factors for near, middle and far are 1, 1, 3 at difficulty 1, then 2, 1.5, 2 at difficulty
  // 2, and 3, 1.5, 1 at difficulty 3. The floor of 1 keeps far points in the draw at higher
  // values.
  const auto difficulty = static_cast<float>(Difficult());
  if (range == Range::Near) return difficulty;
  if (range == Range::Middle) return difficulty > 1 ? 1.5f : 1;
  return std::max(1.0f, 4 - difficulty);
}

// Between two strikes a hunter goes to so many lookouts for each survivor who is on his feet, never twice to
// the same, and then goes for them. By their weights alone, he could leave the last one alone for minutes.
bool AISkelvane::HasLookedAround() {
  constexpr int64_t lookoutsForEach = 3;
  // Two survivors on their feet allow six lookouts. With none the quota is 0, and without the test
  // for an empty list the hunter would count as done before visiting a single one.
  return !lookouts_.empty() &&
         std::ssize(lookouts_) >=
             lookoutsForEach * std::ranges::count_if(Enemies(), [](IUnitController* survivor) {
               return survivor->GetAvailable();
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
    if (IsOutOfReach(interest)) continue;
    const float distance = DistanceTo(interest);
    // The bounds belong to the farther band: 7.9 is near, 8 is middle and 16 is far.
    pointsWeights_.push_back({interest, distance < 8    ? Range::Near
                                        : distance < 16 ? Range::Middle
                                                        : Range::Far});
  }
  // Visited lookouts may have been all that was left, so they are released for a second try. It
  // recurses once at most, because the list is empty by then.
  if (pointsWeights_.empty() && !lookouts_.empty()) {  // nobody is in reach
    lookouts_.clear();
    return GetInterestPoint(candidates);
  }
  if (pointsWeights_.empty()) return nullptr;
  // Taken before the sort, so the fallback is the first valid candidate in the caller's order and
  // not the nearest.
  IInterestPointAI* first = pointsWeights_.front().point;

  std::ranges::stable_sort(pointsWeights_, {}, &Candidate::range);
  float sum = 0;
  for (Candidate& each : pointsWeights_) {
    each.weight = SettingOf(each.point)->weight->RandomValue() * DistanceFactor(each.range) *
                  each.point->WeightFactor();
    sum += each.weight;
  }
  // Each candidate owns a stretch of the sum as long as its weight. With weights 2, 1 and 3 and a
  // draw of 2.5, the first leaves 0.5 and the second brings it to -0.5, so the second is chosen.
  float draw = engine::Client::Current().random.Float(0, sum);
  for (const Candidate& each : pointsWeights_) {
    if ((draw -= each.weight) <= 0) return each.point;
  }
  // Rounding can leave a tiny positive rest after the last subtraction when the draw lies close to
  // the sum.
  DebugTools::Warning(DebugSubject::DEV1, "{0} interest point is null!!!", object->name);
  return first;
}

void AISkelvane::ExecuteInterest(IInterestPointAI* interest) {
  if (CurrentAction()) CurrentAction()->End();
  interest->Execute(this);
  currentInterestPoint_ = interest;
  // A new errand ends a flight. Panic therefore sets the time after it has called this method, or
  // the flight would be forgotten at once.
  timePanic_ = 0;
  // A lookout counts from the moment the hunter sets out for it, whether or not he arrives.
  if (Team() == HuntTeams::hunter && interest->TypePoint() == lookout) lookouts_.emplace_back(interest);
}

bool AISkelvane::ExecuteWeightPoint() {
  // A point that is still valid is resumed without a draw. This bypasses ExecuteInterest, so a
  // flight under way goes on and a lookout is not counted twice.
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
  // False means that the bot is in the middle of a strike. True says only that it searched, not
  // that it found something.
  if (IsStriking()) return false;
  if (enemy) {
    LearnPrey();
  } else {
    LearnObjectives();
    for (IInterestPointAI* rescue : Rescues()) Learn(rescue);
  }
  ExecuteWeightPoint();
  return true;
}

bool AISkelvane::IsStriking() const { return damageActor_ && damageActor_->InProcess(); }

void AISkelvane::AddSearch(float wait) {
  AIActionBase* search =
      BehaviourBase::ActionsFactory()->CreateSearch(Team() != HuntTeams::survivors, wait, this);
  AddAction(AIBehaviourName::Calmness, search, false);
}

void AISkelvane::EndAction(AIActionBase* action) {
  AI::EndAction(action);
  // A hunter draws afresh after each walk, while a survivor keeps his point and resumes it for as
  // long as it stays valid.
  if (action->ActionType() == AIAction::Follow && Team() == HuntTeams::hunter)
    currentInterestPoint_ = nullptr;
  // At most one pause may run, or each of them would queue a search of its own.
  damageWait_.Stop();
  if (colliderProcessor_) colliderProcessor_->Start(DamageWaitCoroutine(), &damageWait_);
}

// Keeps the cycle going: when nothing else waits in the queue, the next search does.
Routine AISkelvane::DamageWaitCoroutine() {
  constexpr float drugged = 7;  // times the pause
  co_await PhysicsStep();
  // The pause starts after the strike is over. Clearing the list gives the hunter a full new round
  // of lookouts.
  while (IsStriking()) {
    lookouts_.clear();
    co_await NextFrame();
  }
  float wait = 0.01f;
  // The pause belongs to the point just used: a drawn value of 2 becomes 14 under the effect.
  // Without a point the next search follows almost at once.
  if (currentInterestPoint_) {
    wait = currentInterestPoint_->WaitAfterExecute()->RandomValue();
    if (unit->HasAbilityEffect(ItemId::nomadYellow)) wait *= drugged;
  }
  // If another action is waiting, its end comes back through EndAction and starts this coroutine
  // anew.
  if (!PriorityAction()) AddSearch(wait);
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
  // Height is judged apart from the flat distance, so a point straight above on another floor, say
  // 3 higher, does not count as reached.
  const bool hasArrived = Turning::Flat(rest).Length() < dist && std::abs(rest.y) < 1.5f;
  // The path has to be renewed before the direction is read from it. Both happen on arrival too,
  // which keeps target_ current for CheckWayAhead.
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
  // The old path serves while it has corners left, its end has moved by no more than 2 and it is
  // no more than a second old. Prey that runs 3 away gets a new path at once, a resting goal after
  // a second.
  if (currentWayPointIndex < std::ssize(way) && reached.DistanceTo(lastCalculatePoint_) <= 2 &&
      Now() - lastCalculateTime_ <= 1)
    return;

  way = navigation->GetWay(here, destination, this);
  lastCalculateTime_ = Now();
  lastCalculatePoint_ = reached;
  // Each retry aims at a random spot within 1 of the destination, which may lie just off the
  // walkable ground. If all fail, the path stays empty, the bot stands still, and the next call
  // tries again.
  for (int32_t i = 0; i < retries && way.empty(); i++) {
    lastCalculatePoint_ = destination + engine::Client::Current().random.InsideUnitSphere();
    way = navigation->GetWay(here, lastCalculatePoint_, this);
  }
  currentWayPointIndex = 0;
}

Vector3 AISkelvane::DirectionAlongPath(const Vector3& destination) {
  constexpr float closeEnough = 0.16f;  // metres from a corner
  target_ = destination;
  // The index is a member, so a corner once passed is not visited again on this path. With corners
  // 0.1 and 3 away, the first is skipped and the direction to the second returned.
  for (; currentWayPointIndex < std::ssize(way); currentWayPointIndex++) {
    target_ = way[currentWayPointIndex];
    const Vector3 leg = Turning::Flat(target_ - transform->Position());
    if (leg.Length() >= closeEnough) return leg.Normalized();
  }
  // With the corners used up the bot stops for this call, and the spent index makes UpdatePath
  // fetch a new path on the next one.
  return Vector3::Zero();
}

void AISkelvane::Steer(const Vector3& direction) {
  // Height is dropped: axis 0 carries x and axis 1 carries z. A zero direction halts the unit.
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
    // The line ends at the next corner of the path, so obstacles beyond it go unnoticed until the
    // bot gets there.
    const auto hit = engine::Physics::CastLine(transform->Position() + ankle, target_ + ankle,
                                               engine::Layers::Mask({layer}));
    return hit ? hit->collider->transform->Parent() : nullptr;
  };
  if (way.empty()) return;
  engine::Transform* leaf = holderAhead("DoorPhysics");
  auto* door =
      leaf && leaf->Parent() ? leaf->Parent()->object->GetBelow<InteractiveSimpleBehaviour>() : nullptr;
  // Past this line, door is either null because no leaf was hit, or a door that can be used now. A
  // leaf without a usable door ends the whole check, barricades included.
  if (leaf && !CheckInterestPoint(door)) return;

  engine::Transform* obstacle = holderAhead("Ignore Raycast");
  // A barricade goes before the door: when both are in the way, the door waits for a later check.
  if (auto* barricade = obstacle ? obstacle->object->Get<BarricadeManager>() : nullptr)
    return Clear(barricade);
  // The door replaces the errand that led here. Once it is no longer valid, the next search draws
  // a new point.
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
  // A copy, so callers can start actions while they loop over it. Null entries are removed, which
  // lets them use each unit without a test.
  std::vector<Ref<IUnitController>> units = listed ? *listed : std::vector<Ref<IUnitController>>();
  std::erase_if(units, [](IUnitController* each) { return !each; });
  return units;
}

Routine AISkelvane::EnemyCoroutine() {
  while (Enemies().empty()) co_await FrameEnd();
  for (;;) {
    co_await Seconds(2);
    // A disabled brain skips its turn, but the loop lives on and resumes when it is enabled again.
    if (!Enabled()) continue;
    if (Team() == HuntTeams::hunter) {
      SwitchPrey();
    } else {
      // Comes first on purpose: a flight that starts here makes HearOfPrisoners return, so a
      // rescue cannot override it in the same round.
      Panic();
      HearOfPrisoners();
    }
  }
}

// Work that is still worth doing, such as a carry, is not dropped for a chase.
void AISkelvane::SwitchPrey() {
  constexpr float sight = 12;  // metres
  IInterestPointAI* current = currentInterestPoint_;
  if (!current || (current->TypePoint() != "attack" && CheckInterestPoint(current))) return;
  // Only a survivor nearer than the present target counts. With the target 9 away, one at 7 draws
  // the hunter off and one at 10 does not; the target itself is never nearer than itself, so the
  // chase is not restarted. The first match in the list is taken, not the nearest.
  const float limit = std::min(sight, DistanceTo(current));
  for (IUnitController* survivor : Enemies()) {
    if (DistanceTo(survivor) < limit && CheckInterestPoint(survivor)) return ExecuteInterest(survivor);
  }
}

bool AISkelvane::IsFleeing() const {
  constexpr float calmDown = 5;  // seconds between two flights
  return Now() - timePanic_ < calmDown;
}

// Whoever has just been caged is weighed against the current work, unless an ally is on his way already. A
// repair can take longer than a prisoner lives.
void AISkelvane::HearOfPrisoners() {
  // Returning before heardOf_ is touched leaves a new prisoner unheard, so he is still weighed
  // once the bot is up and calm.
  if (!CanWalk() || IsFleeing() || !priority_) return;
  const Points rescues = Rescues();
  // Forgets cages that no longer hold an ally, so that a later capture in the same cage is weighed
  // again.
  std::erase_if(heardOf_, [&](const auto& each) { return !std::ranges::count(rescues, each); });
  for (const Link<IInterestPointAI>& rescue : rescues) {
    if (std::ranges::count(heardOf_, rescue)) continue;
    // Marked before the tests below, so each captivity is weighed here once. If it is passed over
    // now, the cage is still known and can be drawn in an ordinary search.
    heardOf_.emplace_back(rescue);
    Learn(rescue);
    if (!SettingOf(rescue)->checkOnAdd || IsAllyAfter(rescue)) continue;
    if (GetInterestPoint(interestPoints_) == rescue) return ExecuteInterest(rescue);
  }
}

bool AISkelvane::IsAllyAfter(IInterestPointAI* interest) {
  return std::ranges::any_of(UnitsOf(Team()), [&](IUnitController* ally) {
    // Only an ally with a brain of this class can be seen to be on his way; the errand of any
    // other is unknown here.
    auto* brain = As<AISkelvane>(ally->AI());
    return brain && brain != this && brain->currentInterestPoint_ == interest;
  });
}

// Whoever has been knocked down on his way somewhere pauses where he gets up, and not where he was going.
bool AISkelvane::IsPausing() const {
  return CurrentAction() && CurrentAction()->ActionType() == AIAction::Search;
}

void AISkelvane::Panic() {
  if (IsFleeing() || !priority_) return;
  for (IUnitController* hunter : Enemies()) {
    if (DistanceTo(hunter) >= panicDistance_ || !CheckInterestPoint(hunter)) continue;
    const Points safe = SafePoints(PlaceOf(hunter));
    // An errand that already leads to safety is kept, unless the bot is merely standing in a
    // search.
    if (!IsPausing() && std::ranges::count(safe, currentInterestPoint_)) continue;
    IInterestPointAI* refuge = GetInterestPoint(safe);
    if (!refuge) continue;
    currentInterestPoint_ = nullptr;
    ExecuteInterest(refuge);
    timePanic_ = Now();
    return;
  }
}

// Points far from the hunter that the bot reaches without running at him. A cornered bot has none, and runs
// for the first far one.
AISkelvane::Points AISkelvane::SafePoints(const Vector3& hunter) {
  constexpr float safeDistance = 24;
  constexpr size_t enough = 3;
  const Vector3 here = transform->Position();
  Points safe;
  IInterestPointAI* wayOut = nullptr;
  for (IInterestPointAI* interest : interestPoints_) {
    // Points are tried in the order in which they were learnt, and stopping at three saves the
    // path queries for the rest.
    if (safe.size() >= enough) break;
    // What the bot wouldn't choose is no refuge, and would take the place of one.
    if (!CheckInterestPoint(interest) || IsLeftAlone(interest) || IsOutOfReach(interest) ||
        PlaceOf(interest).DistanceTo(hunter) <= safeDistance)
      continue;
    if (!wayOut) wayOut = interest;
    // The angle is measured at the bot. With the hunter 10 to the east, a point 20 to the west is
    // 30 from him at 180 degrees and is safe; one 40 to the east is also 30 from him, but at 0
    // degrees it can only serve as the way out.
    if (engine::Maths::Angle(PlaceOf(interest) - here, hunter - here) > 90) safe.emplace_back(interest);
  }
  if (safe.empty() && wayOut) safe.emplace_back(wayOut);
  return safe;
}

}  // namespace Morvik
