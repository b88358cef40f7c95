/*
 * Creates levels whose order and id come from the size of the list: with three items there, the
 * next gets order 3 and id "levels.3".
 */
#include "data/levels/ReferenceLevels.h"

namespace Morvik {

IReference* ReferenceLevels::CreateItem(Dictionary* dictionary) {
  auto* level = New<ReferenceLevel>(dictionary);
  level->order = std::ssize(items);
  level->id = "levels." + std::to_string(items.size());
  // Left empty so that ReferenceLevel::Keys fills in the path by order when it reads.
  level->prefab.clear();
  return level;
}

void ReferenceLevels::Describe(engine::Type& type) { type.Field("startCycle", &ReferenceLevels::startCycle); }
ENGINE_TYPE(ReferenceLevels)

}  // namespace Morvik
