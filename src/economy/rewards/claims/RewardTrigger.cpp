/*
 * Turns touches, by trigger or by collision, into a pickup. Both ways lead to Touch, which passes
 * the topmost object to Process, and that compares tags and grants.
 */
#include "economy/rewards/claims/RewardTrigger.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

bool RewardTrigger::Process(engine::SceneObject* other) {
  if (!other || std::ranges::count(tags, other->tag) == 0) return false;
  Get();
  return true;
}

void RewardTrigger::WhenTriggerEntered(engine::Collider* other) { Touch(other); }

void RewardTrigger::WhenCollisionBegan(const engine::Collision& collision) { Touch(collision.collider); }

// A collider on a player's limb counts too, since the tag is read from the root.
void RewardTrigger::Touch(engine::Collider* other) {
  // Several colliders may reach it in one step; the first one takes it.
  if (other && object->IsActive()) Process(other->transform->Root()->object);
}

void RewardTrigger::Describe(engine::Type& type) { type.Field("tags", &RewardTrigger::tags); }
ENGINE_TYPE(RewardTrigger)

}  // namespace Morvik
