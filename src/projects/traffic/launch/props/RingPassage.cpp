/*
 * Reports to the game on which side of the ring above it the controlled driver went by, once he
 * leaves this trigger. Nothing is reported for other things, nor for a ring that is not active.
 */
#include "projects/traffic/launch/props/RingPassage.h"

#include <cmath>

#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/props/CollisionController.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"

namespace Morvik {

void RingPassage::WhenTriggerLeft(engine::Collider* other) {
  const auto* driver = other->object->Get<RagdollController>();  // his trunk, not each limb
  const auto* ring = object->GetAbove<CollisionController>();
  if (!driver || !driver->controlled || !ring || !ring->active) return;
  const engine::Vector3 way = driver->transform->Position() - ring->transform->Position();
  // The larger offset decides: (-3, 1) is "left", (1, -3) is "under". Equal offsets count as
  // vertical.
  const bool isAside = std::abs(way.x) > std::abs(way.y);
  auto* game = OptionalServices::ByKey<GameControllerVelkarro>(StaticType::GameManager);
  if (game) game->SetMissedRing(isAside ? (way.x < 0 ? "left" : "right") : (way.y < 0 ? "under" : "over"));
}
ENGINE_TYPE(RingPassage)

}  // namespace Morvik
