/*
 * Picks one model out of a list by index and switches it on without touching the others, so a
 * caller that changes models sends -1 first.
 */
#include "projects/skelvane/screens/boxes/LootBoxReward.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void LootBoxReward::SetReward(int32_t index) {
  if (index == -1) {
    for (engine::SceneObject* model : rewards) model->SetActive(false);
  } else if (!rewards.empty()) {
    rewards[std::clamp<ptrdiff_t>(index, 0, std::ssize(rewards) - 1)]->SetActive(true);
  }
}

void LootBoxReward::Describe(engine::Type& type) { type.Field("rewards", &LootBoxReward::rewards); }
ENGINE_TYPE(LootBoxReward)

}  // namespace Morvik
