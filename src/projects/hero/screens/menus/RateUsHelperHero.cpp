/*
 * Lets the rating request of the base class start at multiples of a set number of wins.
 */
#include "projects/hero/screens/menus/RateUsHelperHero.h"

#include "engine/objects/Type.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/world/IGameController.h"

namespace Morvik {

void RateUsHelperHero::Init(IPayer* payer, Dictionary* dictionary) {
  IGameController* game = HeroScreens::GameController();
  const int64_t wins = game ? game->WinBattleCount() : 0;
  // With 7 it passes at 7 and 14 wins, but not at 0. Testing targetValue first avoids a remainder
  // by zero.
  if (wins > 0 && targetValue > 0 && wins % targetValue == 0) RateUsHelperBase::Init(payer, dictionary);
}

void RateUsHelperHero::Describe(engine::Type& type) {
  type.Field("targetValue", &RateUsHelperHero::targetValue);
}
ENGINE_TYPE(RateUsHelperHero)

}  // namespace Morvik
