/*
 * Tests loot boxes from the grant of a box through its timed unlocking to its opening, along with
 * the prize strip and a roulette with free spins. The tests drive an EconomyClient, move its clock
 * with Wait, and compare the stock of locked and unlocked boxes with the texts that the analytics
 * and server recorders took down. Take empties a recorder, so each expected list covers what
 * happened since the previous Take. The strip tests share a fixture that edits the reward rows of
 * the box itself, and they ask for a strip before they buy, because Buy answers with a place in
 * it.
 */
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "economy/boxes/DataLootBox.h"
#include "tests/economy/EconomyClient.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

// Empties both recorders before it returns the box, so that later expectations see new entries
// alone. Some tests call it again for this effect and ignore the result.
DataLootBoxUniversal* BoxOf(EconomyClient& client) {
  client.analytics->Take();
  client.server->Take();
  return client.profile->lootBoxes->GetItem<DataLootBoxUniversal>("lootboxes.1");
}

// Locked and unlocked.
std::pair<double, double> Stock(DataLootBoxUniversal* box) { return {box->Amount(), box->Opened()}; }
using Boxes = std::pair<double, double>;

// Follows one run to its end. After the speed-up 3600 seconds are left, and the waits below add up
// to 2400, then 3600, then 3601 seconds.
TEST(TimedRun, IsSpedUpOnceByAShareOrTheMinimum) {
  EconomyClient client;
  DataLootBoxUniversal* box = BoxOf(client);
  ReferencePriceTime* timer = box->Reference()->priceTime;
  box->Reward(nullptr, client.profile, 1);
  box->TryStartAction(client.profile);
  EXPECT_TRUE(box->SpeedUp());
  EXPECT_FALSE(box->SpeedUp());
  EXPECT_EQ(timer->Left(), 3600);
  EXPECT_THAT(client.server->Take(),
              ElementsAre("StartUnlock ItemId=lootboxes.1", "SpeedUpUnlock ItemId=lootboxes.1"));
  EXPECT_THAT(client.analytics->Take(), ElementsAre("lootbox_action id=lootboxes.1 action=got amount=1",
                                                    "lootbox_action id=lootboxes.1 action=start_unlock",
                                                    "lootbox_action id=lootboxes.1 action=speed_up"));

  // CompleteByAds refuses with 1201 seconds left and agrees with 1200. Its agreement does not end
  // the run here, since the box still has to wait out its time.
  client.Wait(2399);
  EXPECT_FALSE(box->CompleteByAds());
  client.Wait(1);
  EXPECT_TRUE(box->CompleteByAds());
  client.Wait(1200);
  // With exactly nothing left the run is not over; it takes one second more. The check that finds
  // the end answers true once, moves the box to the unlocked ones, and is false afterwards.
  EXPECT_FALSE(box->TimeOutCheck());
  client.Wait(1);
  EXPECT_TRUE(box->TimeOutCheck());
  EXPECT_FALSE(box->TimeOutCheck());
  EXPECT_EQ(Stock(box), Boxes(0, 1));

  // For a long timer the share exceeds the minimum. A tenth in single precision is about
  // 0.10000000149, which makes 8640.000129 of 86400 seconds, hence the tolerance.
  timer->SetSeconds(86400);
  EXPECT_NEAR(box->SpeedUpTime(), 8640.000129, 1e-6);
}

// Three clients use one folder in turn, each starting later on the clock. The blocks end one
// client before the next reads what it stored.
TEST(TimedRun, GoesOnWhileTheGameIsClosed) {
  engine::TemporaryFolder saved;
  const auto startAfter = [&](double seconds) {
    return std::make_unique<EconomyClient>(TestSetup{.dataFolder = saved.Path()},
                                           EconomyClient::firstStart + seconds);
  };
  {
    auto client = startAfter(0);
    BoxOf(*client)->TestReward(2);
    BoxOf(*client)->TryStartAction(client->profile);
    client->profile->SaveImmediate();
    // The speed-up comes after the explicit save, and the next client still refuses another one,
    // so it has to survive the end of the client as well.
    BoxOf(*client)->SpeedUp();
  }
  {
    auto client = startAfter(3000);
    EXPECT_TRUE(BoxOf(*client)->InProcess());
    EXPECT_FALSE(BoxOf(*client)->SpeedUp()) << "a restart brings no new speed-up";
  }
  auto client = startAfter(3601);
  EXPECT_TRUE(BoxOf(*client)->IsTimeOut());
  // Merging must neither lose the finished run nor count it twice: of the two boxes one is still
  // locked and one is unlocked.
  client->MergeServerCopy();
  EXPECT_EQ(Stock(BoxOf(*client)), Boxes(1, 1));
}

// Runs the timer apart from the box, with only its terms taken from there. A refused payment must
// leave the state as it was: without 40 soft nothing starts, and with 7 hard instead of 8 the run
// goes on.
TEST(TimedRun, IsStartedAndFinishedForItsPrices) {
  EconomyClient client;
  auto* run = Data::Fresh<DataTimeComplete>(BoxOf(client)->Reference());
  // Keeps the object alive while the test goes on using the raw pointer.
  Ref<DataTimeComplete> kept = run;
  EXPECT_FALSE(run->TryStartAction(client.profile));
  client.Resource("resources.soft")->Set(40);
  EXPECT_TRUE(run->TryStartAction(client.profile));
  client.Wait(1200);
  client.Resource("resources.hard")->Set(7);
  EXPECT_FALSE(run->TimeOutAtOnce(client.profile));
  EXPECT_TRUE(run->InProcess());
  client.Resource("resources.hard")->Set(8);
  EXPECT_TRUE(run->TimeOutAtOnce(client.profile));
  EXPECT_TRUE(run->IsTimeOut());
  EXPECT_EQ(run->Reference()->priceTime->Left(), 0);
  EXPECT_EQ(client.Resource("resources.hard")->Value(), 0);
  EXPECT_THAT(client.server->Take(),
              ElementsAre("SpeedUpUnlock ItemId=lootboxes.1", "CompleteUnlock ItemId=lootboxes.1 Price=8"));
  // The middle of the first event is left open; only its beginning and the box name are compared.
  EXPECT_THAT(
      client.analytics->Take(),
      ElementsAre(testing::AllOf(testing::StartsWith("soft_currency category=start_lootbox_open value=40 "),
                                 testing::HasSubstr(" lootbox_name=lootboxes.1")),
                  "lootbox_action id=lootboxes.1 action=complete_unlock"));
}

// Storing cuts the timer down to full minutes, so 90 seconds come back as 60 and not as 120. The
// resource of the timer's price does not survive either: gems are read back as hard.
TEST(TimedRun, IsStoredInWholeMinutes) {
  EconomyClient client;
  auto* original = New<ReferenceTimeComplete>();
  original->priceTime->SetSeconds(90);
  original->priceTime->SetResourceId("resources.gems");
  original->price->SetResourceId("");
  auto* copy = New<ReferenceTimeComplete>(original->Serialize());
  EXPECT_EQ(copy->priceTime->Seconds(), 60);
  EXPECT_EQ(copy->priceTime->ResourceId(), "resources.hard");
  EXPECT_EQ(copy->price->ResourceId(), "resources.soft");
}

TEST(LootBox, WithoutATimerIsGrantedUnlockedAndMayShowItself) {
  EconomyClient client;
  DataLootBoxUniversal* box = BoxOf(client);
  EXPECT_FALSE(client.profile->lootBoxes->HasAny());
  // One second is short enough to count as no timer, so both granted boxes arrive unlocked and
  // none has to be started.
  box->Reference()->priceTime->SetSeconds(1);
  box->Reference()->showOnReward = true;
  // Has to exist before the reward is paid, so that it can hear the messages that follow from it.
  MessageRecorder messages(StaticType::UI);
  New<ReferenceRewardUniversal>(ReferenceType::LootBoxes, "lootboxes.1", 2)->Pay(client.profile, {}, 1);
  EXPECT_EQ(Stock(box), Boxes(0, 2));
  EXPECT_TRUE(box->HasNew() && client.profile->lootBoxes->HasAny());

  // The box does not ask for its page during the reward. The request appears after the base page
  // was asked for, the queue was sent and some time has passed.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
  BehaviourBase::EventsQueue()->SendFromQueue();
  client.Run(0.1);
  EXPECT_THAT(messages.Texts(), testing::Contains("RequestPage LootBoxProcessing, lootboxes.1, Granted"));
}

// Pay removes the box and returns its rolled rewards at once, but the outcome belongs to the
// backend, whose answer the test plays with answerContainer. Without a box, Pay returns nothing
// and sends nothing.
TEST(LootBox, IsOpenedByTheBackendOnlyWhileThereIsOne) {
  EconomyClient client;
  DataLootBoxUniversal* box = BoxOf(client);
  EXPECT_THAT(box->Pay(client.profile), IsEmpty());
  EXPECT_THAT(client.server->Take(), IsEmpty());

  box->TestReward(2);
  // Ends the wait for one of the two boxes, which leaves one locked and one unlocked.
  box->TimeOutAtOnce(false);
  BoxOf(client);
  const std::vector<Ref<IPrice>> rolled = box->Pay(client.profile);
  ASSERT_EQ(rolled.size(), 2u);
  EXPECT_EQ(Stock(box), Boxes(1, 0));
  EXPECT_FALSE(box->IsTimeOut());
  // The rolled rewards are reported to analytics, yet the player has not received them: the 45
  // soft are still missing from the resource.
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 0);
  EXPECT_THAT(
      client.analytics->Take(),
      ElementsAre(
          "lootbox_action id=lootboxes.1 action=rewarded amount=1 resources.soft=45 resources.hard=33"));
  EXPECT_THAT(client.server->Take(), ElementsAre("OpenContainer lootboxes.1"));

  std::vector<size_t> got;
  box->OnRewardsGot.Add(client.profile,
                        [&](const std::vector<Ref<IPrice>>& rewards) { got.push_back(rewards.size()); });
  client.server->answerContainer(false, {});
  EXPECT_EQ(Stock(box), Boxes(1, 1)) << "a box that the backend refuses comes back";
  box->Pay(client.profile);
  client.server->answerContainer(true, rolled);
  // A single entry shows that the refusal did not announce rewards; only the accepted opening did,
  // with both of them.
  EXPECT_THAT(got, ElementsAre(2));

  // After the refusal the stock was one locked and one unlocked box. Two calls of Pay bring it to
  // nothing, so the second uses up the locked one.
  box->Pay(client.profile);
  EXPECT_EQ(Stock(box), Boxes(0, 0));
}

// Feeds the box three states of its inventory item, the later ones incomplete or unreadable, and
// checks what is taken over and what stays.
TEST(LootBox, MirrorsItsInventoryItem) {
  EconomyClient client;
  DataLootBoxUniversal* box = BoxOf(client);
  ReferenceLootBoxUniversal* terms = box->Reference();
  ExpectedError comma("Can't parse Start Unlock: 1699999900,5");  // before it tries the other decimal mark
  box->Set(InventoryParams(
      R"({"RemainingUses": 3, "completePrice": 30, "unlockTime": 600, "speedUpMax": 3, "speedUpPercent": "0.5",
    "speedUpMin": 60, "scores": 70, "inventoryData": {"startUnlockTime": "1699999900,5", "speedUpCount": "1"}})"));
  // The clock stands at 1700000000. The unlocking began 99.5 seconds earlier and lasts 600, so
  // 500.5 are left. Half of 600 is 300, above the minimum of 60, and one of three speed-ups is
  // used, which leaves 2.
  EXPECT_EQ(Stock(box), Boxes(3, 0));
  EXPECT_TRUE(box->InProcess());
  EXPECT_EQ(std::tuple(terms->priceTime->Left(), terms->priceTime->maxAmount, terms->cost, box->SpeedUpTime(),
                       box->SpeedUpCount()),
            std::tuple(500.5, 30, 70, 300, 2));

  {
    ExpectedError start("Can't parse Start Unlock: soon", 2), count("Can't parse speedUpCount: many");
    box->Set(InventoryParams(R"({"inventoryData": {"startUnlockTime": "soon", "speedUpCount": "many"}})"));
  }
  // A start time that cannot be read ends the running unlock, so one of the three boxes becomes
  // unlocked. A count that cannot be read keeps its former value.
  EXPECT_EQ(Stock(box), Boxes(2, 1));
  EXPECT_EQ(box->SpeedUpCount(), 2);

  terms->cost = 0;
  // This start lies 10000 seconds back, longer than the 600 set above, so the unlocking is over at
  // once. The total must remain 3 and not grow to 4.
  box->Set(InventoryParams(
      R"({"RemainingUses": 3, "scores": 0, "inventoryData": {"startUnlockTime": 1699990000}})"));
  EXPECT_EQ(Stock(box), Boxes(0, 3)) << "an unlocking that ends without a locked box makes none";
}

// The player's units in a game where their amount is their tier.
class TieredUnit : public Data {
 public:
  double tier = 0;

  double AmountValue() override { return tier; }
};

class TieredUnits : public DataCollectionOf<TieredUnit, ReferenceType::Units> {};
class TieredUnitsProfile : public EconomyProfile {
 public:
  Ref<TieredUnits> units = Own<TieredUnits>("units");
};
ENGINE_TYPE(TieredUnitsProfile)

class PrizeStripTest : public testing::Test {
 protected:
  // A row that can hardly win by chance.
  void AddUnit(const std::string& id, double tier, bool isOwned) {
    auto* unit = New<TieredUnit>();
    unit->SetReferenceId(id);
    unit->tier = tier;
    // The flag becomes a score of 1 or 0, and a unit with a score counts as owned.
    unit->SetScore(isOwned);
    As<TieredUnitsProfile>(client.profile)->units->Add(unit);
    auto* row = New<ReferenceRewardRandom>(ReferenceType::Units, id, 1);
    row->probability = 1e-6f;
    rows.push_back(row);
  }
  // Each call draws a new strip. The winner and its neighbours are already in it before Buy is
  // called; Buy tells the winner's place.
  std::vector<Ref<ReferenceRewardRandom>> Strip() {
    return ExtensionMethods::Convert<ReferenceRewardRandom>(box->GetRewards());
  }

  // The stored profile names TieredUnitsProfile, which AddUnit relies on when it casts the
  // client's profile. The members below are built from one another, so their order matters.
  EconomyClient client{{.files = {{"System/Profile.json", R"({"TieredUnitsProfile": {}})"}}}};
  Ref<DataLootBoxUniversal> box = BoxOf(client);
  Ref<ReferenceLootBoxUniversal> reference = box->Reference();
  // Refers to the list inside the terms of the box, so a change of the rows changes the next strip
  // directly.
  std::vector<Ref<ReferenceRewardRandom>>& rows = reference->rewards->items;
};

TEST_F(PrizeStripTest, HasItsWinnerOnceAndFarIn) {
  {
    // Buying before any strip was asked for has no winner to point at; it logs an error and
    // answers -1.
    ExpectedError error("Call GetRewardsBefore!!!");
    EXPECT_EQ(box->Buy(client.profile, PriceBase::Granted), -1);
  }
  std::set<int32_t> places;
  for (int32_t opening = 0; opening < 100; opening++) {
    const auto strip = Strip();
    const int32_t place = box->Buy(client.profile, PriceBase::Granted);
    ASSERT_EQ(strip.size(), 41u);
    EXPECT_EQ(std::ranges::count(strip, strip.at(place)), 1);
    places.insert(place);
  }
  // The set is sorted, so its ends are the nearest and the farthest place of the winner. Over 100
  // openings it stays within 24 to 35 of the 41 entries and reaches both.
  EXPECT_EQ(std::pair(*places.begin(), *places.rbegin()), std::pair(24, 35));
  // Granted openings are counted but take nothing from the stock of unlocked boxes.
  EXPECT_EQ(std::pair(box->Got(), box->Opened()), Boxes(100, 0));

  // One key pays for one opening, and the strip drawn last in the loop still serves for it. The
  // refused attempts, one without a key and one without money, do not raise the count, which ends
  // at 101.
  client.Long("longs.keys")->Set(int64_t{1});
  EXPECT_GE(box->Buy(client.profile, PriceBase::Keys), 24);
  ExpectedError keys("Can't open! Price type: Keys"), money("Can't open! Price type: Money");
  EXPECT_EQ(box->Buy(client.profile, PriceBase::Keys), -1);
  EXPECT_EQ(box->Buy(client.profile, PriceBase::Money), -1);
  EXPECT_EQ(box->Got(), 101);
}

TEST_F(PrizeStripTest, BearsOneRowAndNone) {
  // One row is repeated until the strip is full. If no row can win, because its probability is 0
  // or the list is empty, the strip is empty too.
  rows.resize(1);
  EXPECT_EQ(Strip().size(), 41u);
  rows[0]->probability = 0;
  EXPECT_THAT(Strip(), IsEmpty());
  rows.clear();
  EXPECT_THAT(Strip(), IsEmpty());
  client.Resource("resources.soft")->Set(40);
  // An empty strip has to be noticed before the price is taken: the player can afford it and keeps
  // all 40.
  EXPECT_EQ(box->Buy(client.profile, PriceBase::Money), -1);
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 40);
}

// At a probability of 1e-6 neither unit would be expected in 41 draws, so each must be placed on
// purpose, and exactly once, whether owned or not.
TEST_F(PrizeStripTest, ShowsOnceWhatItHardlyHolds) {
  AddUnit("units.owned", 1, true);
  AddUnit("units.rare", 1, false);
  for (int32_t opening = 0; opening < 20; opening++) {
    for (const char* unit : {"units.owned", "units.rare"})
      EXPECT_EQ(std::ranges::count(Strip(), unit, &ReferenceRewardRandom::ResourceId), 1) << unit;
  }
}

TEST_F(PrizeStripTest, PromisesHighTiersAndShowsANearMiss) {
  AddUnit("units.rare", 3, true);
  AddUnit("units.legend", 4, false);
  AddUnit("units.legendOwned", 4, true);
  // Opens one box per turn, so the loop variable equals the number of openings before this one.
  for (int32_t opened = 0; opened <= 70; opened++) {
    const auto strip = Strip();
    const int32_t place = box->Buy(client.profile, PriceBase::Granted);
    ReferenceRewardRandom* winner = strip.at(place);
    const std::string look = winner->ResourceId() + " " + winner->textLeft + " " + winner->textRight;
    // Each tenth opening gives the unit of tier 4 and each seventh the one of tier 3. At 70 both
    // rules apply and the higher tier wins; at 0 neither does.
    if (opened > 0 && opened % 10 == 0) {
      EXPECT_EQ(look, "units.legend label_new label_legendary_4") << opened;
    } else if (opened > 0 && opened % 7 == 0) {
      EXPECT_EQ(look, "units.rare label_lvlup label_legendary_3") << opened;
      EXPECT_FLOAT_EQ(winner->probability, -50);
    } else {
      EXPECT_EQ(winner->icon, "UI/Icons/Res/rewardedCoin") << opened;
      // When chance decides and coins win, the unit of tier 4 stands right behind the winner. This
      // is an extra entry, which makes 42 instead of 41.
      EXPECT_EQ(strip.at(place + 1)->ResourceId(), "units.legend") << opened;
    }
    EXPECT_EQ(strip.size(), winner->ResourceType() == ReferenceType::Units ? 41u : 42u);
    for (ReferenceRewardRandom* entry : strip) EXPECT_NE(entry->ResourceId(), "units.legendOwned");
  }
}

// Takes the roulette from no free spins to the full number, uses it for adverts and for coins, and
// reads its counters back from stored text.
TEST(Roulette, RefillsItsFreeSpinsAndCountsPurchases) {
  EconomyClient client;
  Ref<ReferenceLootBox> reference = New<ReferenceLootBox>();
  reference->price = New<ReferencePriceResource>(ReferenceType::Resources, "resources.soft", 5);
  // The ids of the prices are the keys under which the purchases are counted below.
  reference->price->id = "coins";
  reference->adsPrice = New<ReferencePriceAds>();
  reference->adsPrice->id = "advert";
  reference->resourceTimer = New<RequirementTimeResource>(100);
  reference->resourceTimer->SetTimeResource("resources.time.spins");
  reference->resourceTimer->Update(client.profile);
  Ref<DataLootBox> roulette = Data::Fresh<DataLootBox>(reference);
  int32_t changes = 0;
  roulette->OnChangedItem.Add(client.profile, [&] { changes++; });

  EXPECT_FALSE(roulette->Buy(client.profile, true, {}));
  // Each spin takes 100 seconds. After 250 in total there are 2, and the odd 50 are dropped: 99
  // more bring nothing. The long waits stop at 3 spins, and a wait that changes nothing is not
  // announced.
  for (const auto& [wait, spins, told] :
       {std::tuple{90, 0, 0}, {160, 2, 1}, {99, 2, 1}, {900, 3, 2}, {900, 3, 2}}) {
    client.Wait(wait);
    EXPECT_EQ(roulette->GetCount(client.profile), spins) << wait;
    EXPECT_EQ(changes, told) << wait;
  }
  // The advert that was broken off must not block the next request, and it is not counted as a
  // purchase: the saved count for adverts is 1.
  for (bool watched : {false, true}) {
    EXPECT_TRUE(roulette->Buy(client.profile, true, {}));
    client.ads->Finish(watched);
  }
  EXPECT_FALSE(roulette->Buy(client.profile, false, {}));
  client.Resource("resources.soft")->Set(5);
  EXPECT_TRUE(roulette->Buy(client.profile, false, {}));

  auto* saved = New<DataLootBox>(JsonHelper::FromJSON(JsonHelper::ToJSON(roulette->Serialize())));
  EXPECT_EQ(std::tuple(saved->CountADS(), saved->Boughts().Of("advert"), saved->Boughts().Of("coins")),
            std::tuple(2, 1, 1));
}

}  // namespace

}  // namespace Morvik
