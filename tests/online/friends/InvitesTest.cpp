#include "core/messages/Message.h"
#include "data/files/JsonHelper.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "online/backend/PlayFabAPI.h"
#include "online/backend/data/PlayFabPeriodicRequest.h"
#include "online/friends/Friends.h"
#include "online/friends/IInvite.h"
#include "online/friends/panels/PanelFriendRequest.h"
#include "tests/support/BackendGame.h"
#include "tests/support/MessageRecorder.h"
#include "ui/common/messages/MessageBoxParams.h"

namespace Morvik {
namespace {

TEST(Invites, AFriendRequestIsOfferedOnceAndAnsweredOnce) {
  const auto store = std::make_shared<engine::BackendStore>();
  BackendClient anna({.store = store, .device = "anna"});
  anna.StartUp();
  BackendClient ben({.store = store, .device = "ben"});
  ben.StartUp();
  {
    engine::Client::Scope scope(anna);
    Friends::Publish({FriendsActionType::PlayerAddFriendRequest, ben.PlayerId()});
    anna.Run(0.1);
    EXPECT_EQ(anna.Me()->Friends()[ben.PlayerId()]->NetworkState(), PlayerNetworkState::InMenu);
  }
  MessageRecorder messages(StaticType::UI);
  ben.Skip(61);
  ASSERT_EQ(messages.Count(Message::Alert), 1);
  auto* box = messages.Last(Message::Alert).Get<MessageBoxParams>();
  EXPECT_EQ(box->ShowTime(), 10);

  ben.Me()->Invites()[anna.PlayerId()]->Accept();
  box->Buttons()[0]->OnClick()();
  ben.Skip(21);
  EXPECT_THAT(ben.TakeCalls("InviteAccept"),
              testing::ElementsAre(R"(InviteAccept {"Type":"Friend","UserId":")" + anna.PlayerId() +
                                   R"(","NewAPI":true})"));
  EXPECT_TRUE(ben.Me()->Invites().empty());

  BackendClient again({.store = store, .device = "ben"});
  again.StartUp();
  again.Run(0.1);
  ASSERT_TRUE(again.Me()->Friends().contains(anna.PlayerId()));
  EXPECT_EQ(again.Me()->Friends()[anna.PlayerId()]->NetworkState(), PlayerNetworkState::InMenu);
}

TEST(Invites, APanelOpensOnItsOwnActionAndPublishesTheAnswerWithTheId) {
  using enum FriendsActionType;
  BackendClient client;
  client.StartUp();
  for (auto [name, opensOn, yes, no] :
       {std::tuple("PanelFriendInviteRequest", FriendInviteRequest, FriendAccept, FriendReject),
        {"PanelGroupInviteRequest", GroupInviteRequest, GroupAccept, GroupReject}}) {
    engine::SceneObject* object = client.Make(R"({"Rectangle": {}, ")" + std::string(name) + R"(":
      {"buttonAccept": "Yes", "buttonReject": "No"},
      "children": {"Yes": {"Image": {}, "Button": {}}, "No": {"Image": {}, "Button": {}}}})");
    auto* panel = object->Get<PanelFriendRequest>();
    for (auto [button, answer] : {std::pair(panel->buttonAccept, yes), {panel->buttonReject, no}}) {
      Friends::Publish({Remove, Friends::CreatePlayer("A", "Anna")});
      EXPECT_FALSE(object->IsActive());
      Friends::Publish({opensOn, Friends::CreatePlayer("B", "Ben")});
      EXPECT_TRUE(object->IsActive());
      MessageRecorder messages(StaticType::UI);
      button->clicked();
      client.Run(0.3);
      EXPECT_EQ(messages.Last(Message::FriendsAction).Get<FriendsActionType>(), answer);
      EXPECT_EQ(messages.Last(Message::FriendsAction).Get<std::string>(), "B");
      EXPECT_FALSE(object->IsActive());
    }
  }
}

TEST(Invites, RubbishIsSkippedAndNamesAreTamed) {
  BackendClient client;
  client.StartUp();
  New<PlayFabPeriodicRequest>()->OnResult(
      true, JsonHelper::FromJSON(R"({"Invites": {"a": 5, "b": {"Name": "Nobody"}, "c": {"Id": 7},
    "d": {"Id": "D", "Type": [], "TimeStamp": "soon", "Name": "<size=900>{0}\n)" +
                                 std::string(100'000, 'x') + R"("}}})"));
  ASSERT_EQ(client.Me()->Invites().size(), 1u);
  const std::string text = client.Me()->Invites()["D"]->Text();
  EXPECT_THAT(text, testing::HasSubstr("<<b></b>size=900>{0} xx"));
  EXPECT_LT(text.size(), 200u);
}

}  // namespace
}  // namespace Morvik
