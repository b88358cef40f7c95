/*
 * Hurts this client's player for as long as he stands in the trigger, and shows him a warning
 * meanwhile. Entering starts Hurt(), which deals its damage through MatchArena::Wound(), and
 * leaving stops it through hurting_. The routine also ends by itself when the victim dies or the
 * match has its result.
 */
#include "projects/samples/arena/map/Hazard.h"

#include "combat/health/ColliderType.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"

namespace Morvik::Samples {

namespace {

bool IsPlayer(engine::Collider* collider) {
  auto* fighter = collider->object->Get<Fighter>();
  return fighter && fighter->IsMine();
}

}  // namespace

void Hazard::WhenTriggerEntered(engine::Collider* other) {
  if (IsPlayer(other)) Start(Hurt(other->object->Get<Fighter>()), &hurting_);
}

void Hazard::WhenTriggerLeft(engine::Collider* other) {
  // If the routine has ended by itself, its line is already gone or the outcome stands there, so
  // nothing may be cleared.
  if (!IsPlayer(other) || !hurting_.IsRunning()) return;
  hurting_.Stop();
  ExtensionsBase::Reaction(StaticType::UI, Message::BattleInformation);
}

Routine Hazard::Hurt(Link<Fighter> victim) {
  const auto isOver = [] { return MatchArena::Current()->Phase() == GamePhase::Result; };
  if (isOver()) co_return;  // the line tells the outcome
  ExtensionsBase::Reaction(StaticType::UI, Message::BattleInformation,
                           {ExtensionMethods::Translate("hazard_" + performerType)});
  while (victim && victim->IsAlive()) {
    // MatchArena::Add() gives numbers from 0 up, so -1 names no performer. By default this takes
    // 10 at once and 10 more every half second.
    MatchArena::Current()->Wound(-1, victim->ViewID(), damage, ColliderType::None, "cause_" + performerType);
    co_await Seconds(interval);
    if (isOver()) co_return;
  }
  ExtensionsBase::Reaction(StaticType::UI, Message::BattleInformation);
}

void Hazard::Describe(engine::Type& type) {
  type.Field("damage", &Hazard::damage);
  type.Field("interval", &Hazard::interval);
}
ENGINE_TYPE(Hazard)

}  // namespace Morvik::Samples
