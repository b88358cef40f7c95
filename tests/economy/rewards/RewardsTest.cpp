/*
 * Builds rewards in code or looks them up by id, pays them to the client's profile or to a small
 * idle player, and compares the balances. Chances, amounts and weighted picks come from a scripted
 * random source, so each draw has a known result. Results that are listed but not paid are turned
 * into short texts by Grants(), which keeps the two stages of a reward apart: working out what it
 * gives, and giving it.
 */
#include "data/statistics/Stats.h"
#include "economy/rewards/IBoardSlots.h"
#include "economy/rewards/ReferenceRewardBoard.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "economy/rewards/ReferenceRewardWeight.h"
#include "economy/timers/DataTimeWarp.h"
#include "engine/objects/Text.h"
#include "tests/economy/EconomyClient.h"

namespace Morvik {

namespace {

// Hands out a bare pointer that keeps nothing alive; a list or a Ref has to hold the reward if it
// is to outlast the client's next frame.
template <class Reward = ReferenceRewardUniversal>
Reward* SoftReward(double amount) {
  return New<Reward>(ReferenceType::Resources, "resources.soft", amount);
}

ReferenceRewardRandom* SoftRow(float probability, double least, double most) {
  // The fixed amount stays 0 because a random row draws its amount between least and most.
  auto* row = SoftReward<ReferenceRewardRandom>(0);
  std::tie(row->probability, row->minAmount, row->maxAmount) = std::tuple(probability, least, most);
  return row;
}

// Gives texts such as "5 resources.soft", in the order of the rewards. Every entry must be set,
// since each is read without a check.
std::vector<std::string> Grants(const std::vector<Ref<IPrice>>& rewards) {
  std::vector<std::string> texts;
  for (IPrice* reward : rewards)
    texts.push_back(engine::ToText(reward->Amount()) + " " + reward->ResourceId());
  return texts;
}

// The player of an idle game, who earns 2 a second on his board.
class IdlePlayer : public DataCollection, public virtual IPayer, public virtual IBoardSlots {
 public:
  int64_t slots = 0;
  int64_t spawns = 0;

  Morvik::ReferenceType ReferenceType() override { return ReferenceType::Slots; }
  // The time warp test multiplies this rate by the seconds it sells.
  double EarningPerSecond() override { return 2; }
  void IncrementSlots(int64_t delta) override { slots += delta; }
  void IncrementSpawns(int64_t delta) override { spawns += delta; }
  int64_t GetDependence(Morvik::ReferenceType, const std::string&) override { return 0; }
  // Answers for the slots itself and passes the other types to the client's profile. So a price or
  // reward in resources that this player pays or receives shows up in client.Resource().
  DataCollection* DoGetDatas(Morvik::ReferenceType type) override {
    return type == ReferenceType::Slots ? this : BehaviourBase::Profile()->DoGetDatas(type);
  }
};

TEST(Rewards, AddMultiplyAndFollowOtherRewards) {
  EconomyClient client;
  DataResource* soft = client.Resource("resources.soft");
  // 320 from here and 30 from the authored present make 350, which the multiplication by 2 turns
  // into 700.
  EXPECT_TRUE(SoftReward<ReferenceRewardResource>(320)->Pay(client.profile, {}, 1));
  ExtensionsBase::GetRef<ReferencePrice>(ReferenceType::Rewards, "rewards.present")
      ->Pay(client.profile, {}, 1);
  EXPECT_EQ(soft->Value(), 350);
  auto* doubling = SoftReward(2);
  doubling->rewardType = RRUType::Multiplication;
  doubling->Pay(client.profile, {}, 1);
  EXPECT_EQ(soft->Value(), 700);

  // Each of the three payments below names something that does not exist. They log these errors
  // and still return true, so the return value does not tell that anything was granted.
  ExpectedError record("Resource Resources:resources.mist is null!!!"),
      collection("Resource Units:units.1 is null!!!"),
      resource("Data Resources is NULL: Resources=>resources.mist");
  EXPECT_TRUE(New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.mist", 1)
                  ->Pay(client.profile, {}, 1));
  EXPECT_TRUE(New<ReferenceRewardUniversal>(ReferenceType::Units, "units.1", 1)->Pay(client.profile, {}, 1));
  EXPECT_TRUE(New<ReferenceRewardResource>(ReferenceType::Resources, "resources.mist", 1)
                  ->Pay(client.profile, {}, 1));
}

TEST(Rewards, AResultGrantsNothingUntilItIsPaid) {
  EconomyClient client;
  auto* card = New<ReferenceRewardUniversal>(ReferenceType::Cards, "cards.lucky", 1);
  // The card is resolved into what it contains, while the balance stays at 0.
  EXPECT_THAT(Grants(card->RewardResult(client.profile, {}, 1)),
              ElementsAre("5 resources.soft", "1 resources.hard"));
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 0);

  auto* gold = New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.gold", 0.5);
  gold->round = 1;
  gold->category = "present";
  // Empties the recorder, so that the event below can only come from paying the result. The
  // category set on the reward has to reach that event through the result.
  client.analytics->Take();
  gold->RewardResult(client.profile, {}, 1).at(0)->Pay(client.profile, {}, 1);
  EXPECT_EQ(client.Gold()->Value(), 100.5);
  EXPECT_THAT(client.analytics->Take(), ElementsAre(testing::StartsWith("soft_currency category=present")));
}

TEST(Rewards, ARandomOneDrawsItsChanceAndItsAmountEachTime) {
  EconomyClient client;
  ReferenceRewardRandom* row = SoftRow(0.5f, 1, 3);
  row->count = 3;
  // Three rounds use five draws, as a miss draws no amount. 0.25 is below 0.5 and hits, and 0.75
  // gives 1 + 0.75 * 2 = 2.5, granted as 2. 0.5 is not below 0.5 and misses. 0.125 hits, and the
  // last 0.125 gives 1.25, granted as 1.
  client.random.Script({0.25, 0.75, 0.5, 0.125, 0.125});
  EXPECT_THAT(Grants(row->RewardResult(client.profile, {}, 1)),
              ElementsAre("2 resources.soft", "1 resources.soft"));
  EXPECT_EQ(row->GetAmountString(client.profile), "1-3");
  EXPECT_EQ(SoftRow(1, 5, 5)->GetAmountString(client.profile), "5");

  auto* list = New<ReferenceRewardsUniversal>();
  // The middle row has no chance to succeed. The list stops there and reports false: the 1 before
  // it remains paid and the 100 after it is never reached.
  list->SetList({SoftReward(1), SoftRow(0, 10, 10), SoftReward(100)});
  EXPECT_FALSE(list->Pay(client.profile));
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 1);
}

TEST(Rewards, TablesAndWheelsPickByWeight) {
  EconomyClient client;
  auto* table = New<ReferenceRewardsRandom>();
  auto* wheel = New<ReferenceRewardsWeight>();
  // Makes the table read the probabilities of its rows as weights. While it has no rows, it
  // answers with -1 and an empty list, and the wheel with null.
  table->weight = true;
  EXPECT_EQ(table->PaySimple(client.profile), -1);
  EXPECT_THAT(table->Pay(client.profile), IsEmpty());
  EXPECT_FALSE(wheel->GetOne());

  // A negative weight counts as nothing, like the 0 in the wheel. Both therefore share out a total
  // of 1 + 3 = 4.
  table->SetList({SoftRow(1, 1, 1), SoftRow(-40, 2, 2), SoftRow(3, 3, 3)});
  for (int64_t weight : {1, 0, 3}) {
    wheel->items.push_back(SoftReward<ReferenceRewardWeight>(1));
    wheel->items.back()->weight = weight;
  }
  // Draws from 0 up to and including 1 fall to the first item, those above 1 to the third. 4.0,
  // the very end of the range, must still find an item.
  for (const auto& [draw, picked] : {std::pair{0.0, 0}, {1.0, 0}, {1.25, 2}, {4.0, 2}}) {
    // One draw is for the table and one for the wheel.
    client.random.Script({draw, draw});
    EXPECT_EQ(table->PaySimple(client.profile), picked) << draw;
    EXPECT_EQ(wheel->GetOne(), wheel->items[picked].Get()) << draw;
  }
  client.random.Script({2});
  EXPECT_THAT(Grants(table->Pay(client.profile)), ElementsAre("3 resources.soft"));
}

TEST(Rewards, TheStatsOfAMatchGiveTheAmount) {
  EconomyClient client;
  auto* authored = SoftReward<ReferenceRewardStats>(0);
  authored->id = "rewards.match";
  // Every hit adds 10, and a win raises the sum by half: Anna gets 4 * 10 * (1 + 1 * 0.5) = 60,
  // and Ben, who has no win, gets 40.
  authored->additiveParameters = {{"stats.hits", 10}};
  authored->AddMultiplyParameter({"stats.win", 0.5});
  // GetReward() looks the reward up by its id, so it has to be among the authored ones first.
  ExtensionsBase::GetRefs<ReferenceRewardsUniversal>(ReferenceType::Rewards)->items.push_back(authored);
  auto* stats = engine::SceneObject::Create("Stats")->Add<Stats>();
  stats->SetStat("Anna", "stats.hits", 4);
  stats->SetStat("Ben", "stats.hits", 4);
  stats->SetStat("Anna", "stats.win", 1);

  ReferenceGetter match{ReferenceType::Rewards, "rewards.match"};
  EXPECT_THAT(Grants({stats->GetReward("Anna", &match), stats->GetReward("Ben", &match)}),
              ElementsAre("60 resources.soft", "40 resources.soft"));
  EXPECT_THAT(Grants(stats->GetStats("Anna")),
              ElementsAre("4 resources.experience", "1 resources.experience"));
  // A player without any stats gets no reward at all, rather than one of 0.
  EXPECT_FALSE(stats->GetReward("Carl", ReferenceType::Rewards, "rewards.match"));

  auto* earned = As<ReferenceRewardStats>(stats->GetReward("Anna", ReferenceType::Rewards, "rewards.match"));
  // The earned reward has its amount worked out already and no longer needs the stats. A payment
  // that failed adds nothing; the successful one with a factor of 2 adds 60 * 2 = 120, through a
  // clone as well.
  stats->ClearStats();
  earned->OnPayComplete(client.profile, false, 3);
  earned->Clone()->OnPayComplete(client.profile, true, 2);
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 120);

  ExpectedError error("Stats is null!!!");
  // The authored reward, unlike the earned one, has to ask the stats for its amount, and these are
  // gone.
  EXPECT_EQ(authored->GetAmount(client.profile, 1), 0);
}

TEST(Rewards, APlaceFindsItsRange) {
  EconomyClient client;
  auto* places = New<ReferenceRewardsPlace>();
  // A last place of 0 means that the range is the first place alone. The amount equals the first
  // place and so tells which range was found: 10 gives 4, as both ends belong to a range.
  for (const auto& [first, last] : {std::pair{1, 0}, {2, 3}, {4, 10}}) {
    places->items.push_back(SoftReward<ReferenceRewardPlace>(first));
    std::tie(places->items.back()->place, places->items.back()->maxPlace) = std::pair(first, last);
  }
  for (const auto& [place, amount] : {std::pair{1, 1}, {2, 2}, {3, 2}, {10, 4}})
    EXPECT_EQ(places->GetByPlace(place)->amount, amount) << place;
  EXPECT_FALSE(places->GetByPlace(11));
}

TEST(Rewards, EnlargeTheBoardAndTakeThatBack) {
  EconomyClient client;
  IdlePlayer player;
  auto* slot = New<ReferenceRewardSlot>(ReferenceType::Slots, "", 3);
  auto* spawn = New<ReferenceRewardSpawn>(ReferenceType::Slots, "", 2);
  slot->Pay(&player, {}, 1);
  spawn->Pay(&player, {}, 1);
  // Must pass without effect, as the counts on the next line are the player's own.
  spawn->Pay(client.profile, {}, 1);  // who has no board
  EXPECT_EQ(std::pair(player.slots, player.spawns), std::pair(3l, 2l));
  ExpectedError error(" Return!");
  slot->Return(&player);
  spawn->Return(&player);
  EXPECT_EQ(std::pair(player.slots, player.spawns), std::pair(0l, 0l));
  // Both end up in the same resource although their own id is empty; spawns are told apart by the
  // minus sign.
  EXPECT_THAT(Grants({slot->ToUniversal(), spawn->ToUniversal()}),
              ElementsAre("3 slots.usual", "-2 slots.usual"));
}

TEST(Rewards, ATimeWarpSellsHoursOfEarnings) {
  EconomyClient client;
  IdlePlayer player;
  auto* reference = New<ReferenceTimeWarp>();
  reference->id = "timeWarps.short";
  reference->price = New<ReferencePriceResource>(ReferenceType::Resources, "resources.hard", 5);
  // The amount stays 0 because this reward takes it from the earnings of the one who is paid.
  reference->reward = SoftReward<ReferenceRewardEarning>(0);
  auto* warp = Data::Fresh<DataTimeWarp>(reference);
  int32_t changes = 0;
  warp->OnChangedItem.Add(reference, [&] { changes++; });

  // Enough for one purchase at 5 but not for two: 4 are left, and the second attempt must change
  // nothing, neither the balances nor the count of changes.
  client.Resource("resources.hard")->Set(9);
  EXPECT_TRUE(warp->Buy(&player));
  ExpectedError error("Can't buy 'timeWarps.short'");
  EXPECT_FALSE(warp->Buy(&player));
  // 2 a second for 14400 seconds, which is four hours.
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 2 * 14400);
  EXPECT_EQ(client.Resource("resources.hard")->Value(), 4);
  // The number of purchases survives being written and read back.
  EXPECT_EQ(New<DataTimeWarp>(warp->Serialize())->Count(), 1);
  EXPECT_EQ(changes, 1);
}

TEST(Rewards, RaiseAPermanentBonusAsBuyingDoes) {
  EconomyClient client;
  auto* bonus = client.profile->permanentBonuses->GetItem<DataPermanentBonus>("permanentBonuses.discount");
  client.Resource("resources.soft")->Set(100);
  // The first grade costs 10.
  EXPECT_TRUE(bonus->Buy(client.profile));
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 90);
  // 1.9 raises the bonus by one grade, not two: the purchase and the two payments of this reward
  // end at key 3.
  auto* reward =
      New<ReferenceRewardUniversal>(ReferenceType::PermatentBonuses, "permanentBonuses.discount", 1.9);
  reward->round = 1;
  reward->Pay(client.profile, {}, 1);
  EXPECT_EQ(bonus->GetBonus(SettingName::Discount), 0.25f);
  EXPECT_FALSE(bonus->Buy(client.profile)) << "there is no further grade";

  // Unlike Buy(), a payment does not stop at the last grade. The bonus then points at a grade that
  // does not exist, which logs the error and counts as 0.
  reward->Pay(client.profile, {}, 1);
  ExpectedError error("Try to get empty Grade with key 3 from ReferenceBonusGrade permanentBonuses.discount");
  EXPECT_EQ(bonus->GetBonus(SettingName::Discount), 0);
}

}  // namespace

}  // namespace Morvik
