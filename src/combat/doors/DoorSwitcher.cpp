/*
 * Opens and shuts doors as their colliders enter and leave the unit's zone. The callbacks lead to
 * Switch, which picks the angle and starts Turn, a routine that eases the leaf there frame by
 * frame. swings_ holds one routine for each leaf, so a new swing can stop the old one.
 */
#include "combat/doors/DoorSwitcher.h"

#include <cmath>

#include "combat/health/CollidersProcessor.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace Morvik {

void DoorSwitcher::WhenStarted() {
  if (!collidersProcessor) return;
  collidersProcessor->onTriggerEnterCallback.Add(this, &DoorSwitcher::OnEntered);
  collidersProcessor->onTriggerExitCallback.Add(this, &DoorSwitcher::OnLeft);
}

void DoorSwitcher::Switch(engine::Collider* door, bool open) {
  if (door->object->tag != "Door") return;
  const engine::Transform* frame = door->transform->Parent();
  engine::Transform* leaf = frame ? frame->Child(1) : nullptr;
  if (!leaf) return;
  Swing& swing = swings_[leaf];
  // A leaf already on its way there is left alone; one that turns the other way is stopped first,
  // or two routines would pull at it.
  if (swing.routine.IsRunning() && swing.opens == open) return;
  swing.routine.Stop();
  swing.opens = open;
  // The side of the leaf on which the unit stands, in the leaf's own space: at x = 2 it opens to
  // -90, at x = -2 to 90.
  const float away = leaf->PointToLocal(transform->Position()).x > 0 ? -90 : 90;
  Start(Turn(leaf, open ? away : 0), &swing.routine);
}

Routine DoorSwitcher::Turn(Link<engine::Transform> leaf, float target) {
  float yaw = leaf->LocalEulerAngles().y;
  // Brings the angle into the range of the targets: 270 becomes -90, so shutting turns through 90
  // degrees and not 270.
  if (yaw > 180) yaw -= 360;
  // The easing only nears its target, so it ends within one degree. The leaf is tested every frame
  // because it may be destroyed while the routine waits.
  while (leaf && std::abs(yaw - target) > 1) {
    // Each frame covers a share of what is left: with 0.02 seconds, 6 percent, so from 0 towards
    // 90 the first step is 5.4 degrees.
    yaw = engine::Maths::Lerp(yaw, target, 3 * engine::Client::Current().clock.Delta());
    leaf->SetLocalEulerAngles({0, yaw, 0});
    co_await FrameEnd();
  }
}

void DoorSwitcher::Describe(engine::Type& type) {
  type.Field("collidersProcessor", &DoorSwitcher::collidersProcessor);
}
ENGINE_TYPE(DoorSwitcher)

}  // namespace Morvik
