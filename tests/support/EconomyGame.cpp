/*
 * Describes the economy catalogue's fields to the engine by name and registers the catalogue and
 * the profile as types.
 */
#include "tests/support/EconomyGame.h"

namespace Morvik {

void EconomyContainer::Describe(engine::Type& type) {
  // The type learns of a field only through its line here, so a new member of the container needs
  // one too.
  type.Field("rewards", &EconomyContainer::rewards);
  type.Field("cards", &EconomyContainer::cards);
  type.Field("rewardsCounter", &EconomyContainer::rewardsCounter);
  type.Field("rewardMessages", &EconomyContainer::rewardMessages);
  type.Field("lootBoxes", &EconomyContainer::lootBoxes);
  type.Field("actions", &EconomyContainer::actions);
  type.Field("tests", &EconomyContainer::tests);

  type.Field("permanentBonuses", &EconomyContainer::permanentBonuses);
  type.Field("timeBonuses", &EconomyContainer::timeBonuses);
  type.Field("randomBonuses", &EconomyContainer::randomBonuses);
  type.Field("ranks", &EconomyContainer::ranks);
  type.Field("tutorials", &EconomyContainer::tutorials);
  type.Field("features", &EconomyContainer::features);
  type.Field("tops", &EconomyContainer::tops);
  type.Field("units", &EconomyContainer::units);
  type.Field("quests", &EconomyContainer::quests);
}
// The profile needs no Describe, as its members pass their names to Own.
ENGINE_TYPE(EconomyContainer)
ENGINE_TYPE(EconomyProfile)

}  // namespace Morvik
