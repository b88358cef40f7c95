#include "economy/prices/ReferencePriceResource.h"
#include "tests/economy/EconomyClient.h"

namespace Morvik {

namespace {

TEST(Prices, ADiscountedPriceIsPaidOnceAndReported) {
  EconomyClient client;
  auto* bonus = client.profile->permanentBonuses->GetItem<DataPermanentBonus>("permanentBonuses.discount");
  auto* price = New<ReferencePriceResource>(ReferenceType::Resources, "resources.gold", 100);
  price->id = "prices.hat";
  price->category = "shop";
  price->discountId = "permanentBonuses.discount";
  bonus->SetGrade(1);
  EXPECT_EQ(price->GetAmount(client.profile, 1), 88);  // 87.5
  bonus->SetGrade(2);

  std::vector<double> goldInCallback;
  const engine::Event<bool> callback(price, [&](bool) { goldInCallback.push_back(client.Gold()->Value()); });
  client.analytics->Take();
  EXPECT_TRUE(price->Pay(client.profile, callback, 1));
  EXPECT_FALSE(price->Pay(client.profile, callback, 1));
  EXPECT_EQ(client.Gold()->Value(), 25);
  EXPECT_EQ(client.Gold()->PrevValue(), 100);
  EXPECT_EQ(price->GetDelta(client.profile), 50);
  EXPECT_THAT(goldInCallback, ElementsAre(100));
  EXPECT_THAT(client.analytics->Take(),
              ElementsAre("soft_currency category=shop item_id=prices.hat value=75"));
}

}  // namespace

}  // namespace Morvik
