/*
 * Plays daily rewards, reward messages and a pickup through a client built for each test, and
 * reads the outcome from the profile, the recorded server calls and the text on screen. Where a
 * reward must outlive a session, successive clients share one temporary folder, so the later one
 * starts from what the earlier one left.
 */
#include "economy/rewards/claims/RewardTrigger.h"
#include "tests/economy/EconomyClient.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"

namespace Morvik {

namespace {

TEST(RewardChain, CyclesOrRunsOut) {
  EconomyClient client;
  auto* chain = client.profile->rewardsCounter->GetItem<DataRewardCounter>("rewardsCounter.daily");
  EXPECT_EQ(chain->Get()->Id(), "day1");
  EXPECT_EQ(client.Long("longs.daily")->Value(), 1);
  EXPECT_EQ(chain->GetAmount(client.profile), 20);
  // Get() returns the reward at the counter and moves the counter on: at 6 it gives day7, and with
  // autoCycle the counter comes back to 0.
  chain->SetCounter(6);
  EXPECT_EQ(chain->Get()->Id(), "day7");
  EXPECT_EQ(chain->Counter(), 0);

  chain->Reference()->autoCycle = false;
  // The same Get() without autoCycle steps from 6 to 7, past the last reward. From there, as from
  // -1, nothing is found, the amount is 0 and the counter stays put until Reset().
  chain->SetCounter(6);
  chain->Get();
  EXPECT_EQ(chain->Counter(), 7);
  for (int32_t outside : {7, -1}) {
    chain->SetCounter(outside);
    EXPECT_FALSE(chain->Get());
    EXPECT_EQ(chain->GetAmount(client.profile), 0);
    EXPECT_EQ(chain->Counter(), outside);
  }
  chain->Reset(client.profile);
  EXPECT_EQ(chain->Counter(), 0);
}

TEST(RewardMessage, WaitsWhileTheBackendHasItAndIsClaimedThere) {
  engine::TemporaryFolder saved;
  {
    EconomyClient client({.dataFolder = saved.Path()});
    auto* present = client.profile->rewardMessages->GetItem<DataRewardMessage>("rewardMessages.release");
    // Only uses that remain make the message ungot; a missing count reads like 0. The open case
    // comes last, so that Pay() below has something to claim.
    for (const auto& [item, got] :
         {std::pair{R"({"RemainingUses": 0})", true}, {"{}", true}, {R"({"RemainingUses": 1})", false}}) {
      present->Set(InventoryParams(item));
      EXPECT_EQ(present->Got(), got) << item;
    }
    // Drops the calls recorded so far, which leaves just the one that Pay() makes.
    client.server->Take();
    present->SetShowed(true);
    EXPECT_TRUE(present->Pay(client.profile, {}));
    EXPECT_THAT(client.server->Take(), ElementsAre("OpenContainer rewardMessages.release"));
  }
  // The first client has ended with its block. Its successor finds the claim and the 25 paid, but
  // not the showed mark.
  EconomyClient client({.dataFolder = saved.Path()});
  auto* present = client.profile->rewardMessages->GetItem<DataRewardMessage>("rewardMessages.release");
  EXPECT_TRUE(present->Got());
  EXPECT_FALSE(present->Showed());
  EXPECT_EQ(client.Resource("resources.hard")->Value(), 25);
}

TEST(RewardTrigger, IsTakenOnceAndOnlyByWhoHasTheTag) {
  EconomyClient client;
  auto* coin = client.Make(R"({"SphereCollider": {"trigger": true},
    "RewardTrigger": {"reward": {"resource": ["Resources", "resources.soft"], "amount": 50}}})");
  // The opening brace is left out so that a tag can be put before the rest. Two colliders under
  // one body can both touch the coin, yet 50 must be paid, not 100.
  const std::string twoLimbs =
      R"("Body": {}, "children": {"Limb": [{"SphereCollider": {}}, {"BoxCollider": {}}]}})";
  auto* stranger = client.Make("{" + twoLimbs);
  client.Run(0.1);
  EXPECT_TRUE(coin->IsActive());
  // The untagged body has to go first, or it would still lie on the coin when the player arrives.
  engine::Scenes::Destroy(stranger);
  client.Make(R"({"tag": "Player", )" + twoLimbs);
  client.Run(0.1);
  EXPECT_FALSE(coin->IsActive());
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 50);
}

TEST(CoinScene, TheBallEarnsFiftyGoldAtEachStart) {
  engine::TemporaryFolder saved;
  // The second pass begins with the 50 that the first one saved.
  for (const auto& [before, after] : {std::pair{"0", "50"}, {"50", "100"}}) {
    TestClient client({.scene = "Coin", .dataFolder = saved.Path()});
    MessageRecorder messages(StaticType::UI);
    client.Run(0.8);
    EXPECT_EQ(client.driver.Text("Gold/Amount"), before);
    client.Picture("coin-before");
    RunUntil(
        client, "the bonus is bought", [&] { return messages.Count(Message::RandomBonusBought); }, 6);
    client.Run(0.2);
    client.Picture("coin-taken");
    EXPECT_EQ(messages.Last(Message::RandomBonusBought).Get<double>(), 50);
    EXPECT_EQ(client.driver.Text("Gold/Amount"), after);
  }
}

}  // namespace

}  // namespace Morvik
