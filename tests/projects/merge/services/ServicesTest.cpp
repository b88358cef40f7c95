/*
 * Runs the box generator and the shop service on a board of four places, without their windows.
 * Purchases are sent as ItemShopBuy messages, time is moved on with Play, and Look gives the level
 * and box of each place, or "-" for an empty one. Tests of saved state start a second client on
 * the same folder, after the first has saved and gone.
 */
#include "core/messages/Message.h"
#include "data/values/DataLong.h"
#include "economy/tutorials/DataTutorials.h"
#include "projects/merge/services/CaseGenerator.h"
#include "projects/merge/services/InGameShopDunmarrows.h"
#include "tests/projects/merge/MergeRecords.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/Page.h"

namespace Morvik {

using testing::ElementsAre;

namespace {

// The board with the services that fill it.
MergeRecords WithServices(const std::string& dataFolder = "") {
  // Each service sits on a scene object of its own, made in the prepare step. Handing the same
  // folder to two clients one after the other is what carries the saved game across.
  return MergeRecords({.dataFolder = dataFolder, .prepare = [](engine::Client&) {
                         engine::SceneObject::Create("Boxes")->Add<CaseGenerator>();
                         engine::SceneObject::Create("Shop")->Add<InGameShopDunmarrows>();
                       }});
}

}  // namespace

// Nothing comes in the first 12 seconds, as the guide is still short of step 6. From there boxes
// arrive by themselves until the four places are full.
TEST(CaseGenerator, SendsBoxesByItselfOnceTheGuideHasComeSoFar) {
  MergeRecords client = WithServices();
  client.Play(12);
  EXPECT_THAT(client.Look(), ElementsAre("-", "-", "-", "-"));
  As<DataTutorial>(client.Profile()->tutorials->Find("tutorials.main"))->SetStep(6);
  client.Play(6);
  EXPECT_THAT(client.Look(), ElementsAre("1 Hidden", "-", "-", "-"));
  client.Play(60);
  EXPECT_THAT(client.Look(), ElementsAre("1 Hidden", "1 Hidden", "1 Hidden", "1 Hidden"));
}

// Three golden boxes are owed while the board is full. One place is freed and takes a box, so two
// are still owed when the game is saved. After the restart the board is cleared, and exactly two
// must appear.
TEST(CaseGenerator, OwesGoldenBoxesAcrossARestart) {
  engine::TemporaryFolder folder;
  {
    // The block ends this client before the next one reads the folder.
    MergeRecords client = WithServices(folder.Path());
    for (int32_t place = 0; place < 4; place++) client.Place(place, 1);
    for (int32_t i = 0; i < 3; i++) BehaviourBase::CaseGenerator()->AddToQueue(1);
    client.Slot(1)->SetUnit("", UnitAction::Removed);
    client.Play(0.7);
    EXPECT_EQ(client.Slot(1)->BoxType, UnitBoxType::Gold);
    client.Profile()->SaveImmediate();
  }
  MergeRecords client = WithServices(folder.Path());
  for (int32_t place = 0; place < 4; place++) client.Slot(place)->SetUnit("", UnitAction::Removed);
  client.Play(4);
  EXPECT_THAT(client.Look(), ElementsAre("3 Hidden", "3 Hidden", "-", "-"));
}

// The saved counter is 2^50, far beyond what 32 bits hold. The next start has to cope with it and
// still deliver a golden box to the first place.
TEST(CaseGenerator, StartsWhateverADamagedCounterOwes) {
  engine::TemporaryFolder folder;
  {
    MergeRecords client = WithServices(folder.Path());
    ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.goldenBoxes")->Set(int64_t{1} << 50);
    client.Profile()->SaveImmediate();
  }
  MergeRecords client = WithServices(folder.Path());
  client.Play(0.7);
  EXPECT_EQ(client.Slot(0)->BoxType, UnitBoxType::Gold);
}

TEST(InGameShop, PutsBoughtUnitsOnTheBoard) {
  MergeRecords client = WithServices();
  const auto buy = [](const Params& what) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy, what);
  };
  // A unit can be asked for by its id alone or with its type before it. The true in the next
  // request makes the unit arrive as "Normal" instead of in a hidden box.
  buy({"units.ship001"});
  buy({ReferenceType::Units, "units.ship001", true});
  EXPECT_THAT(client.Look(), ElementsAre("1 Hidden", "1 Normal", "-", "-"));
  client.Place(2, 1);
  client.Place(3, 1);
  // Declared before the request that causes the error. With four places taken, the purchase must
  // be refused.
  ExpectedError full("Can't get free slot!");
  buy({ReferenceType::Units, "units.ship001"});
  EXPECT_EQ(client.Gold(), 70);
}

// The player has had units up to level 3. An offer shows as a request for the free upgrade page,
// and it must stay away when the third value is true or when no advert is available.
TEST(InGameShop, OffersAnUpgradeOfTheBestUnitsOnly) {
  MergeRecords client = WithServices();
  for (const int64_t level : {1, 2, 3}) client.Unit(level)->IncrementOwnNumber(false);
  MessageRecorder messages(StaticType::UI);
  const auto offers = [&](const Params& what) {
    // Without this an offer from an earlier purchase would still be found and count for the
    // present one.
    messages.Clear();
    ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy, what);
    return messages.Last(Message::RequestPage).Get<Page>() == Page::UnitFreeUpgrade;
  };
  EXPECT_TRUE(offers({ReferenceType::Units, "units.ship001"}));
  EXPECT_FALSE(offers({ReferenceType::Units, "units.ship001", true}));
  client.ads->isAvailable = false;
  EXPECT_FALSE(offers({ReferenceType::Units, "units.ship002"}));
}

TEST(InGameShop, SellsUpgradesAndTimeWarps) {
  MergeRecords client = WithServices();
  client.Place(0, 1);
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy,
                           {ReferenceType::PermatentBonuses, "permanentBonuses.trackEarning"});
  EXPECT_EQ(client.Gold(), 60);
  EXPECT_DOUBLE_EQ(client.Board()->EarningPerSecond(), 15);
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy, {ReferenceType::TimeWarps, "timeWarps.4h"});
  // Four hours are 14'400 seconds, and at 15 a second they pay 216'000 on top of the 60 left after
  // the upgrade.
  EXPECT_EQ(client.Gold(), 60 + 14'400 * 15);
  ExpectedError poor("Can't buy dataPermanentBonus");
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy,
                           {ReferenceType::PermatentBonuses, "permanentBonuses.trackEarning"});
}

}  // namespace Morvik
