#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "online/backend/PlayFabAPI.h"
#include "online/leaderboards/DataMember.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/PlayfabGetTopsRequest.h"
#include "online/leaderboards/views/PanelTop.h"
#include "online/leaderboards/views/TransformMapper.h"
#include "tests/support/BackendGame.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"

namespace Morvik {

class TopsContainer : public BackendContainer {
 public:
  Ref<ReferenceTops> tops;
  Ref<ReferenceMembers> members;
  static void Describe(engine::Type& type) {
    type.Field("tops", &TopsContainer::tops);
    type.Field("members", &TopsContainer::members);
  }
};
ENGINE_TYPE(TopsContainer)

class TopsProfile : public BackendProfile {
 public:
  Ref<DataTops> tops = Own<DataTops>("tops");
};
ENGINE_TYPE(TopsProfile)

namespace {

class Leaderboards : public testing::Test {
 protected:
  static DataTop* Top() { return ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.a"); }
  static void Score(int64_t value) { As<DataLong>(Top()->Reference()->DataScore())->Set(value); }
  // Of a reply from position 40 on: powers, with their mantissas where these aren't 0.
  static std::vector<std::string> Rows(const std::vector<std::pair<int32_t, int32_t>>& scores) {
    std::vector<engine::LeaderboardEntry> entries;
    for (auto [power, mantissa] : scores) {
      engine::LeaderboardEntry entry;
      entry.value = power;
      entry.position = 40 + static_cast<int32_t>(entries.size());
      if (mantissa != 0) entry.statistics.set("tops.a_number", mantissa);
      entries.push_back(entry);
    }
    PlayfabGetTopsRequest::FillTop(Top(), entries);
    std::vector<std::string> rows;
    for (DataMember* row : Top()->Members()->ItemsOf<DataMember>())
      rows.push_back(engine::Text::Format("{0}: {1}", row->Place, row->Score()));
    return rows;
  }

  BackendClient client{{.files = {{"System/Profile.json", R"({"TopsProfile": {"waitForServer": true}})"},
                                  {"SystemInstantiator/ReferencesContainer.json", R"({"TopsContainer": {
    "template": "common:SystemInstantiator/ReferencesContainer",
    "resources": {"items": ["...", {"id": "resources.keys"}, {"id": "resources.gems"}]},
    "longs": {"items": ["...", {"id": "longs.score"}]},
    "tutorials": {"items": [{"id": "tutorials.main"}]},
    "units": {"type": "Units"}, "abilities": {"type": "Abilities"},
    "members": {"items": [{"id": "members.usual"}]},
    "tops": {"items": [{"id": "tops.a", "score": ["Longs", "longs.score"], "updateOnChange": true},
      {"id": "tops.b", "score": ["Longs", "longs.score"], "sendManually": false},
      {"id": "tops.c", "score": ["Longs", "longs.score"], "sendManually": false}]}}})"}}}};

  Leaderboards() { client.Server()->fullRequest = false; }
};

TEST_F(Leaderboards, ThreeOfThemAreOneStepOfTheStartUp) {
  MessageRecorder messages(StaticType::UI);
  client.StartUp();
  EXPECT_EQ(client.TakeCalls("GetLeaderboard").size(), 3u);
  std::vector<float> fromTitleData;
  for (const auto& [message, parameters] : messages.Entries()) {
    if (message == Message::LoadingProgress && parameters.Get<bool>() && parameters.Get<float>() >= 0.4f)
      fromTitleData.push_back(parameters.Get<float>());
  }
  EXPECT_THAT(fromTitleData, testing::ElementsAre(0.4f, 0.6f, 0.8f, 1.f));
  EXPECT_EQ(Top()->Place(), -1);
}

TEST_F(Leaderboards, AScoreIsSentAsPowerAndMantissaAtMostEveryTwoMinutes) {
  client.StartUp();
  Score(7);
  client.Skip(121);
  EXPECT_THAT(client.TakeCalls("UpdateStatistics"), testing::IsEmpty());
  Score(12345);
  Score(99999);
  client.Skip(2);
  EXPECT_EQ(client.TakeCalls("UpdateStatistics").size(), 1u);
  ASSERT_EQ(Top()->Place(), 0);
  EXPECT_EQ(Top()->Members()->Me()->Score(), 12340);
}

TEST_F(Leaderboards, RowsGoByTheirFullScoreAndNoneIsLeftOver) {
  client.StartUp();
  EXPECT_THAT(Rows({{2, 0}, {2, 1000}, {2, 9990}}), testing::ElementsAre("40: 999", "41: 100", "42: 0"));
  EXPECT_THAT(Rows({{1, 5000}}), testing::ElementsAre("40: 50"));
  EXPECT_THAT(Rows({}), testing::IsEmpty());
  EXPECT_THAT(Rows({{1, 5000}, {INT32_MIN, 0}}), testing::ElementsAre("40: 50", "41: 0"));
}

TEST_F(Leaderboards, AFinishedVersionThatCouldNotBeReadIsAskedForAgainUntilItIs) {
  client.StartUp();
  Top()->RewardedVersion = 3;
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
  const auto choose = [&](const std::string& id, double seconds) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowTab, {id});
    client.Run(seconds);
  };
  choose("b", 0.1);
  choose("a", 0.5);
  EXPECT_TRUE(tab->IsActive());
  EXPECT_FALSE(tab->Get<PanelTop>()->noRateItemsPlace->object->IsActive());
  choose("b", 0.5);
  EXPECT_FALSE(tab->IsActive());
}

TEST(TransformMapper, ScrollsToThePlayersRow) {
  for (auto [row, position] : {std::pair{0, 1.f}, {1, 0.94f}, {89, 0.06f}, {90, 0.f}})
    EXPECT_NEAR(TransformMapper::ScrollPosition(row, 100), position, 1e-5);
}

}  // namespace
}  // namespace Morvik
