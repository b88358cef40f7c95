/*
 * Queues actions for the brain of its unit: at the start one to follow the target and one to
 * patrol the chosen way, later a patrol for each way that is set. Without a brain or a factory for
 * actions, nothing is queued.
 */
#include "units/bots/AISettings.h"

#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/bots/AIAction.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IAI.h"
#include "units/bots/IActionsFactory.h"
#include "units/controllers/IUnitController.h"
#include "units/navigation/IWays.h"
#include "units/navigation/Way.h"

namespace Morvik {

void AISettings::WhenStarted() {
  if (target && Brain() && ActionsFactory()) {
    AIActionBase* follow = ActionsFactory()->CreateAction({AIAction::Follow, target.Get(), Brain(), -1.0f});
    Brain()->AddAction(AIBehaviourName::Aggression, follow, false);
  }
  if (wayIndex >= 0) SetWay(wayIndex);
}

IAI* AISettings::Brain() {
  // Only a brain that was found is kept, so a unit that gets one later is asked again.
  if (brain_) return brain_;
  if (auto* unit = object->Get<IUnitController>()) brain_ = unit->AI();
  return brain_;
}

void AISettings::SetWay(Way* way) {
  if (!way || !Brain() || !ActionsFactory()) return;
  const int32_t start = way->GetNearIndex(transform->Position());
  AIActionBase* patrol = ActionsFactory()->CreateAction({AIAction::Patrol, way, Brain(), start, false});
  // In AI, this displaces a patrol that still waits, while one that already runs goes on, since it
  // has left the queue.
  Brain()->AddAction(AIBehaviourName::Calmness, patrol, false);
}

void AISettings::SetWay(int32_t index) {
  // Kept even when the level's ways can't be reached yet, so that WhenStarted can try the index
  // again.
  wayIndex = index;
  if (auto* ways = OptionalServices::Ways()) SetWay(ways->GetByIndex(index));
}

void AISettings::SetRandomWay() {
  if (auto* ways = OptionalServices::Ways()) SetWay(ways->GetRandom());
}

void AISettings::Describe(engine::Type& type) {
  type.Field("wayIndex", &AISettings::wayIndex);
  type.Field("target", &AISettings::target);
  type.Method("SetRandomWay", &AISettings::SetRandomWay);
}
ENGINE_TYPE(AISettings)

}  // namespace Morvik
