#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/scene/Routine.h"
#include "projects/skelvane/bots/BeginnerHabits.h"
#include "units/bots/AI.h"

namespace engine {
class Collider;
}

namespace Morvik {

class BarricadeManager;
class Cage;
class CollidersProcessor;
class ICage;
class IDamageActor;
class IInterestPointAI;
class ReferenceAIPriority;
class ReferenceAIPrioritySetting;

// The brain of a bot in a hunt. It goes round one cycle: search for a point of interest, walk to it and
// perhaps use it, pause, and search again. Points are chosen by weighted chance among those that the bot has
// passed or that its quests name. Two coroutines cut into the cycle: one deals with doors and barricades in
// its way, the other makes a hunter turn on a nearer survivor, and a survivor flee or free an ally.
class AISkelvane : public AI {
 public:
  using Points = std::vector<Link<IInterestPointAI>>;

  using AI::AI;
  // Gives the unit a new brain in place of the one it has.
  static AISkelvane* Install(IUnitController* unit);

  void Start() override;
  void OnDestroy() override;
  int32_t Team() override;
  float PanicDistance() override { return panicDistance_; }
  void SetPanicDistance(float distance) override { panicDistance_ = distance; }
  // A survivor who plays like a beginner has to find the generators first, hesitates, and notices the hunter
  // late. He does his best while the hunter holds enough of the team.
  bool IsBeginner() const { return habits_ && !isSerious_; }
  void SetBeginner(const std::optional<BeginnerHabits>& habits);
  // A lenient hunter keeps away from his cages, and for a moment from whoever has just got out of one.
  void SetLenient(bool lenient) { isLenient_ = lenient; }
  // Whether a beginner who sits in the cage doesn't touch its lock yet.
  bool IsResigned(const Cage* cage) const;
  // A beginner does nothing for a prisoner at first either, unless nobody else can.
  bool LetsWait(ICage* cage) const;
  // Once a way out is open, a survivor waits so many seconds for the players of his team and helps them. He
  // leaves sooner only if he is wounded.
  void SetLoyalty(float seconds) { loyalty_ = seconds; }
  // Looks for something to do in so many seconds. Something urgent that comes near may call it away sooner.
  void SearchAfter(float seconds);
  void EndAction(AIActionBase* action) override;
  bool Search(bool enemy) override;
  bool Follow(const engine::Vector3& destination, float dist) override;

  // Every point that it knows, and the one that it is after.
  const Points& InterestPoints() const { return interestPoints_; }
  IInterestPointAI* CurrentInterestPoint() const;
  // The corner of its path to which it walks.
  const engine::Vector3& Target() const { return target_; }

  // Whether the point has something to offer to this bot, and a path leads towards it. Nothing is valid
  // for a bot that lies on the ground or sits in a cage.
  bool CheckInterestPoint(IInterestPointAI* interest);
  // Draws one of the valid candidates. Easy bots prefer far ones, hard bots near ones.
  IInterestPointAI* GetInterestPoint(const Points& candidates);
  // Drops what it is doing and goes for the point.
  void ExecuteInterest(IInterestPointAI* interest);
  // Goes on with its point, or draws another; false when there is none.
  bool ExecuteWeightPoint();

 private:
  enum class Range { Near, Middle, Far };
  struct Candidate {
    IInterestPointAI* point;
    Range range;
    float weight = 0;
  };

  struct Captivity {
    engine::Vector3 place;
    float seen = 0;  // when the prisoner was last in there
  };

  static std::vector<Ref<IUnitController>> UnitsOf(int32_t team);

  // Learning points.
  void MakeSphere();
  void OnSensed(engine::Collider* other);
  bool Knows(IInterestPointAI* interest) const;
  void Learn(IInterestPointAI* interest);
  void LearnPrey();
  void LearnObjectives();
  Points Rescues();
  static std::vector<Ref<engine::Transform>> Lookouts();
  void GoTo(engine::Transform* place, float within = 2);
  void LookForWork();

  // Choosing.
  ReferenceAIPrioritySetting* SettingOf(IInterestPointAI* interest) const;
  bool IsLeftAlone(IInterestPointAI* interest);
  bool IsTooSoon(IInterestPointAI* interest);
  bool HoldsForPlayer(IInterestPointAI* exit);
  IInterestPointAI* HeldCraft();
  bool BearsWounds() const;
  IUnitController* AwaitedPlayer() const;
  size_t BotsBefore() const;
  float DistanceWhileWaiting() const;
  engine::Transform* PlaceInElevator() const;
  static bool IsCarried(IUnitController* survivor);
  bool IsOutOfReach(IInterestPointAI* interest) const;
  float DistanceTo(IInterestPointAI* interest) const;
  float DistanceFactor(Range range);
  bool HasLookedAround();
  bool IsSpared(IInterestPointAI* interest) const;
  void TellPrisoner(IInterestPointAI* rescue);
  Routine DamageWaitCoroutine();
  bool IsStriking() const;

  // Walking.
  bool CanWalk() const;
  void UpdatePath(const engine::Vector3& destination);
  void StepAroundTraps();
  void StepAround(const engine::Vector3& trap);
  engine::Vector3 DirectionAlongPath(const engine::Vector3& destination);
  void Steer(const engine::Vector3& direction);

  // What cuts in.
  Routine DoorCoroutine();
  void CheckWayAhead();
  void Clear(BarricadeManager* barricade);
  Routine EnemyCoroutine();
  std::vector<Ref<IUnitController>> Enemies() { return UnitsOf(1 - Team()); }
  void SwitchPrey();
  void RememberPrisoners();
  bool IsFleeing() const;
  bool IsPausing() const;
  void Panic();
  bool IsEasyPrey();
  bool Notices(IUnitController* hunter);
  bool IsDawdling() const;
  void Hesitate(float seconds);
  void PlaySeriously(bool serious);
  void FollowLosses();
  void WatchForVictims();
  void HearOfPrisoners();
  bool IsGuarded(IInterestPointAI* interest) const;
  bool IsAllyAfter(IInterestPointAI* interest) const;
  Points SafePoints(const engine::Vector3& hunter);
  void RunFrom(const engine::Vector3& hunter);

  Link<CollidersProcessor> colliderProcessor_;  // of its sphere; the coroutines run on it
  Link<IDamageActor> damageActor_;
  Ref<ReferenceAIPriority> priority_;
  Points interestPoints_;
  engine::Map<Link<IInterestPointAI>, float> heardOf_;  // the cages of allies, and since when
  Link<IInterestPointAI> currentInterestPoint_;
  std::vector<Candidate> pointsWeights_;  // of the choice under way
  Points lookouts_;                       // to which a hunter has gone since his last strike
  bool isLenient_ = false;
  engine::Map<Link<IUnitController>, Captivity> prisoners_;  // of a lenient hunter
  std::vector<Link<engine::Transform>> searched_;            // where a beginner has looked for a generator

  engine::Map<int32_t, float> axis_;
  engine::Vector3 target_;
  engine::Vector3 lastCalculatePoint_;
  float lastCalculateTime_ = 0;

  float timePanic_ = 0;  // when it last fled; 0 after any other choice
  float panicDistance_ = 15;
  std::optional<BeginnerHabits> habits_;  // of a beginner
  bool isSerious_ = false;                // he does his best now
  int32_t looks_ = 0;                     // in a row at which he had the hunter in view nearby
  std::optional<float> victimSeen_;       // when somebody of the team was last hurt or down
  std::optional<float> woundSeen_;        // when this one was first seen to be wounded, and still is
  float began_ = 0, dawdlesUntil_ = 0;
  float patience_ = 0;  // with prisoners; unlike his other habits, a beginner keeps it
  float loyalty_ = 0;
  std::optional<float> exitOpened_;  // the time at which it first could leave
  std::optional<float> held_;        // since when it keeps a craft waiting for a player
  Routine damageWait_;
};

}  // namespace Morvik
