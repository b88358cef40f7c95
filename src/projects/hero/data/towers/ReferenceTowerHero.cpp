/*
 * Registers towers and their blocks with the engine's types, and checks the order of the blocks. A
 * tower's level counts built blocks, so it can be compared with a block's order only while that
 * order equals its place in the list.
 */
#include "projects/hero/data/towers/ReferenceTowerHero.h"

namespace Morvik {

void ReferenceTowerGradeHero::Describe(engine::Type& type) {
  type.Stored("price", &ReferenceTowerGradeHero::price);
  type.Field("weaponGetter", &ReferenceTowerGradeHero::weaponGetter);
}
ENGINE_TYPE(ReferenceTowerGradeHero)
ENGINE_TYPE(ReferenceTowerGradesHero)

void ReferenceTowerHero::Check(engine::Faults& faults) {
  for (size_t i = 0; i < grades->items.size(); i++) {
    // The level of the tower is compared with it.
    if (grades->items[i]->order != static_cast<int64_t>(i)) {
      // One fault for each misplaced block: the orders 0, 2, 1 give two.
      faults.push_back("The grades of a tower have the orders 0, 1, 2 and so on");
    }
  }
}

void ReferenceTowerHero::Describe(engine::Type& type) {
  type.Stored("grades", &ReferenceTowerHero::grades);
  type.Rule<&ReferenceTowerHero::Check>();
}
ENGINE_TYPE(ReferenceTowerHero)
ENGINE_TYPE(ReferenceTowersHero)

}  // namespace Morvik
