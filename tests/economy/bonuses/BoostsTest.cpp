/*
 * Covers timed boosts and the random offers that sell them or boxes, bought for currency or by
 * watching an advert. The fixture's recorders stand in for adverts, boxes and music, so a test
 * decides how an advert ends and then reads what was granted. An advert purchase has two halves,
 * Buy and Finish, and the callback reports the second. Time moves either by Wait, in one calendar
 * jump, or by Play, in small frames.
 */
#include "economy/bonuses/DataBonusSummary.h"
#include "economy/bonuses/ICaseGenerator.h"
#include "economy/bonuses/TimeBonusChecker.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "media/music/MusicControllerBase.h"
#include "tests/economy/EconomyClient.h"

namespace Morvik {
namespace {

// Keeps the kind of each queued box as text, so the number of lines is the number of boxes.
class BoxRecorder : public ServiceRecorder, public virtual ICaseGenerator {
 public:
  // The return type is qualified because inside the class the plain name means this method.
  Morvik::StaticType StaticType() override { return StaticType::CaseGenerator; }
  void Generate() override {}
  void AddToQueue(int32_t kind) override { Record(std::to_string(kind)); }
};

// Notes which music was asked for instead of playing it.
class TempoRecorder : public MusicControllerBase {
 public:
  std::string playing;

  void Play(const std::string& placement) override { playing = placement; }
};

// A boost lasts 600 seconds, and 900 at most; everything costs 10 of the soft currency.
class Boosts : public testing::Test {
 protected:
  // Pays for two purchases and leaves 5, too little for a third; tests that need more set their
  // own amount.
  Boosts() { soft->Set(25); }

  void Play(double seconds) {
    // A step of 0.25 is exact in binary, so many steps add up without drift.
    for (; seconds > 0; seconds -= 0.25) client.Frame(0.25);
  }

  // Declared first because the members below are initialized from it.
  EconomyClient client;
  DataResource* soft = client.Resource("resources.soft");
  DataTimeBonus* earning =
      client.Record<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.earningboost");
  DataTimeBonus* speed = client.Record<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.speedboost");
  DataRandomBonuses* offers = client.profile->randomBonuses;
  std::vector<bool> results;
  engine::Event<bool> callback{client.profile, [this](bool result) { results.push_back(result); }};
};

TEST_F(Boosts, AreProlongedUpToTheirLimit) {
  soft->Set(35);
  // The second purchase would give 1200 seconds and is cut to 900. The third can add nothing, so
  // it is refused and costs nothing: 35 - 2 * 10 = 15.
  for (auto [bought, left] : {std::pair{true, 600}, {true, 900}, {false, 900}}) {
    EXPECT_EQ(earning->Buy(client.profile, false, callback), bought);
    EXPECT_EQ(earning->Left()->current, left);
  }
  EXPECT_EQ(soft->Value(), 15);
  EXPECT_FALSE(earning->Buy(client.profile, true, callback)) << "an advert for nothing";
  EXPECT_FALSE(client.ads->IsShowing());
  EXPECT_THAT(results, IsEmpty());
  // The end is stored as an absolute time, so it survives being written and read back.
  EXPECT_EQ(New<DataTimeBonus>(earning->Serialize())->EndTS(), EconomyClient::firstStart + 900);
  // At exactly 900 seconds the boost still counts; one second later it is over.
  client.Wait(900);
  EXPECT_EQ(earning->GetBonus(SettingName::Earning), 0.5);
  client.Wait(1);
  EXPECT_EQ(earning->GetBonus(SettingName::Earning), 0);
}

TEST_F(Boosts, AreNotProlongedByAClockThatIsSetBack) {
  earning->Activate();
  // A day back would leave 600 + 86400 seconds. The remainder is cut to the limit of 900, and the
  // end moves with it, as the check after 901 seconds shows.
  client.Wait(-86400);
  EXPECT_EQ(earning->Left()->current, 900);
  client.Wait(901);
  EXPECT_EQ(earning->GetBonus(SettingName::Earning), 0);
}

TEST_F(Boosts, BeginOnlyWhenTheirAdvertWasWatched) {
  for (bool watched : {false, true}) {
    EXPECT_TRUE(earning->Buy(client.profile, true, callback));
    // Buy has returned true, but until the advert ends nothing runs and the time left is negative.
    EXPECT_LT(earning->Left()->current, 0);
    client.ads->Finish(watched);
    EXPECT_EQ(earning->Left()->current > 0, watched);
  }
  client.ads->isAvailable = false;
  EXPECT_FALSE(earning->Buy(client.profile, true, callback));
  // The last false comes from the advert that wasn't available: the refusal is reported through
  // the callback as well as by the return value.
  EXPECT_THAT(results, ElementsAre(false, true, false));
}

TEST_F(Boosts, AnAdvertReportsItsEndAlsoAfterAPurchaseForThePrice) {
  auto* gold = offers->GetItem<DataRandomBonus>("randomBonuses.goldBox");
  auto* boost = offers->GetItem<DataRandomBonus>("randomBonuses.earnings");
  for (DataRandomBonus* offer : {gold, boost}) {
    soft->Set(100);
    EXPECT_TRUE(offer->Buy(client.profile, true, callback));
    // Bought for the price while the advert is still open; the advert must then count and report
    // as usual. The empty callback keeps this purchase out of results.
    EXPECT_TRUE(offer->Buy(client.profile, false, {}));
    client.ads->Finish(true);
    EXPECT_EQ(offer->Boughts().Of("advert"), 1);
  }
  EXPECT_THAT(results, ElementsAre(true, true));
}

TEST_F(Boosts, SumUp) {
  Ref<DataBonusSummary> summary = New<DataBonusSummary>();
  EXPECT_EQ(summary->Bonus(), 1);
  for (DataTimeBonus* boost : {earning, speed}) {
    DataBonusInfo* info = summary->bonuses.emplace_back(New<DataBonusInfo>());
    info->id = boost->ReferenceId();
    info->type = ReferenceType::TimeBonuses;
  }
  // Initialized twice to show that the summary doesn't listen twice: two activations must give two
  // sums, not four.
  for (int32_t i = 0; i < 2; i++) summary->Init();
  std::vector<float> sums;
  summary->OnChanged.Add(client.profile, [&] { sums.push_back(summary->Bonus()); });
  earning->Activate();
  speed->Activate();
  // The factors are 1.5 and 1.2, so the product is 1.8. Without multiply they are added to 1: 1 +
  // 1.5 + 1.2 = 3.7.
  EXPECT_THAT(sums, ElementsAre(1.5f, testing::FloatEq(1.8f)));
  summary->multiply = false;
  EXPECT_FLOAT_EQ(summary->Bonus(), 3.7f);
}

TEST_F(Boosts, PlayAnEffectAndFastMusicWhileTheyRun) {
  // Shortened to 3 seconds so that the boost can run out within a few frames.
  speed->Reference()->settings->Get(SettingName::Duration)->current = 3;
  auto* music = ServiceRecorder::Add<TempoRecorder>();
  music->Init();
  auto* effect =
      client
          .Make(R"({"TimeBonusChecker": {"timeBonusId": "timeBonuses.speedboost", "effect": "Glow"},
      "children": {"Glow": {"ParticleSystem": {"looping": true}}}})")
          ->GetBelow<engine::ParticleSystem>();
  const auto seen = [&] { return music->playing + (effect->IsPlaying() ? " glowing" : ""); };
  Play(0.25);
  EXPECT_EQ(seen(), "slow");
  speed->Activate();
  EXPECT_EQ(seen(), "fast glowing");
  Play(2);
  // Activated again after 2 of 3 seconds, it ends at 6 and not at 5. So it still glows at 5.75 and
  // has stopped at 6.25.
  speed->Activate();
  Play(3.75);
  EXPECT_EQ(seen(), "fast glowing");
  Play(0.5);
  EXPECT_EQ(seen(), "slow");
}

TEST_F(Boosts, TheirCheckerMakesAnUprightEffectOfItsOwn) {
  auto* checker = client
                      .Make(R"({"TimeBonusChecker": {"timeBonusId": "timeBonuses.speedboost", "effectId": 901,
      "effectTransform": "."}})")
                      ->Get<TimeBonusChecker>();
  speed->Activate();
  Play(0.25);
  ASSERT_TRUE(checker->effect);
  // The path "." stands for the checker's own transform. A rotation with w = 1 is none at all,
  // which is what upright means here.
  EXPECT_EQ(checker->effect->transform->Parent(), checker->transform);
  EXPECT_FLOAT_EQ(checker->effect->transform->Rotation().w, 1);
}

TEST_F(Boosts, AreOfferedFirstAndNeverTwiceInARow) {
  for (const char* id : {"earnings", "goldBox", "earnings", "goldBox"})
    EXPECT_EQ(offers->GetBonus()->Id(), std::string("randomBonuses.") + id);
  // With items[1] at weight 0, goldBox follows itself, although the offers alternated before.
  offers->Reference()->items[1]->weight = 0;
  EXPECT_EQ(offers->GetBonus()->Id(), "randomBonuses.goldBox");

  offers->SetExpiring(true);
  offers->LaunchTimer();
  EXPECT_EQ(offers->Reference()->timeBonus->Left(), 15);
  auto* loaded = New<DataRandomBonuses>();
  loaded->Load(offers->Serialize());
  // The loaded copy keeps the expiring flag and the current offer but is not active.
  EXPECT_EQ(std::tuple(loaded->IsActive(), loaded->IsExpiring(), loaded->CurrentBonusID()),
            std::tuple(false, true, "randomBonuses.goldBox"));
}

TEST_F(Boosts, OffersCountTheirPurchases) {
  auto* boxes = ServiceRecorder::Add<BoxRecorder>();
  auto* gold = offers->GetItem<DataRandomBonus>("randomBonuses.goldBox");
  for (bool watched : {false, true}) {
    gold->Buy(client.profile, true, callback);
    client.ads->Finish(watched);
  }
  EXPECT_THAT(results, ElementsAre(false, true));
  // The unwatched advert has queued no box. Take also empties the recorder, so the next count
  // starts from zero.
  EXPECT_THAT(boxes->Take(), ElementsAre("1", "1", "1"));  // for 2.5
  EXPECT_TRUE(gold->Buy(client.profile, false, {}));
  EXPECT_EQ(boxes->Take().size(), 3u);

  auto* boost = offers->GetItem<DataRandomBonus>("randomBonuses.earnings");
  // The money goes from 25 to 15 for the boxes and to 5 here, so both purchases after this are
  // refused.
  EXPECT_TRUE(boost->Buy(client.profile, false, {}));
  EXPECT_FALSE(boost->Buy(client.profile, false, {}));
  EXPECT_FALSE(gold->Buy(client.profile, false, {}));
  EXPECT_EQ(earning->Left()->current, 600);
  EXPECT_EQ(boost->Boughts().Of("offer"), 1);
  for (bool watched : {false, true}) {
    EXPECT_TRUE(boost->Buy(client.profile, true, {}));
    // Starting an advert counts nothing yet; the count rises when it was watched to the end.
    EXPECT_EQ(boost->Boughts().Of("advert"), 0);
    client.ads->Finish(watched);
    EXPECT_EQ(boost->Boughts().Of("advert"), watched);
  }
  auto* stored = New<DataRandomBonus>(gold->Serialize());
  EXPECT_EQ(stored->Boughts().Of("offer"), 1);
  EXPECT_EQ(stored->Boughts().Of("advert"), 1);
}

}  // namespace
}  // namespace Morvik
