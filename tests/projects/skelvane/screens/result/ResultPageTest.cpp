/*
 * Opens the result page with made-up or played matches and checks what it counts, shows and pays.
 * The fixture asks for the page by a message, as the game does, then runs frames until the button
 * to leave appears, which marks the end of the count. Rewards are paid on the claim, so the tests
 * read balances and server calls after it. Two tests build single rows or tiles to check scrolling
 * and text width, and the last one plays a match through to the new rank.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "data/statistics/IStatistics.h"
#include "data/values/ReferenceStat.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/device/Key.h"
#include "engine/objects/Dictionary.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/match/GameResult.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/screens/ScreensClient.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

class HuntResultPage : public testing::Test {
 protected:
  HuntResultPage() {
    // Fixed costs make the limits of the boxes known to the tests, whatever the game data says.
    for (const auto& [id, cost] :
         {std::pair("lootboxes.0", 500), {"lootboxes.1", 1500}, {"lootboxes.2", 2500}})
      Box(id)->Reference()->cost = cost;
  }

  static DataLootBoxUniversal* Box(const char* id) {
    return ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, id);
  }

  // Shows a result and waits until its count is over. The wait stops after 400 frames of 0.1
  // seconds, so a page that never finishes fails the checks that follow instead of hanging the
  // test.
  void Show(double points, const std::vector<Ref<IPlayer>>& players = {}) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::Result, client.ResultOf(points), players});
    for (frames = 0; frames < 400 && !client.driver.IsActive("Result(Clone)/Leave"); frames++)
      client.Frame(0.1);
    // The button may still be appearing when it becomes active; this gives it time before a test
    // taps it.
    client.Run(0.6);
  }

  // The texts come in the order points, money, experience, cards and bonus for tasks, which the
  // expected lists below follow.
  std::vector<std::string> Counters() {
    std::vector<std::string> texts;
    for (const char* name : {"Points", "Money/Count", "Experience/Count", "Cards/Count", "Tasks/Bonus"})
      texts.push_back(client.Text(std::string("Own/Score/") + name));
    return texts;
  }

  std::vector<bool> Marks() {
    return {client.driver.IsActive("Boxes/Box0/Won"), client.driver.IsActive("Boxes/Box1/Won"),
            client.driver.IsActive("Boxes/Box2/Won")};
  }

  ScreensClient client;
  // How many frames the last Show waited for the count; 0 means the page was ready at once.
  int32_t frames = 0;
};

TEST_F(HuntResultPage, CountsUpAndPaysOnceForADoubleTap) {
  Show(2600);
  // 26 frames are 2.6 seconds: the numbers must really run up and not jump to their end.
  EXPECT_GE(frames, 26);
  // Money equals the points, and experience is two thirds of them: 2600 * 2 / 3 gives 1733.
  EXPECT_THAT(Counters(), ElementsAre("2600", "2600", "1733", "2", "+0%"));
  EXPECT_FALSE(client.driver.IsActive("Own/Score/Tasks/Bonus")) << "there is none";
  // 2600 points exceed all three costs, yet just the dearest box is won.
  EXPECT_THAT(Marks(), ElementsAre(false, false, true));
  EXPECT_TRUE(client.driver.IsActive("lootboxes.rewards(Clone)/Golden"));
  // Escape must not close the page, or the reward could be left unclaimed.
  client.driver.Press(engine::Key::Escape);
  EXPECT_EQ(client.CurrentPage(), Page::Result);

  // The player may own cards already, so the gain is measured against this amount.
  const double cards = client.Amount("resources.cards.units.mona");
  // The recorders are added after the page is up, so they hold what the claim causes and nothing
  // from before.
  auto* server = ServiceRecorder::Add<ServerRecorder>();
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  client.DoubleTap("Leave/Claim");
  EXPECT_EQ(client.Amount("resources.soft"), 2600);
  EXPECT_EQ(client.Amount("resources.cards.units.mona"), cards + 2);
  EXPECT_EQ(Box("lootboxes.2")->Amount(), 1);
  // The exact list proves that the second tap sent no second result. The time shown varies, so the
  // text is compared up to there.
  EXPECT_THAT(server->Take(), ElementsAre(testing::StartsWith(
                                  "BattleResult Scores=2600 Team=0 CharacterId=units.mona AddCard=True "
                                  "ResourcesRewards=True Modifier=2 ShownFor=")));
  // The recorder leaves the script unanswered until now, and the tops are asked for after the
  // answer has come.
  server->answerScript(true, nullptr);
  EXPECT_THAT(server->Take(), ElementsAre("GetTops")) << "The match counts there now.";
  EXPECT_THAT(
      analytics->Take(),
      Contains(testing::AllOf(testing::StartsWith("level_finish role=survivor unitId=units.mona"),
                              HasSubstr("points=2600 escape=0 exempt=0 result=Victory reason=noReason")))
          .Times(1));
  EXPECT_ANY_THROW(client.driver.Find("lootboxes.rewards(Clone)"));
}

TEST_F(HuntResultPage, ABoxIsWonAboveItsCostOnly) {
  // 1500 points equal the cost of the second box, which is not enough: a box has to be exceeded,
  // so the first one is won.
  Show(1500);
  EXPECT_THAT(Marks(), ElementsAre(true, false, false));
  EXPECT_EQ(client.Text("Leave/Claim/Caption"), "Claim");
  client.Tap("Leave/Claim");
  EXPECT_EQ(Box("lootboxes.0")->Amount(), 1);

  Show(0);
  // With nothing to count the button is there before a single frame has run.
  EXPECT_EQ(frames, 0);
  EXPECT_THAT(Marks(), ElementsAre(false, false, false));
  EXPECT_FALSE(client.driver.IsActive("Result(Clone)/Extra"));
  EXPECT_EQ(client.Text("Leave/Claim/Caption"), "Continue");
}

TEST_F(HuntResultPage, AnAdvertAddsHalfAndABrokenOneLeavesTheOffer) {
  Show(810);
  client.Tap("Extra/Watch");
  // The advert fails. The player gets a warning, and the offer must still be there for the second
  // try.
  client.ads->Finish(false);
  client.Run(0.4);
  client.Tap("Warning(Clone)/Window/Accept");
  client.Tap("Extra/Watch");
  client.ads->Finish(true);
  client.Run(4);
  // The advert multiplies the reward by 1.5 but not the points: money goes from 810 to 1215,
  // experience from 540 to 810.
  EXPECT_THAT(Counters(), ElementsAre("810", "1215", "810", "3", "+0%"));
  client.Tap("Leave/Claim");
  EXPECT_EQ(client.Amount("resources.soft"), 1215);
  EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());
}

TEST_F(HuntResultPage, AnAdvertDuringTheCountIsShownToo) {
  // Show is avoided here, because it would wait for the end of the count and the advert has to
  // start during it.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Result, client.ResultOf(2600)});
  client.driver.Click("Extra/Watch");
  client.Run(0.15);
  client.ads->Finish(true);
  for (int32_t frame = 0; frame < 100; frame++) client.Frame(0.1);
  // The count must end at the raised values even though they changed on the way: 2600 * 1.5 is
  // 3900, and two thirds of that is 2600.
  EXPECT_THAT(Counters(), ElementsAre("2600", "3900", "2600", "3", "+0%"));
}

TEST_F(HuntResultPage, ARowShowsANameAsTypedAndFollowsItsPlayer) {
  IGameManager* game = BehaviourBase::GameManager();
  Dictionary* info = game->MyPlayer()->Serialize();
  // The other player is a copy of the own one; without a different id they would be the same
  // person.
  info->Set("id", "other");
  const Ref<IPlayer> other = game->CreatePlayer(info);
  other->SetName("<b>Ben");
  other->SetNetworkState(PlayerNetworkState::InGame);
  other->SetResult(client.ResultOf(700));
  other->Result()->Achievements().push_back(
      New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.soft", 3));
  Show(0, {other});
  client.Tap("Result(Clone)/Tabs/Players");
  EXPECT_FALSE(client.driver.Get<engine::TextGraphic>("ItemTop(Clone)/Name")->HasMarkup());
  EXPECT_EQ(client.Text("ItemTop(Clone)/State"), "Still in the match");
  // His match ends while the page is open, so the row has to follow the change by itself and show
  // his deeds.
  other->SetNetworkState(PlayerNetworkState::InMenu);
  other->SetState(PlayerState::Escaped);
  EXPECT_TRUE(client.driver.IsActive("ItemTop(Clone)/Deeds/Items/ItemSmallResult(Clone)"));

  // On the players tab Escape leads back to the own result, while on that one it does nothing.
  client.driver.Press(engine::Key::Escape);
  client.Run(0.1);
  EXPECT_TRUE(client.driver.IsActive("Result(Clone)/Own"));
}

TEST(HuntResultRow, ItsArrowsPageThroughTheDeeds) {
  TestClient client;
  // A view 305 wide over contents 1000 wide leaves 695 to scroll. The names in the text tie the
  // arrows and the scroll view to the children below.
  engine::SceneObject* row = client.Make(R"({"Canvas": {},
      "ItemTopSkelvane": {"resultsScroll": "Deeds", "preResultButton": "Back", "nextResultButton": "On"},
      "children": {"Back": {"Button": {}}, "On": {"Button": {}}, "Deeds": {
        "Rectangle": {"size": [305, 50]}, "ScrollView": {"content": "Items"},
        "children": {"Items": {"Rectangle": {"size": [1000, 50]}}}}}})");
  auto* deeds = row->GetBelow<engine::ScrollView>();
  deeds->SetHorizontalPosition(0);
  // One click moves by a tenth of the way, and each case goes on from the last: 3 on gives 0.3, 1
  // back gives 0.2, 3 more back stop at 0 and 11 on stop at 1.
  for (const auto& [arrow, clicks, place] :
       {std::tuple{"On", 3, 0.3f}, {"Back", 1, 0.2f}, {"Back", 3, 0.0f}, {"On", 11, 1.0f}}) {
    for (int32_t i = 0; i < clicks; i++) {
      row->transform->Find(arrow)->object->Get<engine::Button>()->clicked();
      client.Run(0.5);
    }
    EXPECT_NEAR(deeds->HorizontalPosition(), place, 1e-3f) << arrow;
  }
}

TEST(HuntResultDeeds, HaveNamesThatFitTheirTilesInBothLanguages) {
  HuntClient client;
  for (const char* tile : {"UI/Items/ItemType/ItemResult", "UI/Items/ItemType/ItemSmallResult"}) {
    engine::SceneObject* deed =
        client.Make(R"({"Canvas": {}, "children": {"Tile": {"template": ")" + std::string(tile) + R"("}}})");
    auto* name = deed->transform->Find("Tile/Name")->object->Get<engine::TextGraphic>();
    // The label may shrink its text down to this share of the full size. With sizes 20 and 10 it
    // is 0.5, so a name 150 wide at full size needs a tile of 75.
    const float least = name->LeastFontSize() / name->FontSize();
    for (const DeviceLanguage language : {DeviceLanguage::Russian, DeviceLanguage::English}) {
      BehaviourBase::Localizator()->SetSystemLanguage(language);
      for (ReferenceStat* stat : ExtensionsBase::GetRefs<ReferenceStats>(ReferenceType::Stats)->items) {
        const std::string key = stat->Id() + ".name", text = ExtensionMethods::Translate(key);
        // Translate gives back the key itself when there is no text for it.
        if (text == key) continue;  // no player reads it
        name->SetText(text);
        EXPECT_LE(name->PreferredWidth() * least, As<engine::Rectangle>(name->transform)->Width()) << text;
      }
    }
  }
}

TEST(HuntResultAfterMatch, LeadsBackToTheHubAndItsNewRank) {
  HuntMatch match;
  HuntClient& client = match.Client(0);
  // Set so high that the experience of this one match brings the new rank awaited below.
  client.Resource("resources.experience")->Set(299);
  for (const char* deed : {"stats.survivor.repair", "stats.survivor.heal", "stats.survivor.rescue"})
    BehaviourBase::Statistics()->IncrementStat(match.Id(0), deed, 2);
  ExtensionsBase::Reaction(StaticType::UI, Message::EndGame);
  match.RunUntil("the claim button", [&] { return client.driver.IsActive("Result(Clone)/Leave"); });
  match.Run(0.6);
  EXPECT_THAT(client.driver.Text("Header/Line"), HasSubstr("The patient will live"));
  client.Picture("hunt-result");
  // The claim is made from the players tab, so it has to work there too and not just beside the
  // own result.
  client.driver.Click("Result(Clone)/Tabs/Players");
  match.Run(0.2);

  // Recording starts right before the claim, so earlier messages can't satisfy the check at the
  // end.
  MessageRecorder messages(StaticType::UI);
  client.driver.Click("Leave/Claim");
  match.RunUntil("the new rank", [&] { return match.CurrentPage() == Page::LevelUp; });
  // Other messages may come in between and the order is free; these two have to be among them.
  EXPECT_THAT(messages.Texts(), testing::IsSupersetOf({"ToHangar", "RequestADS Interstitial, result"}));
}

}  // namespace

}  // namespace Morvik
