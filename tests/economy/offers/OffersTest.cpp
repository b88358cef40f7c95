/*
 * Tests the offers a player can take: an action paid with an advert or a resource, the draw of an
 * A/B test, and a shop item on its way from locked to selected. Actions and A/B tests run on an
 * EconomyClient and are checked by resources, events and server calls. The shop tests use a small
 * profile of their own that holds credits. State that must outlast an object or a start is read
 * again through a second object or a second client on the same folder.
 */
#include <filesystem>

#include "data/profile/IProfile.h"
#include "economy/offers/ReferenceAction.h"
#include "economy/offers/ShopEntity.h"
#include "tests/economy/EconomyClient.h"

namespace Morvik {

namespace {

TEST(Action, GrantsAndCoolsDownAfterAWatchedAdvertOnly) {
  EconomyClient client;
  auto* gift = client.profile->actions->GetItem<DataAction>("actions.gift");
  DataResource* soft = client.Resource("resources.soft");
  std::vector<double> softAtFinal;
  gift->OnFinal.Add(client.profile, [&](DataAction*) { softAtFinal.push_back(soft->Value()); });
  client.server->Take();

  // The advert is broken off first and watched second. The action is still ready after the first
  // try, so its long cooldown starts only with success. The wait of 16 seconds lets the shorter
  // pause between advert requests pass.
  for (bool watched : {false, true}) {
    client.Wait(16);
    EXPECT_TRUE(gift->HasWarning(client.profile));
    EXPECT_TRUE(gift->Buy(client.profile));
    client.ads->Finish(watched);
  }
  // One entry means one final event, and its value shows that the reward was already paid when the
  // event came.
  EXPECT_THAT(softAtFinal, ElementsAre(750));
  EXPECT_EQ(client.Resource("resources.ads")->Value(), 1);
  EXPECT_THAT(client.server->Take(), ElementsAre("UseAction ItemId=actions.gift"));
  // The cooldown still holds at exactly 3600 seconds and ends one second later.
  client.Wait(3600);
  EXPECT_FALSE(gift->HasWarning(client.profile));
  client.Wait(1);
  EXPECT_TRUE(gift->HasWarning(client.profile));
}

TEST(Action, ForAResourceKeepsPriceAndRewardInItsStoredForm) {
  EconomyClient client;
  auto* original = New<ReferenceAction>();
  original->SetPrice(New<ReferencePriceResource>(ReferenceType::Resources, "resources.hard", 2));
  original->SetReward(New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.soft", 300));
  original->reward->icon = "UI/Icons/Bag";
  // The action is built from the stored form, so price, reward and icon must all have passed
  // through it. It has no requirement, which is logged but does not prevent the purchase.
  auto* exchange = Data::Fresh<DataAction>(New<ReferenceAction>(original->Serialize()));
  EXPECT_EQ(exchange->Reference()->reward->icon, "UI/Icons/Bag");

  // Enough for one purchase at 2, not for a second: with 1 left it is refused and the reward stays
  // at 300.
  client.Resource("resources.hard")->Set(3);
  ExpectedError error("REQUIREMENT IS NULL!");
  EXPECT_TRUE(exchange->Buy(client.profile));
  EXPECT_FALSE(exchange->Buy(client.profile));
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 300);
}

// Takes all events and keeps those of the tests, so the others are gone from the recorder too.
std::vector<std::string> TestEvents(EconomyClient& client) {
  std::vector<std::string> events = client.analytics->Take();
  std::erase_if(events, [](const std::string& event) { return !event.starts_with("ab_test"); });
  return events;
}

// The first start draws a variant and reports it. The second reads it from the folder, applies it
// again and reports nothing.
TEST(ABTest, IsDrawnAtTheVeryFirstStart) {
  engine::TemporaryFolder saved;
  for (bool isFirst : {true, false}) {
    EconomyClient client({.dataFolder = saved.Path()});
    auto* test = client.profile->tests->GetItem<DataABTest>("tests.variant");
    const int64_t drawn = test->Item();
    EXPECT_TRUE(test->Applied());
    // Asks for the other variant by its index: a drawn 1 asks for index 1, which is variant 2, and
    // a drawn 2 for index 0. A variant already applied must not change any more.
    test->Set({drawn == 1 ? 1 : 0});
    EXPECT_EQ(client.Long("longs.variant")->Value(), 10 * drawn);
    EXPECT_EQ(TestEvents(client), isFirst
                                      ? std::vector{"ab_test id=tests.variant value=" + std::to_string(drawn)}
                                      : std::vector<std::string>());

    // Fixes the next random number to find the border between the variants: 100.5 still falls to
    // the first and 101 to the second.
    for (const auto& [draw, variant] : {std::pair{0.0, 1}, {100.5, 1}, {101.0, 2}, {200.0, 2}}) {
      client.random.Script({draw});
      EXPECT_EQ(test->Reference()->Pick()->id, variant) << draw;
    }
  }
}

// Plays a player who has started the game before but has no stored draw. Nothing is drawn then;
// the value waits until a setting arrives.
TEST(ABTest, ThatComesLaterWaitsForTheRemoteSettings) {
  engine::TemporaryFolder saved;
  { EconomyClient earlier({.dataFolder = saved.Path()}); }
  // Removing reports false for a file that does not exist, so this also makes sure that the
  // earlier client wrote each of them.
  for (const char* file : {"/player/tests.json", "/player/longs.json", "/player/saves.journal"})
    ASSERT_TRUE(std::filesystem::remove(saved.Path() + file));
  EconomyClient client({.dataFolder = saved.Path()});
  auto* test = client.profile->tests->GetItem<DataABTest>("tests.variant");
  // The indices -1 and 2 lie outside the two variants and are ignored. Index 1 applies variant 2
  // with the value 20, and the later index 0 comes too late to change it.
  for (const auto& [index, value] : {std::pair{-1, 0}, {2, 0}, {1, 20}, {0, 20}}) {
    test->Set({index});
    EXPECT_EQ(client.Long("longs.variant")->Value(), value) << index;
    EXPECT_EQ(test->Applied(), value != 0) << index;
  }
  EXPECT_THAT(TestEvents(client), IsEmpty());
}

// A profile in which only the credits work; the other answers are fixed ones, such as -1 for an
// empty slot. The tests set and read the credits directly, to see what the shop item took or gave.
class CreditsProfile : public StaticBehaviour, public virtual IProfile {
 public:
  int32_t credits = 0;

  // The type is qualified because the method bears the same name and would hide it inside the
  // class.
  Morvik::StaticType StaticType() override { return StaticType::Profile; }
  int32_t Credits() override { return credits; }
  void SetCredits(int32_t value) override { credits = value; }
  void AddExpa(int32_t) override {}
  int32_t Slots() override { return 0; }
  int32_t GetWeaponIdInSlot(WeaponSlot) override { return -1; }
  int32_t GetItemIdInSlot(CustomizeType) override { return -1; }
  void SetItemIdToSlot(CustomizeType, int32_t) override {}
  bool ItemUsed(int32_t) override { return false; }
};

class ShopEntityTest : public testing::Test {
 protected:
  // Each call stands for the same item after another start.
  static ShopEntity* Rifle(Cost* cost) {
    auto* rifle = New<ShopEntity>();
    rifle->id = 7;
    rifle->itemShopType = ItemShopType::ItemPrimary;
    rifle->cost = cost;
    return rifle;
  }

  TestClient client;
  CreditsProfile* wallet = engine::SceneObject::Create("Wallet")->Add<CreditsProfile>();
};

TEST_F(ShopEntityTest, GoesFromLockedToSelectedAndBack) {
  ShopEntity* rifle = Rifle(New<Cost>(120));
  // Each row gives the credits before the operation, then the state and the credits after it. A
  // refused operation leaves both alone: buying while locked, selecting before buying, or paying
  // 120 with 100. A sale returns 96, which is 80 percent of 120, and a second one returns nothing.
  const struct {
    void (ShopEntity::*operation)();
    int32_t credits;
    ItemShopState state;
    int32_t creditsLeft;
  } steps[] = {{&ShopEntity::Buy, 150, ItemShopState::Locked, 150},
               {&ShopEntity::Unlock, 150, ItemShopState::Priced, 150},
               {&ShopEntity::Select, 150, ItemShopState::Priced, 150},
               {&ShopEntity::Buy, 100, ItemShopState::Priced, 100},
               {&ShopEntity::Buy, 150, ItemShopState::Available, 30},
               {&ShopEntity::Select, 0, ItemShopState::Selected, 0},
               {&ShopEntity::SetEntityStatus, 0, ItemShopState::Selected, 0},
               {&ShopEntity::Deselect, 0, ItemShopState::Available, 0},
               {&ShopEntity::Sell, 0, ItemShopState::Priced, 96},
               {&ShopEntity::Sell, 0, ItemShopState::Priced, 0}};
  for (const auto& step : steps) {
    // Adds the index of the row to a failure message, as the rows have no names.
    SCOPED_TRACE(&step - steps);
    wallet->credits = step.credits;
    (rifle->*step.operation)();
    EXPECT_EQ(rifle->State(), step.state);
    EXPECT_EQ(wallet->credits, step.creditsLeft);
    // A new object with the same id must show the same state, so the state is kept outside the
    // object and can be read without a cost.
    EXPECT_EQ(Rifle(nullptr)->State(), step.state);
  }
}

TEST_F(ShopEntityTest, WithoutACostInCreditsIsFree) {
  // A cost in another currency counts as no credits, so the purchase succeeds with an empty wallet
  // and leaves it at 0.
  ShopEntity* rifle = Rifle(New<Cost>(ValutaName::Gold, 9));
  rifle->Unlock();
  rifle->Buy();
  EXPECT_EQ(rifle->State(), ItemShopState::Available);
  EXPECT_EQ(wallet->credits, 0);
}

TEST_F(ShopEntityTest, IsNewWhenTheRankHasReachedItSinceTheLastLook) {
  ShopEntity* rifle = Rifle(New<Cost>(7));
  // Level 5 is above the player's rank and keeps the item locked. Lowering it to 0 has the same
  // effect as a rank that rises far enough.
  rifle->level = 5;
  rifle->SetEntityStatus();
  EXPECT_EQ(rifle->State(), ItemShopState::Locked);
  rifle->level = 0;
  rifle->SetEntityStatus();
  EXPECT_EQ(rifle->State(), ItemShopState::Priced);
  EXPECT_TRUE(rifle->IsNew());

  // The look of the first object is remembered for the item, so it is no longer new to the next
  // one.
  ShopEntity* again = Rifle(New<Cost>(7));
  again->SetEntityStatus();
  EXPECT_FALSE(again->IsNew());
}

}  // namespace

}  // namespace Morvik
