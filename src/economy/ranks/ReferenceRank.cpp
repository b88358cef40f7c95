/*
 * Holds one rank of the table, and when it is read derives its order and cost from its level.
 */
#include "economy/ranks/ReferenceRank.h"

#include <cmath>

#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"

namespace Morvik {

engine::Sprite* ReferenceRank::IconSprite() { return iconSprite_; }

void ReferenceRank::SetIconSprite(engine::Sprite* sprite) { iconSprite_ = sprite; }

// The name follows the level here, but order and exp don't: they are derived on reading.
void ReferenceRank::SetLevel(int64_t value) {
  level = value;
  name = std::to_string(value);
}

ReferenceRank* ReferenceRank::Clone() {
  auto* clone = New<ReferenceRank>();
  // Beforehand: reading alone would report each reward as a new one, and make one of those without an id.
  for (ReferenceRewardUniversal* reward : rewards->items)
    clone->rewards->items.push_back(New<ReferenceRewardUniversal>(reward->Serialize()));
  // Fills the rewards made above instead of an empty list, so the clone shares no reward objects
  // with this rank.
  clone->Deserealize(Serialize());
  return clone;
}

std::string ReferenceRank::IdOf(int64_t level) { return engine::Text::Format("ranks.{0:d3}", level); }

void ReferenceRank::Keys(RecordKeys& keys) {
  ReferenceName::Keys(keys);
  if (keys.IsReading()) id = IdOf(level);
  keys("level", level);
  keys("cost", exp);
  if (!keys.IsReading()) return;

  order = level;
  // Replaces the cost just read and needs the level read before it. Level 0 gives 400 * 1.25 =
  // 500, level 1 gives 400 * 1.5625 = 625.
  exp = engine::Maths::Round(400 * std::pow(1.25f, static_cast<float>(level) + 1));
  rewards->SetType(ReferenceType::Rewards);
  // Only the first reward is given an id here; any others keep theirs.
  if (!rewards->items.empty()) rewards->items.front()->SetId(id + ".rewards.0");
}

void ReferenceRank::Describe(engine::Type& type) {
  type.Field("level", &ReferenceRank::level);
  type.Field("exp", &ReferenceRank::exp);
  type.Stored("rewards", &ReferenceRank::rewards);
  type.Field("coeff", &ReferenceRank::coeff);
}

ENGINE_TYPE(ReferenceRank)

}  // namespace Morvik
