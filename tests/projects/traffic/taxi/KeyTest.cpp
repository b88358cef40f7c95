#include <gtest/gtest.h>

#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "economy/rewards/claims/RewardMono.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "tests/projects/traffic/taxi/TaxiGame.h"

namespace Morvik {
namespace {

TEST(TaxiKey, IsPickedUpOnceOnItsRoad) {
  TaxiGame game(2);
  const auto* keys = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.keys");
  game.Start();
  for (int32_t i = 0; i < 20 && keys->Value() == 0; i++) game.Drive(3);
  EXPECT_EQ(keys->Value(), 1);
  game.client.Picture("taxi-got-key");
  game.Drive(1);
  EXPECT_EQ(keys->Value(), 1);
}

TEST(TaxiKey, AddsNoMoneyToThePay) {
  TaxiGame game(2);
  game.Start();
  game.client.scenes.First<RewardMono>()->Get();
  EXPECT_EQ(game.Level()->RewardBonus()->Amount(), 0);
}

}  // namespace
}  // namespace Morvik
