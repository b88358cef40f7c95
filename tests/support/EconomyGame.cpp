#include "tests/support/EconomyGame.h"

namespace Morvik {

void EconomyContainer::Describe(engine::Type& type) {
  type.Field("rewards", &EconomyContainer::rewards);
  type.Field("cards", &EconomyContainer::cards);
  type.Field("rewardsCounter", &EconomyContainer::rewardsCounter);
  type.Field("rewardMessages", &EconomyContainer::rewardMessages);

  type.Field("permanentBonuses", &EconomyContainer::permanentBonuses);
}
ENGINE_TYPE(EconomyContainer)
ENGINE_TYPE(EconomyProfile)

}  // namespace Morvik
