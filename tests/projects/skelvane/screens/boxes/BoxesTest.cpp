/*
 * Plays the life of loot boxes through the hub's pages: unlocking by time, advert or payment,
 * opening, drawing rewards and announcing a finished unlock. Most tests give boxes to a client,
 * tap through the pages and compare the box's amount and opened count with what is shown. Tests
 * about saving build a second client on the same store or data folder, after giving the first one
 * time to save. Two tests build a reward card or reward display directly.
 */
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/boxes/ItemLootBoxReward.h"
#include "projects/skelvane/screens/boxes/LootBoxReward.h"
#include "projects/skelvane/screens/boxes/LootBoxesReward.h"
#include "tests/projects/skelvane/screens/HubClient.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

// The item of a box in the list of the main page gets the box's name.
void NameBoxItems(HubClient& client) {
  // The numbers run against the order of the children: with four items the first becomes Box3 and
  // the last Box0. The tests tap boxes by these names, so this has to run before the first tap.
  const auto& items = client.driver.Find("Main(Clone)/Boxes")->transform->Children();
  for (size_t i = 0; i < items.size(); i++)
    items[i]->object->name = "Box" + engine::ToText(items.size() - 1 - i);
}

TEST(HuntBoxes, OneUnlocksAtATimeIsSpedUpOnceAndThenGivesWayToItsPage) {
  HubClient client;
  NameBoxItems(client);
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  EXPECT_FALSE(client.driver.IsActive("Box1"));
  DataLootBoxUniversal* slow = client.GiveBoxes("lootboxes.1", 3);
  DataLootBoxUniversal* other = client.GiveBoxes("lootboxes.0", 1);
  client.Tap("Box1/Status");
  // Box1 is already unlocking, so this tap opens the panel for Box0 but must not start it.
  client.Tap("Box0/Status");
  EXPECT_FALSE(other->InProcess());
  EXPECT_EQ(client.driver.Text("BoxPanel(Clone)/Window/Title"), "Strongbox");
  client.Picture("hunt-box-panel");

  const double left = slow->Reference()->Timer()->Left();
  // Each finished advert would take time off, and the loop finishes as many as are shown. A second
  // advert from the double tap would therefore take off more than 1200 seconds and fail the check,
  // whose tolerance of 3 covers the time that runs meanwhile.
  client.DoubleTap("BoxPanel(Clone)/Window/Actions/Advert");
  while (ads->IsShowing()) ads->Finish(true);
  EXPECT_NEAR(slow->Reference()->Timer()->Left(), left - 1200, 3);
  EXPECT_FALSE(client.driver.IsActive("BoxPanel(Clone)/Window/Actions/Advert"));

  client.PassTime(6000);
  client.Run(1.5);
  EXPECT_EQ(client.CurrentPage(), Page::LootBoxInfo);
  EXPECT_TRUE(client.driver.IsActive("BoxInfo(Clone)/Window/Actions/Open"));
  EXPECT_EQ(client.driver.Find("Content/Left")->transform->Children().size(), 4u);
  EXPECT_EQ(client.driver.Find("Content/Right")->transform->Children().size(), 3u);
  client.Tap("BoxInfo(Clone)/Window/Close");
  // Closing the page opens nothing: all three boxes are still counted, and the status now offers
  // to open one.
  EXPECT_EQ(client.driver.Text("Box1/Box/Count"), "3");
  EXPECT_EQ(client.driver.Text("Box1/Status"), "Open");
}

TEST(HuntBoxes, IsFinishedAndPaidOnceAndStaysReadyOnAnotherDevice) {
  const HuntSetup setup;
  HubClient client(setup);
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  client.Give("resources.hard", 100);
  DataLootBoxUniversal* box = client.GiveBoxes("lootboxes.1", 2);
  client.Open(Page::LootBoxInfo, box);
  client.Tap("BoxInfo(Clone)/Window/Actions/Unlock");
  client.Picture("hunt-box-info");
  client.Tap("BoxInfo(Clone)/Window/Actions/Advert");
  // The advert is still showing when the double tap pays. One payment takes 20 of the 100, so 80
  // are left; a second one would leave less. The advert that ends afterwards must change neither
  // the price nor the boxes: one opened, one still locked.
  client.DoubleTap("BoxInfo(Clone)/Window/Actions/Finish");
  ads->Finish(true);  // too late
  EXPECT_EQ(box->Opened(), 1);
  EXPECT_EQ(box->Amount(), 1);
  EXPECT_EQ(client.Resource("resources.hard")->Value(), 80);

  client.Run(0.3);
  // This client gets the same store and the first one's time, so the opened box and the 80 have to
  // survive being saved and loaded. The short run before it gives the first client time to save.
  HubClient elsewhere({.store = setup.store, .utc = client.clock.Utc()});
  EXPECT_EQ(ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.1")->Opened(),
            1);
  EXPECT_EQ(elsewhere.Resource("resources.hard")->Value(), 80);
}

TEST(HuntBoxes, TheNextBoxOfItsKindStaysLockedWhenOneIsOpened) {
  const HuntSetup setup;
  {
    // The inner block ends the first client before the second one starts, so the running unlock
    // has to come from the store.
    HubClient before(setup);
    before.GiveBoxes("lootboxes.1", 2)->TryStartAction(nullptr);
    before.Run(0.3);
  }
  HubClient client({.store = setup.store});
  auto* box = ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.1");
  EXPECT_TRUE(box->InProcess());
  client.PassTime(8000);
  EXPECT_TRUE(box->TimeOutCheck());
  client.Open(Page::LootBoxProcessing, box);
  client.Run(0.3);
  // Two boxes were given and one is being opened. The one left must count as locked, because the
  // time that passed belonged to the first.
  EXPECT_EQ(box->Opened(), 0);
  EXPECT_EQ(box->Amount(), 1);
}

TEST(HuntBoxes, StayWithTheirOwnerWhenTheBackendLosesItsStore) {
  const engine::TemporaryFolder folder;
  HuntSetup setup;
  setup.client.dataFolder = folder.Path();
  {
    HubClient before(setup);
    before.GiveBoxes("lootboxes.1", 2);
    before.Run(1);
  }
  setup.client.seed++;
  // The store is replaced by an empty one while the data folder stays, so what the first client
  // left in that folder has to bring the boxes back. The sum is checked because it does not matter
  // here whether a box is locked or opened.
  setup.store = std::make_shared<engine::BackendStore>();
  HubClient client(setup);
  auto* box = ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.1");
  EXPECT_EQ(box->Amount() + box->Opened(), 2);
}

TEST(HuntBoxes, ABoughtBoxShowsWhatTheBackendHasDrawn) {
  HubClient client;
  NameBoxItems(client);
  client.Give("resources.hard", 80);
  client.Tap("Box3/Status");
  // The last offer in the list is the one bought, and it needs a name before it can be tapped.
  client.driver.Find("Body/Offers")->transform->Children().back()->object->name = "Chest";
  client.Tap("Offers/Chest");
  client.Tap("Bought(Clone)/Window/Ok");
  client.Tap("BoxInfo(Clone)/Window/Actions/Open");
  // The number of rewards is drawn, so the test waits for the Collect button instead of a fixed
  // time.
  RunUntil(client, "all rewards are out",
           [&] { return client.driver.IsActive("BoxOpening(Clone)/Collect"); });
  client.Run(0.4);
  client.Picture("hunt-box-opening");
  const auto cards = client.scenes.All<ItemLootBoxReward>();
  EXPECT_GE(cards.size(), 3u);
  // The amount owned equals the amount on the card as long as the player had none of that resource
  // before and no two cards share one.
  for (ItemLootBoxReward* card : cards)
    EXPECT_EQ(client.Resource(card->Reward()->ResourceId())->Value(), card->Reward()->Amount());
  EXPECT_GE(client.Resource("resources.soft")->Value(), 400);
  EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());

  client.Tap("BoxOpening(Clone)/Collect");
  EXPECT_EQ(client.CurrentPage(), Page::Base);
  EXPECT_TRUE(client.scenes.All<LootBoxReward>(true).empty());
}

TEST(HuntBoxes, CardsOfACharacterAtTheTopAskForNoMore) {
  HubClient client;
  client.Choose("units.mona", 5);
  client.Choose("units.irons", 4);
  for (const auto& [name, needsMore] : {std::pair{"mona", false}, {"irons", true}}) {
    const std::string cards = std::string("resources.cards.units.") + name;
    // Both characters get the same 4970 cards and the same reward of 3, so the number of cards
    // cannot explain why one item shows its cards place and the other hides it.
    client.Give(cards, 4970);
    auto* item = ExtensionMethods::Create<ItemLootBoxReward>(
        UIItemType::ItemLootBoxReward, BehaviourBase::UI()->Root(),
        {New<ReferenceRewardUniversal>(ReferenceType::Resources, cards, 3), 0});
    EXPECT_EQ(item->cardsPlace->object->IsActive(), needsMore) << name;
  }
}

TEST(HuntBoxes, ARefusedBoxComesBackAndALateAnswerIsNotShownForTheNext) {
  HubClient client;
  DataLootBoxUniversal* box = client.GiveBoxes("lootboxes.0", 2);
  auto* server = ServiceRecorder::Add<ServerRecorder>();
  client.Open(Page::LootBoxProcessing, box);
  // This is a copy, so it still answers the first request after the second opening has put its own
  // answer in the recorder.
  const auto answerOfTheFirst = server->answerContainer;
  client.Tap("BoxOpening(Clone)/Close");
  client.Open(Page::LootBoxProcessing, box);
  // The first opening was closed, so its five coins must not appear as a card on the page that now
  // waits for the second box.
  answerOfTheFirst(true, {New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.soft", 5)});
  client.Run(2);
  EXPECT_TRUE(client.scenes.All<ItemLootBoxReward>().empty());

  // The first box was used up and the second is refused, so of two boxes one comes back.
  server->answerContainer(false, {});
  client.Run(0.5);
  EXPECT_EQ(box->Amount(), 1);
  client.Tap("Alert(Clone)/Window/Answers/First");
  client.Tap("BoxOpening(Clone)/Collect");
  EXPECT_EQ(client.CurrentPage(), Page::Base);
}

TEST(HuntBoxes, ABoxThatHasUnlockedByItselfIsAnnouncedOnce) {
  HuntDevice device;
  // Each call lets a second pass before it looks, so the notice has time to appear.
  const auto notice = [&] {
    device->Run(1);
    return BehaviourBase::UI()->CurrentPage() == Page::LootBoxUnlocked;
  };
  device->OnServer([](engine::store::Transaction& call) {
    engine::store::Inventories::Grant(call, call.caller, "lootboxes.0", 2);
  });
  auto* crate = ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.0");
  // The device gets the same two boxes that the server has just granted.
  crate->TestReward(2);
  crate->TryStartAction(nullptr);
  device->Run(11);  // the record goes up
  device.Restart(400);
  EXPECT_TRUE(notice());
  device->Picture("hunt-box-unlocked");
  device->driver.Click("BoxUnlocked(Clone)/Window/Close");
  EXPECT_FALSE(notice());
  // Waits as long as before the first restart, so that the closed notice can be recorded too;
  // otherwise the restart could announce the box again.
  device->Run(11);
  device.Restart(400);
  EXPECT_FALSE(notice());
}

TEST(HuntBoxes, TheNoticeOfAnUnlockedBoxClosesByItself) {
  HubClient client;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::LootBoxUnlocked, Page::Settings, client.GiveBoxes("lootboxes.0", 1), 1.0f});
  client.Run(0.5);
  EXPECT_EQ(client.driver.Text("BoxUnlocked(Clone)/Window/Message"), "Crate unlocked!");
  client.Run(0.6);
  EXPECT_EQ(client.CurrentPage(), Page::Settings);
}

TEST(LootBoxesReward, DropsThePiecesOneByOneAndTheExtraOnesOnDemand) {
  TestClient client;
  auto* display = client
                      .Make(R"({"LootBoxesReward": {"rewards": ["Small", "Large"]}, "children": {"Small": {},
    "Large": {"children": {"Body": {}, "Top": {}, "ExtraReward": {"children": {"Gem": {}}}}}}})")
                      ->Get<LootBoxesReward>();
  // An index below zero must do no harm, and 7, which is past the two rewards, shows the last one,
  // Large. Its pieces follow in time: Body at once, Top not yet, and the extra place within a
  // second, with the Gem hidden until it is asked for.
  display->SetReward(-1);
  display->SetReward(7);
  EXPECT_TRUE(client.driver.IsActive("Large/Body"));
  EXPECT_FALSE(client.driver.IsActive("Large/Top"));
  client.Run(1);
  EXPECT_TRUE(client.driver.IsActive("Large/ExtraReward"));
  EXPECT_FALSE(client.driver.IsActive("Gem"));
  display->ShowExtraReward(0);
  EXPECT_TRUE(client.driver.IsActive("Gem"));
}

}  // namespace

}  // namespace Morvik
