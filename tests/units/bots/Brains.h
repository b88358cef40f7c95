/*
 * Offers two brains for the tests. NotingBrain runs the real queue of AI but replaces moving,
 * following and searching with notes: Plan makes an action and queues it, Think calls Update and
 * returns what was asked, and the answer field tells the action whether it is done. WalkingBrain
 * really steers its unit, asking the navigation service for a way on each call.
 */
#pragma once

#include "core/values/Clamper.h"
#include "tests/units/Yard.h"
#include "units/bots/AI.h"
#include "units/bots/AIBehaviour.h"
#include "units/bots/IActionsFactory.h"
#include "units/bots/actions/AIActionBase.h"
#include "units/navigation/INavigation.h"

namespace Morvik {

// Notes what its actions ask of it, and answers as the test says.
class NotingBrain : public AI {
 public:
  using AI::AI;
  // Needs a living Yard, since it places the unit there. The team is set before the unit gets its
  // brain.
  static NotingBrain* OfNewUnit(int32_t team = 0) {
    auto* unit = Yard::Place<UnitControllerBase>("Bot");
    auto* brain = AI::Create<NotingBrain>(unit->object);
    brain->team = team;
    unit->SetAI(brain);
    return brain;
  }

  // True tells the action that it has arrived or found, false lets it ask again in the next
  // thought.
  bool answer = true;
  int32_t team = 0;

  int32_t Team() override { return team; }
  bool MoveToPoint(const engine::Vector3& target, float) override { return Note("move", target.x); }
  bool Follow(const engine::Vector3& target, float) override { return Note("follow", target.x); }
  bool Search(bool enemy) override { return Note("search", enemy); }

  AIActionBase* Plan(Params parameters, bool stopCurrent = false,
                     AIBehaviourName name = AIBehaviourName::Calmness) {
    // The brain goes last, behind the parameters of the test. They are taken by value, so the
    // caller's own stay as they were.
    parameters.Add(this);
    AIActionBase* action = BehaviourBase::ActionsFactory()->CreateAction(parameters);
    AddAction(name, action, stopCurrent);
    return action;
  }
  AIActionBase* PlanMove(float x, bool stopCurrent = false) {
    return Plan({AIAction::Movement, engine::Vector3{x, 0, 0}}, stopCurrent);
  }
  // What it was asked in so many thoughts; "-" for nothing.
  std::string Think(int32_t times) {
    std::string all;
    for (int32_t i = 0; i < times; i++) {
      // Reset before each Update, so that a thought without a question leaves "-". If one thought
      // asked twice, only the last would show.
      asked_ = "-";
      Update();
      all += (i ? " " : "") + asked_;
    }
    return all;
  }

 private:
  bool Note(const std::string& what, float number) {
    // Whole numbers print without decimals, and a bool becomes 0 or 1: "move1", "search0".
    asked_ = what + engine::Text::Format("{0}", number);
    return answer;
  }

  std::string asked_;
};

// Walks its unit along the paths of the navigation service.
class WalkingBrain : public AI {
 public:
  using AI::AI;

  std::vector<engine::Vector3> reached;

  bool MoveToPoint(const engine::Vector3& target, float stopDistance) override {
    const auto flat = [&](const engine::Vector3& place) {
      // Height is dropped, so a target straight above or below counts as reached.
      return (place - transform->Position()).Scaled({1, 0, 1});
    };
    if (flat(target).Length() <= stopDistance) {
      unit->SetAxis(0, 0);
      reached.push_back(target);
      return true;
    }
    // A way needs a second point to walk to. Without one the axis is left alone, and the unit
    // keeps its last direction.
    if (BehaviourBase::Navigation()->GetWayNonAlloc(transform->Position(), target, this, way) < 2)
      return false;
    // Heads for the next corner, not for the target itself. A corner at (3, 5, 4) from the origin
    // gives the axis (0.6, 0.8).
    const engine::Vector3 direction = flat(way[1]).Normalized();
    unit->SetAxis(direction.x, direction.z);
    return false;
  }
};

}  // namespace Morvik
