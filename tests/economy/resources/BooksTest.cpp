/*
 * Plays random payments, rewards, adverts, merges and restarts against a second set of accounts,
 * and feeds broken input to the economy. Bookkeeper picks a step by weighted chance, applies it to
 * the client and writes the expected effect into its own map, which Balances then compares with
 * the profile. The other tests check that malformed inventory items change nothing and that the
 * content check reports known traps.
 */
#include <random>

#include "economy/prices/ReferencePriceGeometryProgression.h"
#include "economy/prices/ReferencePriceTableUniversal.h"
#include "economy/rewards/ReferenceRewardResource.h"
#include "engine/content/ContentChecker.h"
#include "tests/economy/EconomyClient.h"
#include "tests/support/RunLength.h"

namespace Morvik {

namespace {

// Plays at random, and keeps its own books beside the profile.
class Bookkeeper {
 public:
  Bookkeeper() { Restart(); }

  void Step() {
    // Of the 1000 values, merges take 8 and restarts 2, so both are rare but can fall between any
    // other steps.
    const int32_t act = Below(1000);
    if (act < 400) {
      Pay();
    } else if (act < 750) {
      Grant();
    } else if (act < 900) {
      Watch();
    } else if (act < 990) {
      client_->Wait(1);
    } else if (act < 998) {
      client_->MergeServerCopy();
    } else {
      Restart();
    }
  }

  testing::AssertionResult Balances() {
    for (const auto& [id, expected] : books_) {
      const double held = client_->Record<Data>(TypeOf(id), id)->AmountValue();
      // The amounts are whole numbers that a double holds exactly, so no tolerance is needed.
      if (held != expected || held < 0)
        return testing::AssertionFailure() << id << " is " << held << ", in the books " << expected;
    }
    return testing::AssertionSuccess();
  }

 private:
  static ReferenceType TypeOf(const std::string& id) {
    return id.starts_with("longs") ? ReferenceType::Longs : ReferenceType::Resources;
  }
  int32_t Below(int32_t bound) { return static_cast<int32_t>(random_() % bound); }
  std::string Currency() { return std::array{"resources.gold", "resources.soft", "longs.keys"}[Below(3)]; }
  template <class Price>
  static Price* Make(const std::string& id, double amount) {
    auto* price = New<Price>(TypeOf(id), id, amount);
    price->category = "books";
    return price;
  }

  void Restart() {
    // No save is asked for here, so what the old client leaves in the folder must already contain
    // the last step.
    client_.reset();
    client_.emplace(TestSetup{.dataFolder = saved_.Path()});
  }

  void Pay() {
    const std::string id = Currency();
    const int32_t count = 1 + Below(3);
    double cost = Below(60);
    ReferencePrice* price = Make<ReferencePriceResource>(id, cost);
    if (const int32_t kind = Below(4); kind == 0) {
      auto* doubling = Make<ReferencePriceGeometryProgression>(id, cost);
      doubling->q = 2;
      price = doubling;
      // Each further unit costs twice the one before: 3 units at 10 cost 10 + 20 + 40 = 70, which
      // is 10 * (8 - 1).
      cost *= (1 << count) - 1;
    } else if (kind == 1) {
      auto* table = Make<ReferencePriceTableUniversal>(id, 0);
      for (int32_t units = 0; units <= 3; units++)
        table->prices.push_back(Make<ReferencePriceResource>(id, units * cost));
      price = table;
      cost *= count;
    } else if (kind == 2) {
      auto* time = Make<ReferencePriceTime>(id, 0);  // of a timer that has never run
      time->Requirement()->SetTimeResource("resources.time.box");
      // The idle timer charges the minimum, so cost is booked once whatever the count. The plain
      // price, kind 3, is booked once too.
      time->minAmount = cost;
      time->maxAmount = cost + 100;
      price = time;
    }
    // Looking up an id opens its account at 0, so Balances covers it from now on. A refused
    // payment leaves the books alone, so anything it withdrew would show in the next comparison.
    const bool isAffordable = cost <= books_[id];
    EXPECT_EQ(price->Pay(client_->profile, {}, count), isAffordable);
    if (isAffordable) books_[id] -= cost;
  }

  void Grant() {
    const std::string id = Currency();
    const double amount = Below(80);
    ReferencePrice* reward = Make<ReferenceRewardUniversal>(id, amount);
    // Below(2) is drawn for resources alone. Adding or dropping a draw shifts the rest of the
    // random sequence.
    if (TypeOf(id) == ReferenceType::Resources && Below(2))
      reward = Make<ReferenceRewardResource>(id, amount);
    reward->Pay(client_->profile, {}, 1);
    books_[id] += amount;
    // This account is a running total that payments do not lower.
    if (id == "resources.gold") books_["resources.earned"] += amount;
  }

  // An advert that is running when the client ends is lost with it.
  void Watch() {
    // An advert takes two visits: one starts it and a later one ends it, so other steps can come
    // in between.
    if (!client_->ads->IsShowing())
      return void(Make<ReferencePriceAds>("resources.ads", -1)->Pay(client_->profile, {}, 1));
    const bool isWatched = Below(2);
    client_->ads->Finish(isWatched);
    books_["resources.ads"] += isWatched;
  }

  // The fixed seed repeats the same choices, so a reported step can be reached again.
  std::mt19937 random_{5};
  // Declared before the client and so destroyed after it: the folder outlives the last client.
  engine::TemporaryFolder saved_;
  std::optional<EconomyClient> client_;
  std::map<std::string, double> books_ = {{"resources.gold", 100}};
};

TEST(Books, BalanceThroughCopiesAndRestarts) {
  Bookkeeper keeper;
  for (int32_t step = 0; step < engine::RunLength(2000, 100'000); step++) {
    keeper.Step();
    ASSERT_TRUE(keeper.Balances()) << "step " << step;
  }
}

TEST(Books, AreUntouchedByBrokenInventoryItems) {
  EconomyClient client;
  auto* box = client.profile->lootBoxes->GetItem<DataLootBoxUniversal>("lootboxes.1");
  box->TestReward(2);
  const auto everything = [&] {
    // The shared definition of the box is part of the snapshot, so a value written there instead
    // of into the profile shows as well.
    return client.profile->GetJSON() + JsonHelper::ToJSON(box->Reference()->Serialize());
  };
  const std::string before = everything();
  for (const char* key : {"RemainingUses", "completePrice", "unlockTime", "speedUpMax", "speedUpPercent",
                          "speedUpMin", "scores", "inventoryData", "other"}) {
    for (const char* value : {"null", "-3", "1e300", "\"NaN\"", "\"three\"", "true", "[1]", "{}"}) {
      const std::string item = std::string("{\"") + key + "\": " + value + "}";
      box->Set(InventoryParams(item));
      client.Gold()->Set(InventoryParams(item));
      ASSERT_EQ(everything(), before) << item;
    }
  }
}

TEST(EconomyContent, IsCheckedForItsTraps) {
  engine::TemporaryFolder folder;
  folder.Write("SystemInstantiator/ReferencesContainer.json", R"({"EconomyContainer": {
    "rewards": {"items": [
      {"id": "rewards.gold", "resource": ["Resources", "resources.gold"]},
      {"id": "rewards.snake", "resource": ["Rewards", "rewards.snake"]}]},
    "lootBoxes": {"items": [
      {"id": "lootboxes.1", "priceTime": {"requirementTime": {"timeResource": "resources.time"}}, "showOnReward": true},
      {"id": "lootboxes.2", "priceTime": {"requirementTime": {"timeResource": "resources.time"}}}]},
    "tests": {"items": [{"id": "tests.none"}]},
    "permanentBonuses": {"items": [{"id": "permanentBonuses.late", "grades": {"items": [{"level": 1}]}}]}}})");
  const std::vector<std::string> faults = engine::ContentChecker::CheckOverlay(folder.Path(), "content");
  // Contains allows further faults in the list; these six have to be among them.
  for (const char* fault :
       {"in resources.gold needs a category", "in a circle: rewards.snake", "showOnReward needs",
        "lootboxes.2 needs a time-stamp resource", "needs a variant", "has level 0"})
    EXPECT_THAT(faults, testing::Contains(testing::HasSubstr(fault)));
}

}  // namespace

}  // namespace Morvik
