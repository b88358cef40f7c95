/*
 * Reads and writes the fields of a level's record, and on reading derives its reward and, where
 * none is given, its prefab from the level's order. Writing leaves both as they are.
 */
#include "data/levels/ReferenceLevel.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"

namespace Morvik {

ReferenceRewardUniversal* ReferenceLevel::Reward() const { return reward; }

void ReferenceLevel::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  RewardKeys(keys);
  // Order 7 gives "Prefabs/Stages/stages.7"; a path that is already there is kept.
  if (keys.IsReading() && prefab.empty()) prefab = "Prefabs/Stages/stages." + std::to_string(order);
}

void ReferenceLevel::RewardKeys(RecordKeys& keys) {
  keys("reward", reward);
  if (!keys.IsReading()) return;
  // The four values set from here on replace whatever was read for them, so authoring them in the
  // stored form has no effect.
  reward->SetId(Id() + ".reward");
  // Order 0 gives 100, and order 10 gives 100 * 1.01^10 = 110.46, rounded to 110.
  reward->SetAmount(ExtensionMethods::Round(100 * std::pow(1.01, order), 0));
  reward->SetResourceType(ReferenceType::Resources);
  reward->SetResourceId("resources.money");
}

void ReferenceLevel::Describe(engine::Type& type) {
  type.Stored("time", &ReferenceLevel::time);
  type.Stored("moves", &ReferenceLevel::moves);
  type.Stored("difficult", &ReferenceLevel::difficult);
  type.Field("reward", &ReferenceLevel::reward);
  type.Stored("color", &ReferenceLevel::color);
  type.Field("textureTerrain", &ReferenceLevel::textureTerrain);
  type.Field("textureRoad", &ReferenceLevel::textureRoad);
  type.Field("fogColor", &ReferenceLevel::fogColor);
  type.Field("skyColor", &ReferenceLevel::skyColor);
  type.Field("equatorColor", &ReferenceLevel::equatorColor);
  type.Field("groundColor", &ReferenceLevel::groundColor);
  type.Field("sunRotation", &ReferenceLevel::sunRotation);
}
ENGINE_TYPE(ReferenceLevel)

}  // namespace Morvik
