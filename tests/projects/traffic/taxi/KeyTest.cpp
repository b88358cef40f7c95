#include <gtest/gtest.h>

#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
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

}  // namespace
}  // namespace Morvik
