/*
 * Unrolls a way into single walks and rests, which are queued with the brain, and closes with a
 * new patrol if the way repeats. All of this happens in Begin; the patrol itself does no walking.
 */
#include "units/bots/actions/PatrolAction.h"

#include <algorithm>

#include "core/services/BehaviourBase.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IAI.h"
#include "units/bots/IActionsFactory.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"

namespace Morvik {

PatrolAction::PatrolAction(Way* way, IAI* owner, int32_t startIndex, bool reverse)
    : AIActionBase(owner), way_(way), startIndex_(startIndex), reverse_(reverse) {}

void PatrolAction::Begin() {
  constexpr float stopDistance = 0.25f;
  constexpr float restTime = 5;
  constexpr AIBehaviourName calm = AIBehaviourName::Calmness;
  AIActionBase::Begin();
  // The brain hears that this action is over before it receives the ones that replace it, even
  // when there is no way to walk.
  End();
  IActionsFactory* factory = BehaviourBase::ActionsFactory();
  if (!way_ || !factory) return;

  IAI* brain = owner;
  const std::vector<Ref<Waypoint>> points = way_->Waypoints();
  // For a way without points this is -1, and the loop below adds nothing.
  const int32_t last = static_cast<int32_t>(points.size()) - 1;
  // On the way back the first point is left to the next pass.
  const int32_t first = reverse_ ? 1 : 0;
  // Brings the start into range: with 5 points, a reverse start of 9 becomes 4 and the pass visits
  // 4, 3, 2, 1. A forward start of -1 becomes 0.
  const int32_t start = reverse_ ? std::min(startIndex_, last) : std::max(startIndex_, 0);
  for (int32_t i = start; i >= first && i <= last; i += reverse_ ? -1 : 1) {
    brain->AppendAction(
        calm, factory->CreateAction({AIAction::Movement, points[i]->Position(), stopDistance, brain}));
    if (engine::Client::Current().random.Int(0, 2) == 1) {
      brain->AppendAction(calm, factory->CreateAction({AIAction::Rest, restTime, brain}));
    }
  }

  const auto goOn = [&](int32_t index, bool reverse) {
    brain->AddAction(calm, factory->CreateAction({AIAction::Patrol, way_.Get(), brain, index, reverse}),
                     false);
  };
  if (way_->Mode() == PatrolMode::Cycle) goOn(0, reverse_);
  // With 4 points, a forward pass from 0 to 3 is followed by a reverse one from 3 to 1, then a
  // forward one from 0.
  if (way_->Mode() == PatrolMode::PingPong) goOn(reverse_ ? 0 : last, !reverse_);
}

std::string PatrolAction::ToString() {
  return "{Action::Patrol; Way::" + (way_ ? way_->ToString() : "NULL") +
         "; Start Index::" + std::to_string(startIndex_) + "}";
}

}  // namespace Morvik
