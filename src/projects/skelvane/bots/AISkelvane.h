#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Routine.h"
#include "units/bots/AI.h"

namespace engine {
class Collider;
}

namespace Morvik {

class BarricadeManager;
class CollidersProcessor;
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

  static std::vector<Ref<IUnitController>> UnitsOf(int32_t team);

  // Learning points.
  void MakeSphere();
  void OnSensed(engine::Collider* other);
  bool Knows(IInterestPointAI* interest) const;
  void Learn(IInterestPointAI* interest);
  void LearnPrey();
  void LearnObjectives();
  Points Rescues();

  // Choosing.
  ReferenceAIPrioritySetting* SettingOf(IInterestPointAI* interest) const;
  bool IsLeftAlone(IInterestPointAI* interest) const;
  bool IsOutOfReach(IInterestPointAI* interest) const;
  float DistanceTo(IInterestPointAI* interest) const;
  float DistanceFactor(Range range);
  bool HasLookedAround();
  void AddSearch(float wait);
  Routine DamageWaitCoroutine();
  bool IsStriking() const;

  // Walking.
  bool CanWalk() const;
  void UpdatePath(const engine::Vector3& destination);
  engine::Vector3 DirectionAlongPath(const engine::Vector3& destination);
  void Steer(const engine::Vector3& direction);

  // What cuts in.
  Routine DoorCoroutine();
  void CheckWayAhead();
  void Clear(BarricadeManager* barricade);
  Routine EnemyCoroutine();
  std::vector<Ref<IUnitController>> Enemies() { return UnitsOf(1 - Team()); }
  void SwitchPrey();
  bool IsFleeing() const;
  bool IsPausing() const;
  void Panic();
  void HearOfPrisoners();
  bool IsAllyAfter(IInterestPointAI* interest);
  Points SafePoints(const engine::Vector3& hunter);

  Link<CollidersProcessor> colliderProcessor_;  // of its sphere; the coroutines run on it
  Link<IDamageActor> damageActor_;
  Ref<ReferenceAIPriority> priority_;
  Points interestPoints_;
  Points heardOf_;  // the cages of allies that it has weighed
  Link<IInterestPointAI> currentInterestPoint_;
  std::vector<Candidate> pointsWeights_;  // of the choice under way
  Points lookouts_;                       // to which a hunter has gone since his last strike

  engine::Map<int32_t, float> axis_;
  engine::Vector3 target_;
  engine::Vector3 lastCalculatePoint_;
  float lastCalculateTime_ = 0;

  float timePanic_ = 0;  // when it last fled; 0 after any other choice
  float panicDistance_ = 15;
  Routine damageWait_;
};

}  // namespace Morvik
