/*
 * Takes leaderboards from the backend call to the row on the screen: when they are read, when a
 * score is sent, how replies become rows, and what the panels, reminders and rank checks make of
 * them. A score travels as two statistics, a power of ten and a mantissa in thousandths, and is
 * put together again when a reply fills the top. Most tests start the client, change a score or
 * the server's data, let time pass and count the calls. Others pass entries straight to FillTop
 * and look at the panels, without any request.
 */
#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticBehaviour.h"
#include "data/features/DataFeature.h"
#include "data/values/DataLong.h"
#include "economy/ranks/RankSystem.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/BackendTitle.h"
#include "engine/outside/backend/store/Leaderboards.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "online/backend/PlayFabAPI.h"
#include "online/leaderboards/DataMember.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/PlayfabGetTopsRequest.h"
#include "online/leaderboards/views/ItemTopEvent.h"
#include "online/leaderboards/views/PanelTop.h"
#include "online/leaderboards/views/TopChecker.h"
#include "online/leaderboards/views/TopPreview.h"
#include "online/leaderboards/views/TransformMapper.h"
#include "services/notifications/INotifications.h"
#include "tests/support/BackendGame.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"

namespace Morvik {

// The references that the fixture's JSON describes. Describe ties each field to the key under
// which the JSON lists it, so a field that is renamed has to be renamed there as well.
class TopsContainer : public BackendContainer {
 public:
  Ref<ReferenceTops> tops;
  Ref<ReferenceMembers> members;
  Ref<ReferenceFeatures> features;
  Ref<ReferenceRanks> ranks;
  static void Describe(engine::Type& type) {
    type.Field("tops", &TopsContainer::tops);
    type.Field("members", &TopsContainer::members);
    type.Field("features", &TopsContainer::features);
    type.Field("ranks", &TopsContainer::ranks);
  }
};
ENGINE_TYPE(TopsContainer)

class TopsProfile : public BackendProfile {
 public:
  // Profile data under the same keys as the references. The tests reach it through GetData, by
  // reference type and id.
  Ref<DataTops> tops = Own<DataTops>("tops");
  Ref<DataFeatures> features = Own<DataFeatures>("features");
};
ENGINE_TYPE(TopsProfile)

namespace {

// Takes the place of the notification service and keeps each reminder as one string, channel,
// title, text and minutes. UnShedule does nothing, so the list also shows reminders that were
// withdrawn later.
class ReminderRecorder : public StaticBehaviour, public virtual INotifications {
 public:
  std::vector<std::string> reminders;

  Morvik::StaticType StaticType() override { return StaticType::NotificationsEngine; }
  void Shedule(const std::string& channelId, const std::string& title, const std::string& text,
               int32_t minutes) override {
    reminders.push_back(engine::Text::Format("{0}|{1}|{2}|{3}", channelId, title, text, minutes));
  }
  void UnShedule() override {}
};

class Leaderboards : public testing::Test {
 protected:
  static DataTop* Top() { return ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.a"); }
  // Writes the number behind the score. All three tops read longs.score, so a single call changes
  // the score of each of them.
  static void Score(int64_t value) { As<DataLong>(Top()->Reference()->DataScore())->Set(value); }
  // Of a reply from position 40 on: powers, with their mantissas where these aren't 0.
  static std::vector<std::string> Rows(const std::vector<std::pair<int32_t, int32_t>>& scores) {
    std::vector<engine::LeaderboardEntry> entries;
    for (auto [power, mantissa] : scores) {
      engine::LeaderboardEntry entry;
      entry.value = power;
      entry.position = 40 + static_cast<int32_t>(entries.size());
      // Left out when it is 0, as in a reply that carries the power alone. Such a row counts as 0,
      // whatever its power.
      if (mantissa != 0) entry.statistics.set("tops.a_number", mantissa);
      entries.push_back(entry);
    }
    // Fills the player's top as a reply would, and replaces the rows of the call before.
    PlayfabGetTopsRequest::FillTop(Top(), entries);
    std::vector<std::string> rows;
    for (DataMember* row : Top()->Members()->ItemsOf<DataMember>())
      rows.push_back(engine::Text::Format("{0}: {1}", row->Place, row->Score()));
    return rows;
  }

  // The numbers below fit together: rank 1 begins at 10 experience and rank 2 at 20, and the two
  // features need unit levels 1 and 2. Only tops.a is updated on change, while tops.b and tops.c
  // have sendManually switched off.
  BackendClient client{{.files = {{"System/Profile.json", R"({"TopsProfile": {"waitForServer": true}})"},
                                  {"SystemInstantiator/ReferencesContainer.json", R"({"TopsContainer": {
    "template": "common:SystemInstantiator/ReferencesContainer",
    "resources": {"items": ["...", {"id": "resources.keys"}, {"id": "resources.gems"}, {"id": "resources.experience"}]},
    "longs": {"items": ["...", {"id": "longs.score"}]},
    "tutorials": {"items": [{"id": "tutorials.main"}]},
    "units": {"type": "Units"}, "abilities": {"type": "Abilities"},
    "members": "Catalogue/Members",
    "ranks": {"items": [{"id": "ranks.0", "level": 0, "exp": 0}, {"id": "ranks.1", "level": 1, "exp": 10},
      {"id": "ranks.2", "level": 2, "exp": 20}, {"id": "ranks.3", "level": 3, "exp": 30}]},
    "features": {"items": [
      {"class": "ReferenceFeatureMerge", "id": "features.preview", "requirement": {"unitLevel": 1}},
      {"class": "ReferenceFeatureMerge", "id": "features.tops", "icon": "UI/Icons/Cup", "requirement": {"unitLevel": 2}}]},
    "tops": {"items": [{"id": "tops.a", "score": ["Longs", "longs.score"], "updateOnChange": true},
      {"id": "tops.b", "score": ["Longs", "longs.score"], "sendManually": false},
      {"id": "tops.c", "score": ["Longs", "longs.score"], "sendManually": false}]}}})"}}}};

  // Set in the constructor, so it already holds when a test calls StartUp.
  Leaderboards() { client.Server()->fullRequest = false; }
};

TEST_F(Leaderboards, ThreeOfThemAreOneStepOfTheStartUp) {
  MessageRecorder messages(StaticType::UI);
  client.StartUp();
  EXPECT_EQ(client.TakeCalls("GetLeaderboard").size(), 3u);
  std::vector<float> fromTitleData;
  for (const auto& [message, parameters] : messages.Entries()) {
    // Keeps the messages whose flag is true and whose progress has reached 0.4. The three reads
    // together may account for one step only, so four values remain, not six.
    if (message == Message::LoadingProgress && parameters.Get<bool>() && parameters.Get<float>() >= 0.4f)
      fromTitleData.push_back(parameters.Get<float>());
  }
  EXPECT_THAT(fromTitleData, testing::ElementsAre(0.4f, 0.6f, 0.8f, 1.f));
  // Nobody has a score yet, and -1 stands for a player without a place.
  EXPECT_EQ(Top()->Place(), -1);
}

TEST_F(Leaderboards, TheGameStartsWithoutThoseThatFailAndReadsThemLater) {
  engine::ExpectedError error("GetTops Failure!", 3);
  // The first three GetLeaderboard calls fail, which are those of the start, one for each top. The
  // name is compared first, so other calls don't use up the counter. The lambda is mutable because
  // it counts in its own copy.
  client.trouble = [left = 3](const BackendClient::Call& call) mutable {
    return BackendClient::Trouble{.fails = call.name == "GetLeaderboard" && left-- > 0};
  };
  client.StartUp();
  EXPECT_THAT(Top()->Members()->Items(), testing::IsEmpty());
  // Puts a score on the server without the client's knowledge, so the row below can only come from
  // a later read.
  client.OnServer([](engine::store::Transaction& call) {
    engine::store::Leaderboards::Set(call, call.caller, "tops.a", 2);
  });
  client.Skip(31);
  EXPECT_EQ(Top()->Members()->Items().size(), 1u);
}

TEST_F(Leaderboards, AScoreIsSentAsPowerAndMantissaAtMostEveryTwoMinutes) {
  client.StartUp();
  client.Server()->GetTops();  // and the older request stops sending
  // Both changes fall into one waiting time. Only the last is sent, after 120 seconds: nothing has
  // gone out at 100, one call at 125.
  Score(7);
  Score(12345);
  client.Skip(100);
  EXPECT_THAT(client.TakeCalls("UpdateStatistics"), testing::IsEmpty());
  client.Skip(25);
  EXPECT_EQ(client.TakeCalls("UpdateStatistics").size(), 1u);
  ASSERT_EQ(Top()->Place(), 0);
  // 12345 is 1.2345 times 10 to the 4th. The power is 4, the mantissa 1234 in thousandths, and the
  // last digit is lost on the way.
  EXPECT_EQ(Top()->Members()->Me()->Score(), 12340);

  Score(99999);
  client.Skip(100);
  EXPECT_THAT(client.TakeCalls("UpdateStatistics"), testing::IsEmpty());
  client.Skip(25);
  // The mantissa is cut and not rounded. 99999 gives 9999 and comes back as 99990, whereas
  // rounding would lift it to 100000.
  EXPECT_EQ(Top()->Members()->Me()->Score(), 99990);
  client.TakeCalls();
  client.Skip(250);
  EXPECT_THAT(client.TakeCalls("UpdateStatistics"), testing::IsEmpty()) << "without a change";
}

TEST_F(Leaderboards, EachTournamentGetsAnUnchangedScoreOnceHoweverLateItsReadsAre) {
  engine::TitleSettings title = client.Backend().Title();
  // Works on a copy of the title, so the new period counts only after SetTitle.
  title.resetPeriods.set("tops.a", 3600);
  client.Backend().SetTitle(title);
  client.Server()->timer = 5;
  // Each reply takes three seconds while the reads come at short intervals, so a late reply can
  // describe the tournament before the reset.
  client.trouble = [](const BackendClient::Call&) { return BackendClient::Trouble{.delay = 3}; };
  client.StartUp(60);
  client.Skip(60);
  EXPECT_EQ(client.TakeCalls("UpdateStatistics").size(), 1u);
  // An hour later the next tournament runs. The score hasn't changed, but the new table doesn't
  // have it yet, so it has to be sent once more, and only once in spite of the additional reader.
  client.Skip(3600);
  const Ref<PlayfabGetTopsRequest> reader = New<PlayfabGetTopsRequest>(0, false, 10);
  reader->GetTopRequest("tops.a");
  client.Skip(60);
  EXPECT_EQ(client.TakeCalls("UpdateStatistics").size(), 1u);
}

TEST_F(Leaderboards, AScoreThatDidNotReachTheBackendIsSentAgain) {
  client.StartUp();
  // Just the first attempt to send fails. The score isn't set again, so the second attempt has to
  // come from the client itself.
  client.trouble = [left = 1](const BackendClient::Call& call) mutable {
    return BackendClient::Trouble{.fails = call.name == "UpdateStatistics" && left-- > 0};
  };
  Score(12345);
  client.Skip(130);
  EXPECT_EQ(Top()->Place(), 0);
}

TEST_F(Leaderboards, AScoreThatStillWaitsAtTheEndIsSent) {
  client.StartUp();
  client.TakeCalls();
  Score(12345);
  // Quits long before the two minutes are over. The waiting score goes out during the shutdown, as
  // power 4 and mantissa 1234.
  client.scenes.Quit();
  EXPECT_THAT(client.TakeCalls("UpdateStatistics"),
              testing::ElementsAre("UpdateStatistics tops.a=4 tops.a_number=1234"));
}

TEST_F(Leaderboards, RowsGoByTheirFullScoreAndNoneIsLeftOver) {
  client.StartUp();
  // All three have the power 2, so the mantissa decides: 9990 gives 9.99 times 100, which is 999,
  // and 1000 gives 100. The backend sent them in the opposite order, and the places from 40 on are
  // dealt out again after sorting.
  EXPECT_THAT(Rows({{2, 0}, {2, 1000}, {2, 9990}}), testing::ElementsAre("40: 999", "41: 100", "42: 0"));
  EXPECT_THAT(Rows({{1, 5000}}), testing::ElementsAre("40: 50"));
  EXPECT_THAT(Rows({}), testing::IsEmpty());
  // The lowest possible power must give 0 and not upset the calculation or the order.
  EXPECT_THAT(Rows({{1, 5000}, {INT32_MIN, 0}}), testing::ElementsAre("40: 50", "41: 0"));
}

TEST_F(Leaderboards, AFinishedVersionThatCouldNotBeReadIsAskedForAgainUntilItIs) {
  client.StartUp();
  Top()->RewardedVersion = 3;
  // Empties the list of calls, asks for the tops and counts the requests for version 3 of tops.a
  // within two seconds.
  const auto asked = [&] {
    client.TakeCalls();
    client.Server()->GetTops();
    client.Skip(2);
    return std::ranges::count(client.TakeCalls(), "GetLeaderboard tops.a 3");
  };
  {
    engine::ExpectedError error("GetTops Failure!");
    client.trouble = [](const BackendClient::Call& call) {
      return BackendClient::Trouble{.fails = call.details == "tops.a 3"};
    };
    // The failed read must not mark the version as done. It is asked for again in the next round,
    // and after that success no more.
    EXPECT_EQ(asked(), 1);
  }
  client.trouble = [](const BackendClient::Call&) { return BackendClient::Trouble{}; };
  EXPECT_EQ(asked(), 1);
  EXPECT_EQ(asked(), 0);
}

TEST_F(Leaderboards, ATabThatIsChosenAgainWhileItClosesStaysOpen) {
  client.StartUp();
  Rows({{1, 5000}, {1, 4000}});
  engine::SceneObject* tab = client.Make(R"({"Rectangle": {}, "Group": {},
    "UTView": {"sets": [["Close", [["Alpha", "Entire", {"x": 0}, 0.2]]]]},
    "PanelTop": {"tabID": "a", "topInfo": ["Tops", "tops.a"], "viewPanel": ".", "noRateItemsPlace": "Empty",
                 "itemsMembersPlace": "Rows"},
    "children": {"Rows": {"Rectangle": {}}, "Empty": {"Rectangle": {}}}})");
  // Shows the tab with this id and hides the others, as a click on a tab button would, then lets
  // the given time pass.
  const auto choose = [&](const std::string& id, double seconds) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowTab, {id});
    client.Run(seconds);
  };
  // The fade takes 0.2 seconds, so after 0.1 the tab is half closed. Choosing it again must also
  // cancel the end of that fade, which would otherwise switch the tab off within the next 0.5
  // seconds.
  choose("b", 0.1);
  choose("a", 0.5);
  EXPECT_TRUE(tab->IsActive());
  EXPECT_FALSE(tab->Get<PanelTop>()->noRateItemsPlace->object->IsActive());
  choose("b", 0.5);
  EXPECT_FALSE(tab->IsActive());
}

TEST_F(Leaderboards, APanelThatWasOpenedEmptyShowsTheRowsThatComeLaterByPlaceAndNamesAsTyped) {
  client.StartUp();
  engine::SceneObject* tab = client.Make(R"({"Rectangle": {},
    "PanelTop": {"tabID": "a", "topInfo": ["Tops", "tops.a"], "noRateItemsPlace": "Empty", "itemsMembersPlace": "Rows"},
    "children": {"Rows": {}, "Empty": {}}})");
  EXPECT_TRUE(tab->Get<PanelTop>()->noRateItemsPlace->object->IsActive());

  std::vector<engine::LeaderboardEntry> entries(2);
  // This entry has no mantissa and so a score of 0, while the second has 5000 and scores 5. The
  // second therefore comes first, although neither is given a position.
  entries[0].displayName = std::string(100'000, 'x');
  entries[1].displayName = "<b>'Ben'\n\"2\"";
  entries[1].statistics.set("tops.a_number", 5000);
  PlayfabGetTopsRequest::FillTop(Top(), entries);
  // Leaving the tab and coming back makes the panel build its rows. It has no fade here, so no
  // time needs to pass.
  for (const std::string id : {"b", "a"}) ExtensionsBase::Reaction(StaticType::UI, Message::ShowTab, {id});
  std::vector<std::string> rows;
  for (ItemTopEvent* row : tab->GetAllBelow<ItemTopEvent>())
    rows.push_back(row->textPlayerPosition->Text() + " " + row->textPlayerName->Text());
  // Places are shown from 1. Names keep their tags and quotes, the line break becomes a space, and
  // the long name ends after 64 letters.
  EXPECT_THAT(rows, testing::ElementsAre("1 <b>'Ben' \"2\"", "2 " + std::string(64, 'x')));
  EXPECT_FALSE(tab->Get<PanelTop>()->noRateItemsPlace->object->IsActive());
}

TEST_F(Leaderboards, TheRefreshButtonShowsWhatOthersHaveReached) {
  client.StartUp();
  engine::SceneObject* tab = client.Make(R"({"Rectangle": {},
    "PanelTop": {"topInfo": ["Tops", "tops.a"], "itemsMembersPlace": "Rows", "buttonRefreshList": "Refresh"},
    "children": {"Rows": {}, "Refresh": {"Image": {}, "Button": {}}}})");
  client.OnServer([](engine::store::Transaction& call) {
    engine::store::Leaderboards::Set(call, call.caller, "tops.a", 2);
  });
  // The server has the score already, but without a request the panel can't know of it.
  EXPECT_THAT(tab->GetAllBelow<ItemTopEvent>(), testing::IsEmpty());
  tab->GetBelow<engine::Button>()->clicked();
  client.Run(0.3);
  EXPECT_EQ(tab->GetAllBelow<ItemTopEvent>().size(), 1u);
}

TEST_F(Leaderboards, TheEndOfATournamentIsRemindedOfOnceARequest) {
  // Created before StartUp, so that reminders sent during the start would be recorded too.
  auto* service = engine::SceneObject::Create("Reminders")->Add<ReminderRecorder>();
  client.StartUp();
  EXPECT_THAT(service->reminders, testing::IsEmpty());  // none of them is ever reset

  engine::TitleSettings title = client.Backend().Title();
  // Two tournaments end at the same time, but the request may leave only one reminder. Its 60
  // minutes are the 3600 seconds of the period.
  for (const char* id : {"tops.a", "tops.b"}) title.resetPeriods.set(id, 3600);
  client.Backend().SetTitle(title);
  client.Server()->GetTops();  // a moment past the hour
  client.Run(0.1);
  EXPECT_THAT(service->reminders,
              testing::ElementsAre(
                  "notifications_tournament|The tournament is over|See which place you have taken.|60"));
}

TEST_F(Leaderboards, TheWayToThemIsPreviewedAndThenOpenedByRank) {
  // Keeps a new rank from requesting a page of its own, since the test counts the pages requested.
  engine::SceneObject::Create("Ranks")->Add<RankSystem>()->callPageOnLevelUp = Page::None;
  client.StartUp();
  const auto make = [&] {
    return client
        .Make(R"({"Rectangle": {},
      "TopChecker": {"dataId": "features.tops", "dataPreviewId": "features.preview", "dataTopId": "tops.a",
                     "PreviewTransf": "Preview", "FinalTransf": "Final", "captionText": "Place"},
      "children": {"Preview": {}, "Final": {}, "Place": {"Label": {"text": "?"}}}})")
        ->Get<TopChecker>();
  };
  // Joins both names, so that a checker showing both at once gives "previewfinal" and fails the
  // comparison.
  const auto shown = [](TopChecker* checker) {
    return std::string(checker->PreviewTransf->IsActive() ? "preview" : "") +
           (checker->FinalTransf->IsActive() ? "final" : "");
  };
  const auto congratulations = [](const MessageRecorder& messages) {
    return std::ranges::count_if(messages.Texts(), [](const std::string& text) {
      return text.starts_with("RequestPage CongratulationFeature, UI/Icons/Cup");
    });
  };
  MessageRecorder messages(StaticType::UI);
  TopChecker* checker = make();
  // 9 experience is one short of rank 1, 10 reaches it and opens the preview, and 20 reaches rank
  // 2 and opens the tops. The count at the head of the loop shows that the preview brings no
  // congratulation.
  for (auto [experience, expected] : {std::pair(9., ""), {10., "preview"}, {20., "final"}}) {
    EXPECT_EQ(congratulations(messages), 0);
    ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.experience")->Set(experience);
    client.Run(0.2);
    EXPECT_EQ(shown(checker), expected) << experience;
  }
  // A checker that is built after the opening shows the final state at once and must not
  // congratulate a second time.
  EXPECT_EQ(shown(make()), "final");
  client.Run(0.2);
  EXPECT_EQ(congratulations(messages), 1);

  engine::LeaderboardEntry me;
  me.playerId = client.PlayerId();
  me.position = 6;
  PlayfabGetTopsRequest::FillTop(Top(), {me});
  // Filling the top alone doesn't touch the caption. It changes with Enter, and position 6,
  // counted from 0, is then shown as 7.
  EXPECT_EQ(checker->captionText->Text(), "?");
  Top()->Enter();
  EXPECT_EQ(checker->captionText->Text(), "7");
}

TEST(TopPreview, AClickMakesItsIconSwellAndReturn) {
  TestClient client;
  auto* preview = client
                      .Make(R"({"Rectangle": {}, "Image": {}, "Button": {},
    "TopPreview": {"button": ".", "levelIcon": "Icon"}, "children": {"Icon": {}}})")
                      ->Get<TopPreview>();
  preview->button->clicked();
  float largest = 0;
  // Follows the icon frame by frame, because the peak lies between click and end. Within 15 frames
  // it has to reach about 1.2 and be back at exactly its old size, and the tolerance allows for a
  // peak that falls between two frames.
  for (int32_t frame = 0; frame < 15; frame++) {
    client.driver.Frame();
    largest = std::max(largest, preview->levelIcon->LocalScale().x);
  }
  EXPECT_NEAR(largest, 1.2f, 0.01f);
  EXPECT_FLOAT_EQ(preview->levelIcon->LocalScale().x, 1);
}

TEST(TransformMapper, ScrollsToThePlayersRow) {
  // 1 is the top of the list and 0 its end. Of 100 rows the first gives 1, and row 90 already
  // gives 0, since the rows after it fit into view with it.
  for (auto [row, position] : {std::pair{0, 1.f}, {1, 0.94f}, {89, 0.06f}, {90, 0.f}})
    EXPECT_NEAR(TransformMapper::ScrollPosition(row, 100), position, 1e-5);
}

}  // namespace
}  // namespace Morvik
