/*
 * Pays three times on a plain TestClient: the resource price still works and the advert price is
 * refused, without an error in the log in either case.
 */
#include "economy/prices/ReferencePriceAds.h"
#include "tests/economy/EconomyClient.h"

namespace Morvik {
namespace {

// An error line would fail it.
TEST(Prices, NeedNeitherAnalyticsNorAdverts) {
  TestClient client({.content = "economy"});
  client.Run(2);
  auto* price = New<ReferencePriceResource>(ReferenceType::Resources, "resources.gold", 10.0);
  price->category = "shop";
  for (int32_t i = 0; i < 3; i++) {
    EXPECT_TRUE(price->Pay(BehaviourBase::Payer(), {}, 1));
    EXPECT_FALSE(New<ReferencePriceAds>()->Pay(BehaviourBase::Payer(), {}, 1));
  }
}

}  // namespace
}  // namespace Morvik
