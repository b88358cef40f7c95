/*
 * Tests the workshop, where blueprints are learned with cards, dragged into slots and turned into
 * items over time, first step by step and then by random play. The step tests share a fixture that
 * opens the page with known balances, and they move through hours with PassTime or by setting
 * start times by hand. The random test lets a player click about over several restarts of one
 * account and keeps books beside the game. What he holds plus what he has spent must equal what he
 * had plus what he earned, and the device must agree with the backend.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <optional>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceType.h"
#include "data/requirements/IRequirement.h"
#include "data/stats/SettingName.h"
#include "data/values/DataLong.h"
#include "economy/offers/DataAction.h"
#include "economy/prices/IPrice.h"
#include "economy/prices/ReferencePriceTime.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/device/Key.h"
#include "engine/outside/backend/BackendResults.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Button.h"
#include "online/backend/IServer.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "projects/skelvane/match/GameResult.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "tests/projects/skelvane/screens/ScreensClient.h"
#include "tests/support/Census.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RandomPlayer.h"
#include "tests/support/RunLength.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

namespace {

using testing::HasSubstr;

// Starts each test on the workshop page with 5000 soft and four of the ten cards that the sedative
// needs. The painkiller can be used from the start, while the sedative stays closed until a test
// gives the other six.
class HuntWorkshopPage : public testing::Test {
 protected:
  HuntWorkshopPage() {
    client.Give("resources.soft", 5000);
    client.Give("resources.cards.items.sedative", 4);
    client.Open(Page::Workshop);
    // The paths can be looked up only after the page is open, since they name rows that the page
    // has built.
    slotView = client.Child("Workshop(Clone)/Window/Body/Slots", 0);
    painkiller = client.Child("Store/Blueprints", 0);
    sedative = client.Child("Store/Blueprints", 1);
  }

  // Tops the cards up from 4 to 10 and learns the sedative, which costs 200 soft and brings it to
  // grade 0. The double tap must pay once. The window is closed at the end, so the caller is back
  // on the page and can drag at once.
  void OpenSedative() {
    client.Give("resources.cards.items.sedative", 6);
    client.Tap(sedative);
    client.DoubleTap("Blueprint(Clone)/Window/Actions/Upgrade");
    client.Run(1);
    client.Tap("Blueprint(Clone)/Window/Close");
  }

  // Leaves the panel of the first slot open, so that callers can tap the buttons under "Actions".
  void OpenSlotPanel() {
    client.Tap(slotView);
    client.Run(0.7);  // the buttons take no tap that began before they were seen
  }

  // Reads the player's inventory within a server transaction, past anything the device believes.
  // An item that he doesn't have, or that carries no count, answers 0.
  int32_t StockOnServer(const std::string& id) {
    int32_t stock = 0;
    client.OnServer([&](engine::store::Transaction& call) {
      for (const engine::ItemInstance& item : engine::store::Inventories::Read(call, call.caller).items) {
        if (item.itemId == id) stock = item.remainingUses.value_or(0);
      }
    });
    return stock;
  }

  // The order of the members matters: the client comes first, and the slot is looked up in the
  // data once the client exists. The constructor's body runs after both.
  ScreensClient client;
  DataWorkshopSlot* slot = ExtensionsBase::GetData<DataWorkshopSlot>(ReferenceType::Workshop, "workshop.0");
  std::string slotView, painkiller, sedative;
};

TEST_F(HuntWorkshopPage, AnUnopenedBlueprintShowsItsCardsAndCantBeDragged) {
  EXPECT_EQ(client.driver.Find("Store/Blueprints")->transform->ChildCount(), 8);
  EXPECT_EQ(client.Text(sedative + "/Plan/Cards/Owned"), "4/10");
  EXPECT_FLOAT_EQ(client.driver.Fill(sedative + "/Filler"), 0.4f);
  // The drag is tried with 4 of 10 cards. Instead of starting, it must open a panel that explains,
  // so no message of a started drag may be heard.
  MessageRecorder drags(StaticType::DragAndDropController);
  client.Drag(sedative, slotView);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPanel(), PanelType::Info);
  EXPECT_EQ(drags.Count(Message::DragUnitStart), 0);
  client.Tap("Info(Clone)/Window/Accept");

  client.Tap(painkiller);
  client.Picture("hunt-blueprint");
  // The arrows go round in a circle. From the painkiller, the first in the list, Previous leads to
  // the last; one Next comes back to it and another reaches the sedative. If Previous stopped at
  // the first, the two steps would end one item further.
  client.Tap("Blueprint(Clone)/Window/Previous");
  client.Tap("Blueprint(Clone)/Window/Next");
  client.Tap("Blueprint(Clone)/Window/Next");
  EXPECT_EQ(client.Text("Blueprint(Clone)/Window/Title"), "Sedative");
  // The Escape belongs to the open window, so the page under it stays.
  client.driver.Press(engine::Key::Escape);
  client.Run(0.4);
  EXPECT_EQ(client.CurrentPage(), Page::Workshop);
  client.Tap(sedative);
  client.Tap("Actions/Find");
  EXPECT_EQ(client.CurrentPage(), Page::Shop);
}

TEST_F(HuntWorkshopPage, AFinishedUpgradeSaysWhatItHasBrought) {
  const std::string done = "Blueprint(Clone)/Window/Body/Done";
  client.Give("resources.cards.items.sedative", 6);
  // Leaves and enters the page, so that it is drawn with all ten cards in hand.
  client.Open(Page::UnitInfo);
  client.Open(Page::Workshop);
  EXPECT_TRUE(client.driver.IsActive(sedative + "/Plan/Cards/Enough"));
  client.Tap(sedative);
  EXPECT_FALSE(client.driver.IsActive(done));
  client.Tap("Actions/Upgrade");
  client.Run(0.1);
  // The first grade is learned at once and has words of its own. Later grades take time and name
  // the level.
  EXPECT_THAT(client.Text(done + "/Words/Text"), HasSubstr("Learned!"));
  client.Picture("hunt-blueprint-learned");
  EXPECT_FALSE(client.driver.IsActive(sedative + "/Plan/Lock"));

  client.Give("resources.cards.items.sedative", 50);
  client.Give("resources.hard", 300);
  // A look at the neighbour and back: the words about an upgrade belong to the item that got it
  // and must not stay for the next one.
  client.Tap("Blueprint(Clone)/Window/Previous");
  EXPECT_FALSE(client.driver.IsActive(done)) << "That was another item";
  client.Tap("Blueprint(Clone)/Window/Next");
  client.Tap("Actions/Upgrade");
  // The second upgrade has started but isn't finished, so there is nothing to announce yet. That
  // comes after the rest of the time is paid for with Finish.
  EXPECT_FALSE(client.driver.IsActive(done));
  client.Run(0.6);
  client.Tap("Actions/Finish");
  // Grades count from 0 and the texts from 1: learning gave grade 0, so grade 1 reads as level 2.
  EXPECT_EQ(client.Text(done + "/Words/Text"), "Upgraded to level 2!");
}

TEST_F(HuntWorkshopPage, FinishedPiecesAreNeverLost) {
  OpenSedative();
  EXPECT_EQ(client.Item("items.sedative")->Grade, 0);
  EXPECT_EQ(client.Amount("resources.soft"), 4800);
  // One second more than half an hour, which is enough for one piece, and then a second of play
  // for the page to show it.
  const auto produce = [&] {
    client.PassTime(1801);
    client.Run(1);
  };

  client.Drag(painkiller, slotView);
  EXPECT_EQ(client.Text(slotView + "/Filled/Pieces"), "0/1");
  produce();
  EXPECT_EQ(client.Text(slotView + "/Filled/Pieces"), "1/1");
  client.Picture("hunt-workshop");
  // The slot holds a finished painkiller when another blueprint is dropped on it. The piece has to
  // reach the store before the slot changes its work, which makes the stock 3, and no question is
  // asked.
  client.Drag(sedative, slotView);
  EXPECT_EQ(client.Item("items.painkiller")->Amount->current, 3);
  EXPECT_EQ(client.Text(slotView + "/Filled/Pieces"), "0/1");

  produce();
  // Two taps collect one piece. The slot then goes on with the same blueprint, which is why the
  // next piece needs no new drag.
  client.DoubleTap("Body/Collect");
  produce();
  // Dragging the work out of the slot stops it and saves its finished piece too. One sedative was
  // collected by the button and one by this drag, which makes 2.
  client.Drag(slotView + "/Filled", "Body/Store");
  client.Run(0.5);
  EXPECT_EQ(slot->ItemId, "");
  EXPECT_EQ(client.Item("items.sedative")->Amount->current, 2);
  EXPECT_EQ(StockOnServer("items.sedative"), 2);
  EXPECT_EQ(StockOnServer("items.painkiller"), 3);
}

TEST_F(HuntWorkshopPage, WorkThatHasBegunIsLostOnlyAfterAQuestion) {
  OpenSedative();
  client.Drag(painkiller, slotView);
  // Ten minutes of work on a piece that isn't finished, which is enough for the slot to ask before
  // it throws the work away.
  client.PassTime(600);
  client.Run(1);
  // The answer that keeps the work goes first, so that the second round finds the same painkiller
  // in the slot. In both rounds the slot must stay as it was until the question is answered.
  for (const auto& [answer, expected] :
       {std::pair{"Second", "items.painkiller"}, std::pair{"First", "items.sedative"}}) {
    client.Drag(sedative, slotView);
    EXPECT_EQ(slot->ItemId, "items.painkiller");
    EXPECT_THAT(client.Text("Alert(Clone)/Window/Question"), HasSubstr("Painkiller"));
    client.Tap(std::string("Alert(Clone)/Window/Answers/") + answer);
    client.Run(0.5);
    EXPECT_EQ(slot->ItemId, expected);
  }
  client.Drag(painkiller, slotView);
  EXPECT_EQ(slot->ItemId, "items.painkiller") << "he has only just begun, and corrects a slip";
}

TEST_F(HuntWorkshopPage, WhoeverCouldntUseASecondSlotReadsThatBeforeHePays) {
  auto* second = ExtensionsBase::GetData<DataWorkshopSlot>(ReferenceType::Workshop, "workshop.1");
  // Opens the panel of the second slot by message, as a click on it might, and answers what it
  // says.
  const auto about = [&] {
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::Workshop, second});
    client.Run(0.5);
    return client.Text("WorkshopSlot(Clone)/Window/Body/About");
  };
  EXPECT_THAT(about(), HasSubstr("Learn another first"));
  const auto offer = [&] { return client.Text("WorkshopSlot(Clone)/Window/Actions/Upgrade/Caption"); };
  EXPECT_EQ(offer(), "Build");
  client.Picture("hunt-workshop-second");
  client.Tap("WorkshopSlot(Clone)/Window/Close");
  // With one blueprint learned, a second slot would have nothing more to make, and the panel says
  // so. Once the sedative is learned too, the same panel speaks of working faster.
  OpenSedative();
  EXPECT_THAT(about(), HasSubstr("works faster"));
  client.Tap("WorkshopSlot(Clone)/Window/Close");
  OpenSlotPanel();
  EXPECT_EQ(offer(), "Upgrade") << "it has been built";
}

TEST_F(HuntWorkshopPage, ASlotCountsItsPiecesAndLightsTheAlert) {
  // Sets the grade and the duration by hand, so that the sums come out in seconds: 60 for a piece,
  // with room for two.
  slot->Grade = 1;
  slot->CurrentGrade()->settings->Get(SettingName::Duration)->current = 60;
  ExtensionsBase::GetData<DataAction>(ReferenceType::Actions, "actions.workshop.gift")
      ->Reference()
      ->Requirement()
      ->Update(client.Profile());
  client.Drag(painkiller, slotView);
  // 61 seconds of work are one whole piece and one second of the next. So "1/2" is shown, and the
  // next is due in 120 - 61 = 59 seconds.
  slot->StartCraftTime = ExtensionsBase::CurrentTime() - 61;
  slot->Send();
  EXPECT_EQ(client.Text(slotView + "/Filled/Pieces"), "1/2");
  EXPECT_EQ(client.Text(slotView + "/Filled/Next"), ExtensionMethods::ToTimeFull(59));

  // Two seconds short of the first piece, so the alert is still dark. The two seconds of Run carry
  // it to 60, and it has to light up although the player is on another page.
  slot->StartCraftTime = ExtensionsBase::CurrentTime() - 58;
  client.Open(Page::UnitInfo);
  auto* alert = client.driver.Get<engine::Image>("ToWorkshop/Alert");
  EXPECT_FALSE(alert->IsEnabled());
  client.Run(2);
  EXPECT_TRUE(alert->IsEnabled());
}

TEST_F(HuntWorkshopPage, EscapeClosesThePanelToWhichAWarningHasLedBackAndThenThePage) {
  // The upgrade is made to last 15 minutes and to cost up to 256 hard to cut short. The player has
  // none, so Finish brings up the warning.
  slot->NextGrade()->priceTime->SetSeconds(900);
  slot->NextGrade()->priceTime->maxAmount = 256;
  OpenSlotPanel();
  client.DoubleTap("Actions/Upgrade");
  client.Run(0.6);
  client.Tap("Actions/Finish");
  client.Tap("NoResource(Clone)/Window/Answers/Leave");
  client.Run(0.5);
  EXPECT_TRUE(client.driver.IsActive("WorkshopSlot(Clone)"));
  // The panel that the warning gave back must close for good at the first Escape, with the page
  // still there. The second Escape then leaves the page.
  for (const Page expected : {Page::Workshop, Page::UnitInfo}) {
    client.driver.Press(engine::Key::Escape);
    client.Run(0.6);
    EXPECT_FALSE(client.driver.IsActive("WorkshopSlot(Clone)"));
    EXPECT_EQ(client.CurrentPage(), expected);
  }
}

TEST_F(HuntWorkshopPage, ASlotIsStartedAndFinishedOnceForDoubleTaps) {
  slot->NextGrade()->priceTime->SetSeconds(900);
  slot->NextGrade()->priceTime->maxAmount = 256;
  OpenSlotPanel();
  client.DoubleTap("Actions/Upgrade");
  // The start costs 300 soft, and the two taps pay it once: 5000 - 300 = 4700.
  EXPECT_EQ(client.Amount("resources.soft"), 4700);
  client.Run(0.6);
  client.Picture("hunt-workshop-slot");
  client.Tap("Actions/Finish");
  // Nearly all of the time is still ahead, so the whole 256 is asked for, and all of it is
  // missing.
  EXPECT_EQ(client.Text("NoResource(Clone)/Window/Answers/Get/Caption"), "256");
  client.Tap("NoResource(Clone)/Window/Answers/Leave");
  ASSERT_TRUE(client.driver.IsActive("WorkshopSlot(Clone)"));

  client.Give("resources.hard", 300);
  // The advert is opened first and ends last. In between the upgrade is paid to its end, so the
  // advert finds nothing left to shorten and must not raise the grade again.
  client.Tap("Actions/Advert");
  // Moves the start 450 seconds into the past, half of the 900. Finishing then costs 129, about
  // half of the 256, and the double tap pays it once.
  slot->NextGrade()->Timer()->Set(ExtensionsBase::CurrentTime() - 450);
  client.DoubleTap("Actions/Finish");
  client.ads->Finish(true);
  client.Run(0.5);
  EXPECT_EQ(slot->Grade, 1) << "The advert came too late to count";
  EXPECT_EQ(client.Amount("resources.hard"), 300 - 129);
  EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());
}

TEST_F(HuntWorkshopPage, TheGiftIsGivenOnceForItsCooldown) {
  client.Tap("Shelf/Gift");
  // Two taps may bring up more than one advert, and the loop watches them all. Three cards are one
  // gift, so a second one would show as 6.
  client.DoubleTap("WorkshopGift(Clone)/Window/Take");
  while (client.ads->IsShowing()) client.ads->Finish(true);
  client.Run(0.5);
  EXPECT_EQ(client.Amount("resources.cards.items.headphones"), 3);
  EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());
  client.Tap("Bought(Clone)/Window/Ok");
  // The headphones are the last of the eight blueprints, and their row has to count the new cards.
  EXPECT_EQ(client.Text(client.Child("Store/Blueprints", 7) + "/Plan/Cards/Owned"), "3/10");

  client.Tap("Shelf/Gift");
  EXPECT_FALSE(client.driver.Get<engine::Button>("WorkshopGift(Clone)/Window/Take")->IsEnabled());
  // Six hours later the window, still open, has to offer the next gift without being opened anew.
  client.PassTime(21'600);
  client.Run(1.1);
  EXPECT_EQ(client.Text("WorkshopGift(Clone)/Window/Reward/Amount"), "3");
}

TEST_F(HuntWorkshopPage, AGiftWhoseAdvertEndsLateLeavesThePlayerWhereHeIs) {
  client.Tap("Shelf/Gift");
  client.Tap("WorkshopGift(Clone)/Window/Take");
  ASSERT_TRUE(client.ads->IsShowing());
  // The player moves on while the advert is showing. The cards still arrive, but no window of
  // thanks may pull him away from the page he is on.
  client.Open(Page::Connection);
  client.ads->Finish(true);
  client.Run(0.5);
  EXPECT_EQ(client.CurrentPage(), Page::Connection);
  EXPECT_EQ(client.Amount("resources.cards.items.headphones"), 3);
}

// What all that the player has upgraded has cost him in coins and cards, by the price lists.
std::map<std::string, double> SpentOnGrades(ProfileSkelvane* profile) {
  std::map<std::string, double> spent;
  // An upgrade in progress is paid for when it starts, so LevelUpProcess counts like a grade. At
  // grade 0 with one under way, the prices of 0 and 1 are added. What isn't opened yet has grade
  // -1: the loop still runs once and adds 0, so that its resources get an entry and holdings() can
  // put the balance on top.
  const auto add = [&](auto* record, int64_t grade, const auto& pricesOf) {
    for (int64_t i = 0; i <= std::max<int64_t>(grade + record->LevelUpProcess, 0); i++) {
      for (IPrice* price : pricesOf(i))
        spent[price->ResourceId()] += grade + record->LevelUpProcess < 0 ? 0 : price->Amount();
    }
  };
  using Prices = std::vector<IPrice*>;
  for (DataUnitSkelvane* unit : profile->units->GetByTeam(-1))
    add(unit, unit->Level, [&](int64_t i) {
      return Prices{unit->GetGrade(i)->price, unit->GetGrade(i)->priceCards};
    });
  for (DataAbilityBase* item : profile->abilities->ItemsOf<DataAbilityBase>()) {
    // Abilities with this spawn type stay out of the sums.
    if (item->Reference()->spawnType == SpawnType::None) continue;
    add(item, item->Grade, [&](int64_t i) {
      return Prices{item->Reference()->GetGrade(i)->price, item->Reference()->GetGrade(i)->priceCards};
    });
  }
  // Slots have a price in their grades but no cards.
  for (DataWorkshopSlot* slot : profile->workshop->ItemsOf<DataWorkshopSlot>())
    add(slot, slot->Grade, [&](int64_t i) { return Prices{slot->Reference()->GetGrade(i)->price}; });
  return spent;
}

// Whether the check that the game makes every 20 seconds would find the device's balances to be the
// backend's.
bool BackendAgrees(ScreensClient& client) {
  // Works on a copy, so the flag set next doesn't get into the profile's own data.
  auto* balances = New<Dictionary>(*client.Profile()->ControlData());
  balances->Set("NewAPI", true);
  // Stays without a value until the answer comes, which tells "not yet" from "no". No answer
  // object counts as disagreement, and so does one with a verdict. The callback writes to this
  // local variable, so the function has to wait for it before it returns.
  std::optional<bool> agrees;
  const auto hear = [&](bool, Dictionary* answer) { agrees = answer && !answer->Contains("Verdict"); };
  BehaviourBase::Server()->RunScript("Periodic", {client.Profile(), hear}, {balances});
  RunUntil(client, "the backend answers", [&] { return agrees.has_value(); });
  return *agrees;
}

// A match has ended, and he clicks about until its result is paid and left, and then his new rank. Answers
// what the match has earned him.
std::vector<Ref<IPrice>> FinishMatch(ScreensClient& client, RandomPlayer& player) {
  // Clicks at random until the page is left. The button that leads on is tried when Roll(8) gives
  // 0; if it can't be clicked, and in all other cases, the click goes anywhere. So he gets out in
  // the end, but after many stray clicks that must do no harm.
  const auto clickAwayFrom = [&](Page page, const char* button) {
    const auto hasLeft = [&] {
      const Page current = client.CurrentPage();
      return current != page && current != Page::WarningResource;  // an advert was broken off
    };
    player.Until("out of page " + engine::ToText(page), hasLeft, [&] {
      if (client.ads->IsShowing() && player.Roll(2)) client.ads->Finish(player.Roll(3) > 0);
      if (player.Roll(8) || !player.ClickOn(button)) player.ClickAnywhere();
    });
  };
  const Ref<GameResult> result = client.ResultOf(player.Any({400.0, 1200.0, 2800.0}));
  // Noted before the result is shown, because the payment is recognised below by how much this
  // balance has grown.
  const double coins = client.Amount("resources.soft");
  client.Open(Page::Result, result);
  clickAwayFrom(Page::Result, "Leave/Claim");

  std::vector<Ref<IPrice>> earned = result->Rewards();
  earned.emplace_back(result->Money());
  // Whether the extra reward was paid depends on how the random adverts ended, so it is read from
  // the balance. If the coins grew by more than the match's own money, the rewards for the advert
  // count as earned too.
  const bool hasExtra = client.Amount("resources.soft") - coins > result->Money()->Amount();
  if (hasExtra) earned.insert(earned.end(), result->RewardsOnADS().begin(), result->RewardsOnADS().end());
  player.Wait(1.5);
  // Several ranks may be waiting, one behind the other. Opening Base brings up the next, so the
  // loop ends when Base is what stays open.
  do {
    clickAwayFrom(Page::LevelUp, "Rank(Clone)/Window/Take");
    client.Open(Page::Base);  // where the next one waits for him
  } while (client.CurrentPage() == Page::LevelUp);
  return earned;
}

// Somebody clicks and drags whatever there is, while adverts are broken off or end late, time passes and the
// game is started again.
TEST(HuntScreens, TheBooksBalanceAfterRandomPlay) {
  constexpr int32_t runsOfAnAccount = 5;  // later there is little left to upgrade
  // Optional, so that a new account can replace the folder with a fresh one, while the runs
  // between keep using the old.
  std::optional<engine::TemporaryFolder> data;
  HuntSetup setup;
  const engine::ExpectedError pressCutShort("transform is null!", engine::ExpectedError::anyNumber);
  std::map<std::string, int64_t> owned;
  // Takes down all that must survive a restart: balances, stocks and grades. A grade is added to
  // its upgrade in progress, so the sum stays the same when the upgrade finishes: 1 + 1 under way
  // becomes 2 + 0.
  const auto progress = [](ScreensClient& client) {
    std::map<std::string, int64_t> all = client.OwnedHere();
    for (DataAbilityBase* item : ItemInventory::ItemsOfTeam(0)) {
      all[item->ReferenceId()] = static_cast<int64_t>(item->Amount->current);
      all[item->ReferenceId() + " grade"] = item->Grade + item->LevelUpProcess;
    }
    for (DataUnitSkelvane* unit : client.Profile()->units->GetByTeam(-1))
      all[unit->ReferenceId()] = unit->Level + unit->LevelUpProcess;
    for (DataWorkshopSlot* slot : client.Profile()->workshop->ItemsOf<DataWorkshopSlot>())
      all[slot->ReferenceId()] = slot->Grade + slot->LevelUpProcess;
    return all;
  };
  for (int32_t run = 0; run < engine::RunLength(2, 250); run++) {
    const bool isNewAccount = run % runsOfAnAccount == 0;
    if (isNewAccount) {
      // The store and the folder are replaced together, as a saved account means nothing to a
      // backend that doesn't know it. This happens in runs 0, 5, 10 and so on.
      setup.store = std::make_shared<engine::BackendStore>();
      setup.client.dataFolder = data.emplace().Path();
    }
    // The number of the run seeds both the client and the player, so a run that fails can be
    // repeated by its number.
    setup.client.seed = run;
    ScreensClient client(setup);
    if (!isNewAccount) {
      constexpr int64_t firstPrize = 60;  // of a season that has ended meanwhile
      // The login may add exactly this prize and nothing else. Any other difference is left in
      // place and fails the comparison below.
      if (progress(client)["HC"] == owned["HC"] + firstPrize) owned["HC"] += firstPrize;
      ASSERT_EQ(progress(client), owned) << "The login has changed it";
    }
    client.Give("resources.soft", 2000);
    client.Give("resources.hard", 20);
    for (const char* id : {"units.mona", "units.zevezad", "items.painkiller", "items.sedative"})
      client.Give(std::string("resources.cards.") + id, 10);
    // The sum of what he holds and what he has spent, which an upgrade can't change: 2000 coins
    // become 1800 and 200 spent. Just the resources in the price lists are counted. Rewards of
    // ranks already paid are taken off, so that what remains to be explained is what the matches
    // gave.
    const auto holdings = [&] {
      std::map<std::string, double> all = SpentOnGrades(client.Profile());
      for (auto& [id, amount] : all) amount += client.Amount(id);
      // A new rank pays as well.
      const auto* paidRank = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.rank.paid");
      for (int32_t rank = 1; rank <= paidRank->Value(); rank++) {
        for (ReferenceRewardUniversal* reward :
             BehaviourBase::RankSystem()->GetRank(rank)->Rewards()->items) {
          if (all.contains(reward->ResourceId())) all[reward->ResourceId()] -= reward->Amount();
        }
      }
      return all;
    };
    // Starts from the state before play, to which each match adds its rewards. At the end the
    // books have to show this same sum again.
    std::map<std::string, double> earned = holdings();
    for (const auto& [id, amount] : client.OwnedHere()) earned.try_emplace(id, amount);  // cards not yet paid
    // Opens each of these pages before counting, so that both counts are made with the same pages
    // built and the game at rest on Base. Otherwise a page first opened during play would look
    // like something left behind.
    const auto visitEveryPage = [&] {
      while (client.ads->IsShowing()) client.ads->Finish(false);
      for (const Page page : {Page::UnitInfo, Page::Workshop, Page::Quests, Page::Stat, Page::Shop,
                              Page::Settings, Page::Base}) {
        client.Open(page);
        EXPECT_EQ(client.CurrentPage(), page);
      }
      client.Run(12);  // warnings leave by themselves
      return engine::Census::Take();
    };
    const engine::Census before = visitEveryPage();

    RandomPlayer player(client, run);
    client.driver.frameTime = 0.04;
    player.mayClick = [](engine::SceneObject* target) {
      // The root has the name of one of them.
      for (engine::Transform* up = target->transform; up->Parent(); up = up->Parent()) {
        // These lead into a match, to other pages, to another account or out of the game. What the shop gives
        // is in other books.
        for (const char* name : {"Start", "Bar(Clone)", "Main(Clone)", "Quit", "Services", "Games", "Offers",
                                 "ItemShopGift(Clone)"}) {
          if (up->object->name == name) return false;
        }
      }
      return true;
    };
    // Drags one of the first two blueprints to the first slot. If the page isn't shown, or either
    // end can't be reached, the move does nothing. The drag is given as the way from the one point
    // to the other.
    const auto dragToSlot = [&] {
      engine::SceneObject *blueprints = player.Shown("Store/Blueprints"), *slots = player.Shown("Body/Slots");
      if (!blueprints || !slots) return;
      engine::SceneObject* item = blueprints->transform->Child(player.Roll(2))->object;
      const auto from = player.Reach(item), to = player.Reach(slots->transform->Child(0)->object);
      if (from && to) player.Click(item, *to - *from);
    };
    // What the player may do besides clicking: end an advert, let time pass, change the page, buy
    // an offer or drag a blueprint. The Workshop stands twice in the list of pages to make it more
    // likely.
    player.moves = {[&] {
                      if (client.ads->IsShowing()) client.ads->Finish(player.Roll(3) > 0);
                    },
                    [&] {
                      client.PassTime(player.Any({37.0, 2003.0}));
                    },
                    [&] {
                      client.Open(player.Any({Page::UnitInfo, Page::Workshop, Page::Workshop, Page::Quests}));
                    },
                    [&] { player.ClickOn("Offer/Buy"); }, dragToSlot};
    for (int32_t match = 0; match < 3; match++) {
      for (IPrice* reward : FinishMatch(client, player)) earned[reward->ResourceId()] += reward->Amount();
    }
    for (int32_t round = 0; round < engine::RunLength(10, 40); round++) {
      // Base offers him little to do here, so he is sent on, to the Workshop in odd rounds and to
      // UnitInfo in even ones. On any other page he is left where he is.
      if (client.CurrentPage() == Page::Base) client.Open(round % 2 ? Page::Workshop : Page::UnitInfo);
      player.Fumble(10);
      // Asked after each round and not just at the end, so that the steps printed are close to the
      // one that split the balances.
      ASSERT_TRUE(BackendAgrees(client)) << "In run " << run << ", after:\n" << player.LastSteps();
    }
    player.Wait(1);
    for (const auto& [id, amount] : holdings()) {
      if (id == "resources.hard") continue;                          // it also pays for time
      const bool isGift = id == "resources.cards.items.headphones";  // three at a time
      // The difference must be 0: less would be something lost, more something paid twice. Gifts
      // of headphones aren't in the books, so there the difference has to be a multiple of three,
      // as with 0, 3 or 6.
      ASSERT_EQ(isGift ? std::fmod(amount - earned[id], 3) : amount - earned[id], 0)
          << id << " in run " << run << ", after:\n"
          << player.LastSteps();
    }
    // Counted in the same way as before the play. The limits leave some room, but things that pile
    // up with each window opened would go past them.
    const engine::Census after = visitEveryPage();
    // Marks that pulse, timers that run, and the rows of windows that were opened for the first time.
    EXPECT_LT(after.tweens, before.tweens + 15);
    EXPECT_LT(after.routines, before.routines + 10);
    EXPECT_LT(after.listeners, before.listeners + 500);
    // The checks with EXPECT let a run go on, so it is ended here. Otherwise the next run would
    // start from a state already known to be wrong.
    ASSERT_FALSE(testing::Test::HasFailure()) << "In run " << run << ", after:\n" << player.LastSteps();
    // Kept for the next run, which compares it after the restart if the account is the same.
    owned = progress(client);
    ASSERT_EQ(client.OwnedOnServer(), client.OwnedHere()) << "In run " << run << ", after:\n"
                                                          << player.LastSteps();
    for (const auto& [id, amount] : client.OwnedHere()) ASSERT_GE(amount, 0) << id;
    // The next run begins ten minutes after this one ended, so the clock of the account goes on
    // and doesn't fall back to where it first started.
    setup.utc = client.clock.Utc() + 600;
  }
}

}  // namespace

}  // namespace Morvik
