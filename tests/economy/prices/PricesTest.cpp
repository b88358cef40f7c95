/*
 * Tests how the kinds of price find their amount, take it from the payer and report it. Most tests
 * set a resource of an EconomyClient, call GetAmount or Pay, and compare what is left. Where an
 * amount depends on a record, a payer with a fixed number replaces the profile. Advert prices are
 * settled in two steps, the request in Pay and the result when the test finishes the advert. The
 * last tests cover what a price keeps when it is cloned or created from stored data.
 */
#include "economy/prices/ReferencePriceCard.h"
#include "economy/prices/ReferencePriceGeometryProgression.h"
#include "economy/prices/ReferencePriceTable.h"
#include "economy/prices/ReferencePriceTableUniversal.h"
#include "economy/prices/ReferencePrices.h"
#include "tests/economy/EconomyClient.h"

namespace Morvik {

namespace {

// Stands in for any record on which a price depends.
class FixedDependence : public engine::Object, public virtual IPayer {
 public:
  int64_t dependence = 0;

  int64_t GetDependence(ReferenceType, const std::string&) override { return dependence; }
  // Hands out the collections of the real profile, so a payment still changes the client's
  // resources while the dependence stays fixed.
  DataCollection* DoGetDatas(ReferenceType type) override {
    return BehaviourBase::Profile()->DoGetDatas(type);
  }
};

template <class Price = ReferencePriceResource>
Price* InSoft(double amount) {
  return New<Price>(ReferenceType::Resources, "resources.soft", amount);
}

TEST(Prices, ADiscountedPriceIsPaidOnceAndReported) {
  EconomyClient client;
  auto* bonus = client.profile->permanentBonuses->GetItem<DataPermanentBonus>("permanentBonuses.discount");
  auto* price = New<ReferencePriceResource>(ReferenceType::Resources, "resources.gold", 100);
  price->id = "prices.hat";
  price->category = "shop";
  price->discountId = "permanentBonuses.discount";
  bonus->SetGrade(1);
  EXPECT_EQ(price->GetAmount(client.profile, 1), 88);  // 87.5
  // The second grade takes 25 percent off, so the price is 75.
  bonus->SetGrade(2);

  std::vector<double> goldInCallback;
  const engine::Event<bool> callback(price, [&](bool) { goldInCallback.push_back(client.Gold()->Value()); });
  client.analytics->Take();
  EXPECT_TRUE(price->Pay(client.profile, callback, 1));
  // Only 25 gold are left, so the second payment is refused and 75 - 25 = 50 are missing. The
  // refusal does not reach the callback, which ran once, before the gold was deducted.
  EXPECT_FALSE(price->Pay(client.profile, callback, 1));
  EXPECT_EQ(client.Gold()->Value(), 25);
  EXPECT_EQ(client.Gold()->PrevValue(), 100);
  EXPECT_EQ(price->GetDelta(client.profile), 50);
  EXPECT_THAT(goldInCallback, ElementsAre(100));
  EXPECT_THAT(client.analytics->Take(),
              ElementsAre("soft_currency category=shop item_id=prices.hat value=75"));
}

TEST(Prices, HalvesGoToTheEvenNeighbour) {
  EconomyClient client;
  // The last column is the rounded amount: 2.5 goes down and 3.5 goes up. The count of 5 does not
  // multiply a plain price.
  for (const auto& [amount, decimals, cost] : {std::tuple{2.5, 0, 2.0}, {3.5, 0, 4.0}, {0.25, 1, 0.2}}) {
    auto* price = InSoft(amount);
    price->round = decimals;
    EXPECT_DOUBLE_EQ(price->GetAmount(client.profile, 5), cost) << amount;
  }
}

// Without a category the price is still paid but not reported. Without its resource it is refused
// even at an amount of 0.
TEST(Prices, WhatIsMissingIsLoggedAndNotReported) {
  EconomyClient client;
  client.analytics->Take();
  {
    ExpectedError error("needs a category");
    EXPECT_TRUE(New<ReferencePriceResource>(ReferenceType::Resources, "resources.gold", 1)
                    ->Pay(client.profile, {}, 1));
  }
  ExpectedError missing("Resource ID: resources.mist was not found!"), refused("data is null!");
  EXPECT_FALSE(
      New<ReferencePriceResource>(ReferenceType::Resources, "resources.mist", 0)->Pay(client.profile, {}, 1));
  EXPECT_THAT(client.analytics->Take(), IsEmpty());
}

TEST(Prices, LookLikeTheirResourceUnlessTheyHaveAPicture) {
  EconomyClient client;
  auto* price = New<ReferencePriceCard>(ReferenceType::Resources, "resources.gold", 250);
  EXPECT_EQ(price->GetIcon({"full"}), "UI/Icons/Coin_full");
  EXPECT_EQ(price->GetString({"name"}), "resources.gold.name");
  // What the player owns stands before what it costs.
  EXPECT_EQ(price->GetAmountString(client.profile), "100/250");
  engine::Sprite* coin = price->GetSprite();
  EXPECT_TRUE(coin);
  // A picture of its own takes the place of the one that came from the resource.
  price->SetIcon("UI/Icons/Gem");
  EXPECT_TRUE(price->GetSprite() && price->GetSprite() != coin);
}

// With a start of 10, a factor of 2 and a dependence of 3 the first unit costs 10 * 8 = 80. Three
// units cost 80 + 160 + 320 = 560, and a fourth would raise the sum to 1200.
TEST(Prices, AGeometricOneSumsItsTerms) {
  EconomyClient client;
  FixedDependence payer;
  payer.dependence = 3;
  auto* price = InSoft<ReferencePriceGeometryProgression>(10);
  price->q = 2;
  EXPECT_EQ(price->GetAmount(&payer, 0), 0);
  EXPECT_EQ(price->GetAmount(&payer, 1), 80);
  EXPECT_EQ(price->GetAmount(&payer, 3), 560);
  DataResource* soft = client.Resource("resources.soft");
  soft->Set(560);
  EXPECT_EQ(price->GetMaximumCount(&payer), 3);
  EXPECT_FALSE(price->Pay(&payer, {}, 4));
  EXPECT_TRUE(price->Pay(&payer, {}, 3));
  EXPECT_EQ(soft->Value(), 0);

  // All its terms together stay below 3.
  price->q = 0.5;
  soft->Set(3);
  // The first term is 1.25 and the endless sum is 2.5, so no count is ever too dear for 3. The
  // search needs a fixed end, or it would not stop.
  EXPECT_EQ(price->GetMaximumCount(&payer), 100'000);
}

TEST(Prices, TablesGoOnAtBothEnds) {
  EconomyClient client;
  FixedDependence payer;
  auto* table = InSoft<ReferencePriceTable>(0);
  EXPECT_EQ(table->GetAmount(&payer, 1), 0);
  table->amounts = {5, 10, 20};
  // A dependence below the table uses its first entry and one beyond it the last. An empty table
  // costs nothing.
  for (const auto& [dependence, cost] : {std::pair{-3, 5}, {1, 10}, {7, 20}}) {
    payer.dependence = dependence;
    EXPECT_EQ(table->GetAmount(&payer, 1), cost);
  }

  auto* byCount = InSoft<ReferencePriceTableUniversal>(0);
  // Here the count picks the entry, not the dependence, which is still 7. A count of 9 falls to
  // the last entry, 50, and is refused with 20; a count of 1 costs 10.
  byCount->prices = {InSoft(0), InSoft(10), InSoft(50)};
  client.Resource("resources.soft")->Set(20);
  EXPECT_FALSE(byCount->Pay(&payer, {}, 9)) << "it checks what it would deduct";
  EXPECT_TRUE(byCount->Pay(&payer, {}, 1));
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 10);
}

// The price starts at 10 when the timer is updated and reaches 1 after 400 seconds. The waits add
// up, so the third row stands exactly at the end.
TEST(Prices, ATimePriceFallsFromItsMaximumToItsMinimumAndNoFurther) {
  EconomyClient client;
  Ref<ReferencePriceTime> price =
      New<ReferencePriceTime>(ReferenceType::Resources, "resources.hard", 1, 10, 400);
  price->Requirement()->SetTimeResource("resources.time.box");
  EXPECT_EQ(price->GetAmount(client.profile, 1), 1) << "its timer has never run";
  price->Requirement()->Update(client.profile);
  for (const auto& [wait, cost] : {std::pair{0, 10}, {100, 8}, {300, 1}, {9000, 1}}) {
    client.Wait(wait);
    EXPECT_EQ(price->GetAmount(client.profile, 1), cost) << wait;
  }
  price->Requirement()->Update(client.profile);
  // Moves the start half a second into the future. The price must not rise above its maximum for
  // that.
  price->Requirement()->DataResource()->Increment(0.5);
  EXPECT_EQ(price->GetAmount(client.profile, 1), 10) << "it starts in a moment";
  price->Requirement()->Update(client.profile);
  // A timer without length has no part that could have passed; the price is then the minimum.
  price->SetSeconds(0);
  EXPECT_EQ(price->GetAmount(client.profile, 1), 1);
}

// Pay returning true means that an advert was started, not that it was watched. The amount of -1
// makes the resource grow by one when it was.
TEST(Prices, OnlyAnAdvertThatWasWatchedCounts) {
  EconomyClient client;
  Ref<ReferencePriceAds> price =
      New<ReferencePriceAds>(ReferenceType::Resources, "resources.ads", -1, "shop");
  price->Requirement()->SetTimeResource("resources.time.ads");
  DataResource* watched = client.Resource("resources.ads");
  std::vector<bool> results;
  const engine::Event<bool> callback(price.Get(), [&](bool result) { results.push_back(result); });

  EXPECT_TRUE(price->Pay(client.profile, callback, 1));
  client.ads->Finish(false);
  EXPECT_FALSE(price->Pay(client.profile, callback, 1)) << "the cooldown began with the request";
  client.Wait(16);
  client.ads->isAvailable = false;
  EXPECT_FALSE(price->Pay(client.profile, callback, 1));
  client.ads->isAvailable = true;
  EXPECT_TRUE(price->Pay(client.profile, callback, 1));
  // However long the advert runs, nothing is counted before its result is known.
  client.Wait(30);
  EXPECT_EQ(watched->Value(), 0);
  client.ads->Finish(true);
  EXPECT_EQ(watched->Value(), 1);
  // Unlike the resource price, this one also tells its callback about refusals: broken off, still
  // cooling down, not available, and at last watched. Only two adverts were really shown.
  EXPECT_THAT(results, ElementsAre(false, false, false, true));
  EXPECT_THAT(client.ads->Take(), ElementsAre("shop", "shop"));
}

TEST(Prices, ACloneHasTheStoredFormOnly) {
  EconomyClient client;
  auto* growing = InSoft<ReferencePriceGeometryProgression>(10);
  growing->category = "shop";
  growing->textLeft = "authored";
  // The clone goes through the stored form of a plain price: it keeps resource, amount and
  // category but loses the growth and the authored text.
  ReferencePrice* plain = growing->Clone();
  EXPECT_EQ(plain->PriceType(), "price.resource");
  EXPECT_EQ(std::tuple(plain->ResourceId(), plain->amount, plain->category, plain->textLeft),
            std::tuple("resources.soft", 10, "shop", ""));

  auto* advert = New<ReferencePriceAds>(ReferenceType::Longs, "longs.keys", -1, "chest");
  advert->Requirement()->SetSeconds(90);
  ReferencePriceAds* copy = advert->Clone();
  // The clone needs a timer of its own, or the two prices would share one cooldown.
  EXPECT_NE(copy->Requirement(), advert->Requirement());
  EXPECT_EQ(std::tuple(copy->ResourceType(), copy->placementId, copy->Requirement()->seconds),
            std::tuple(ReferenceType::Longs, "chest", 90));
}

TEST(Prices, ACollectionMakesFourKindsAndPaysUpToTheFirstRefusal) {
  EconomyClient client;
  auto* prices = New<ReferencePrices>();
  for (const char* kind : {"price.resource", "price.ads", "reward.resource", "reward.universal"}) {
    Dictionary* stored = InSoft(1)->Serialize();
    stored->Set("priceType", kind);
    EXPECT_EQ(As<ReferencePrice>(prices->CreateItem(stored))->PriceType(), kind);
  }
  ExpectedError error("Try create price 'price.resource.geometryProgression'! Result: ");
  // A geometric price is not among the kinds that can be created here; the result is null and an
  // error is logged.
  EXPECT_FALSE(prices->CreateItem(InSoft<ReferencePriceGeometryProgression>(1)->Serialize()));

  client.Resource("resources.soft")->Set(10);
  // The first price takes 3 of the 10 and the second is refused. The 3 are not given back, and the
  // third is not tried, or 6 would be left.
  prices->SetList({InSoft(3), InSoft(50), InSoft(1)});
  EXPECT_FALSE(prices->Pay(client.profile));
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 7);
}

}  // namespace

}  // namespace Morvik
