#include "tests/support/EconomyGame.h"

namespace Morvik {

void EconomyContainer::Describe(engine::Type& type) {
  type.Field("rewards", &EconomyContainer::rewards);
  type.Field("cards", &EconomyContainer::cards);
  type.Field("rewardsCounter", &EconomyContainer::rewardsCounter);
  type.Field("rewardMessages", &EconomyContainer::rewardMessages);
  type.Field("lootBoxes", &EconomyContainer::lootBoxes);
  type.Field("actions", &EconomyContainer::actions);
  type.Field("tests", &EconomyContainer::tests);

  type.Field("permanentBonuses", &EconomyContainer::permanentBonuses);
}
ENGINE_TYPE(EconomyContainer)
ENGINE_TYPE(EconomyProfile)

}  // namespace Morvik
