/*
 * Follows friend requests and squad invitations from one player to another, then checks the panels
 * that show them and the handling of malformed replies. Two clients share one backend store, so
 * what Anna publishes reaches Ben when his next periodic request asks for it, and his answer goes
 * back the same way. Friends::Publish starts an action, Run and Skip let requests and periods
 * pass, and TakeCalls hands over the calls made since it was last used. The panel tests need no
 * second player: they publish the action themselves and press the buttons.
 */
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/files/JsonHelper.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextInput.h"
#include "online/backend/PlayFabAPI.h"
#include "online/backend/data/PlayFabPeriodicRequest.h"
#include "online/friends/Friends.h"
#include "online/friends/IFriendsManager.h"
#include "online/friends/IInvite.h"
#include "online/friends/items/ItemFriendList.h"
#include "online/friends/panels/PanelFriendRequest.h"
#include "online/friends/requests/PlayFabGetFriendsRequest.h"
#include "tests/support/BackendGame.h"
#include "tests/support/MessageRecorder.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {
namespace {

// Two players in the menus.
class Invites : public testing::Test {
 protected:
  struct Player : BackendClient {
    // The device decides the account: a second Player with the same store and device logs in as
    // the same person, which the tests use to see what was really stored.
    Player(const std::shared_ptr<engine::BackendStore>& store, const std::string& device)
        : BackendClient({.store = store, .device = device}) {
      StartUp();
    }
  };

  // Declared before the players, because members are built in this order and both take the store
  // in their initialisers. Ben is built last, and his steps run without a Scope, while Anna's are
  // wrapped in one.
  const std::shared_ptr<engine::BackendStore> store = std::make_shared<engine::BackendStore>();
  Player anna{store, "anna"};
  Player ben{store, "ben"};
};

TEST_F(Invites, AFriendRequestIsOfferedOnceAndAnsweredOnce) {
  {
    engine::Client::Scope scope(anna);
    anna.Run(0.1);  // the first period has found no squad
    anna.Me()->Group()->SetId("hers");
    anna.Server()->SetSendPeriodic(false);
    // The id goes in as a player might type it, in lower case and with a space behind it. The call
    // below has to carry it trimmed and in its proper case.
    Friends::Publish(
        {FriendsActionType::PlayerAddFriendRequest, engine::Text::ToLower(ben.PlayerId()) + " "});
    anna.Run(0.1);
    EXPECT_THAT(anna.TakeCalls("InviteRequest"),
                testing::ElementsAre(R"(InviteRequest {"UserId":")" + ben.PlayerId() +
                                     R"(","Type":"Friend","NewAPI":true,"squad":"hers"})"));
    EXPECT_EQ(anna.Me()->Friends()[ben.PlayerId()]->NetworkState(), PlayerNetworkState::InMenu);
  }
  MessageRecorder messages(StaticType::UI);
  // Drops the calls of Ben's start, so that the count below covers just the 61 seconds.
  ben.TakeCalls();
  ben.Skip(61);
  // A period lasts 20 seconds, so 61 seconds hold three of them, at about 20, 40 and 60. All three
  // replies can bring the same request, yet there must be one invite and one alert.
  EXPECT_EQ(ben.TakeCalls("Periodic").size(), 3u);
  EXPECT_EQ(ben.Me()->Invites().size(), 1u);
  ASSERT_EQ(messages.Count(Message::Alert), 1);
  auto* box = messages.Last(Message::Alert).Get<MessageBoxParams>();
  EXPECT_EQ(box->ShowTime(), 10);

  // The invite is accepted directly and then once more through the alert's first button. Only one
  // InviteAccept may go out, whichever way the answer was given.
  ben.Me()->Invites()[anna.PlayerId()]->Accept();
  box->Buttons()[0]->OnClick()();
  ben.Skip(21);
  EXPECT_THAT(ben.TakeCalls("InviteAccept"),
              testing::ElementsAre(R"(InviteAccept {"Type":"Friend","UserId":")" + anna.PlayerId() +
                                   R"(","NewAPI":true})"));
  EXPECT_TRUE(ben.Me()->Invites().empty());
  EXPECT_EQ(ben.Me()->Friends()[anna.PlayerId()]->NetworkState(), PlayerNetworkState::InMenu);

  // Both log in afresh and find each other, so the friendship is on the backend on both sides and
  // not just in the memory of the first two clients. The first pair names the type of the list,
  // and the second is converted to it.
  for (auto [device, other] : {std::pair("ben", anna.PlayerId()), {"anna", ben.PlayerId()}}) {
    Player again(store, device);
    again.Run(0.1);
    ASSERT_TRUE(again.Me()->Friends().contains(other)) << device;
    EXPECT_EQ(again.Me()->Friends()[other]->NetworkState(), PlayerNetworkState::InMenu) << device;
  }
}

TEST_F(Invites, AFriendRequestHidesNoInvitationToASquad) {
  {
    engine::Client::Scope scope(anna);
    anna.Run(0.1);
    Friends::Publish({FriendsActionType::PlayerAddFriendRequest, ben.PlayerId()});
    // Both invitations come from the same sender. If they were kept under her id alone, one would
    // replace the other and the size below would be 1.
    Friends::Publish({FriendsActionType::GroupAdd, ben.PlayerId()});
    anna.Run(0.1);
  }
  ben.Skip(21);
  ASSERT_EQ(ben.Me()->Invites().size(), 2u);
  // Walks over a copy, because Accept takes the invite out of the map, which would invalidate the
  // iteration over the original.
  for (const auto& [key, invite] : engine::Map(ben.Me()->Invites())) invite->Accept();
  EXPECT_TRUE(ben.Me()->Invites().empty());
  EXPECT_TRUE(ben.Me()->Friends().contains(anna.PlayerId()));
  // Anna has given her squad no id here, so it goes by her own player id.
  EXPECT_EQ(ben.Me()->Group()->Id(), anna.PlayerId());
}

TEST_F(Invites, WhoIsRemovedWhileTheListIsFetchedDoesNotComeBack) {
  engine::Client::Scope scope(anna);
  Friends::Publish({FriendsActionType::PlayerAddFriendRequest, ben.PlayerId()});
  anna.Run(0.1);
  ASSERT_TRUE(anna.Me()->Friends().contains(ben.PlayerId()));
  // The fetch is started first and no time runs before the removal. The list may therefore still
  // contain Ben when it arrives, and it must not put him back.
  New<PlayFabGetFriendsRequest>()->Do();
  Friends::Publish({FriendsActionType::PlayerRemoveFriendRequest, ben.PlayerId()});
  anna.Run(0.1);
  EXPECT_FALSE(anna.Me()->Friends().contains(ben.PlayerId()));
}

TEST_F(Invites, WhoIsRejectedIsNoFriendAndAsksNoMore) {
  {
    engine::Client::Scope scope(anna);
    Friends::Publish({FriendsActionType::PlayerAddFriendRequest, ben.PlayerId()});
    anna.Run(0.1);
  }
  MessageRecorder messages(StaticType::UI);
  ben.Skip(61);
  ASSERT_TRUE(ben.Me()->Invites().contains(anna.PlayerId()));
  ben.TakeCalls();
  ben.Me()->Invites()[anna.PlayerId()]->Reject();
  // The alert is still open after the rejection. Its second button is the one that rejects, and
  // pressing it must not send a second InviteReject.
  messages.Last(Message::Alert).Get<MessageBoxParams>()->Buttons()[1]->OnClick()();  // too late
  // Three more periods pass, in which the rejected request must not raise another alert.
  ben.Skip(61);
  EXPECT_THAT(ben.TakeCalls("InviteReject"),
              testing::ElementsAre(R"(InviteReject {"Type":"Friend","UserId":")" + anna.PlayerId() + "\"}"));
  EXPECT_TRUE(ben.Me()->Invites().empty());
  EXPECT_FALSE(ben.Me()->Friends().contains(anna.PlayerId()));
  EXPECT_EQ(messages.Count(Message::Alert), 1);
}

TEST(FriendsPanels, ARequestOpensOnItsOwnActionAndPublishesTheAnswerWithTheId) {
  using enum FriendsActionType;
  BackendClient client;
  client.StartUp();
  // Both panels share one class and differ in the action that opens them and the two they publish.
  for (auto [name, opensOn, yes, no] :
       {std::tuple("PanelFriendInviteRequest", FriendInviteRequest, FriendAccept, FriendReject),
        {"PanelGroupInviteRequest", GroupInviteRequest, GroupAccept, GroupReject}}) {
    engine::SceneObject* object = client.Make(R"({"Rectangle": {}, ")" + std::string(name) + R"(":
      {"buttonAccept": "Yes", "buttonReject": "No"},
      "children": {"Yes": {"Image": {}, "Button": {}}, "No": {"Image": {}, "Button": {}}}})");
    auto* panel = object->Get<PanelFriendRequest>();
    for (auto [button, answer] : {std::pair(panel->buttonAccept, yes), {panel->buttonReject, no}}) {
      // An action of another kind closes the panel or leaves it closed. It also carries another
      // player, so an answer with the id A would show that the panel kept the wrong one.
      Friends::Publish({Remove, Friends::PlayerOf("A", "Anna")});
      EXPECT_FALSE(object->IsActive());
      Friends::Publish({opensOn, Friends::PlayerOf("B", "Ben")});
      EXPECT_TRUE(object->IsActive());
      // Created after the opening action, so what it records is the answer and not the request.
      MessageRecorder messages(StaticType::UI);
      button->clicked();
      client.Run(0.3);
      EXPECT_EQ(messages.Last(Message::FriendsAction).Get<FriendsActionType>(), answer);
      EXPECT_EQ(messages.Last(Message::FriendsAction).Get<std::string>(), "B");
      EXPECT_FALSE(object->IsActive());
    }
  }
}

TEST(FriendsPanels, AnAlertAndANameCardShowWhatTheirActionCarriesUntilTheyAreClosed) {
  using enum FriendsActionType;
  BackendClient client;
  client.StartUp();
  // Builds a panel whose Close view fades out over 0.2 seconds. The names in the JSON refer to
  // children, and the dot to the object itself.
  const auto make = [&](const std::string& panel, const std::string& label) {
    return client.Make(
        R"({"Rectangle": {}, "Group": {}, "UTView": {"sets": [["Close", [["Alpha", "Entire", {"x": 0}, 0.2]]]]},
      ")" +
        panel + R"(": {"viewPanel": ".", "buttonClose": "Close", ")" + label + R"(": "Text"},
      "children": {"Text": {"Label": {}}, "Close": {"Image": {}, "Button": {}}}})");
  };
  engine::SceneObject* alert = make("PanelFriendAlerts", "textFriendAlert");
  engine::SceneObject* card = make("PanelFriendInvite", "textFriendName");
  // The name keeps its tags and quotes as typed, but its line break becomes a space.
  const std::tuple<Params, engine::SceneObject*, std::string> cases[] = {
      {{Alert, "The squad is full"}, alert, "The squad is full"},
      {{ShowInfo, Friends::PlayerOf("B", "<b>\"Ben\"\n2")}, card, "<b>\"Ben\" 2"}};
  for (const auto& [action, panel, text] : cases) {
    Friends::Publish(action);
    // Both panels exist all the time, so this also shows that neither opens on the other's action.
    EXPECT_EQ(alert->IsActive(), panel == alert);
    EXPECT_EQ(card->IsActive(), panel == card);
    EXPECT_EQ(panel->GetBelow<engine::TextGraphic>()->Text(), text);
    panel->GetBelow<engine::Button>()->clicked();
    // Longer than the fade of 0.2 seconds, after which the panel is switched off.
    client.Run(0.5);
    EXPECT_FALSE(panel->IsActive());
  }
}

TEST(FriendsPanels, TheListOffersWhoIsInTheMenusAndFiltersByNameOrId) {
  BackendClient client;
  client.StartUp();
  for (auto [id, name, isOnline] :
       {std::tuple("A1", "Anna", true), {"B2", "Борис", true}, {"C3", "Hanna", true}, {"D4", "Anne", false}})
    client.Me()->Friends().set(id, Friends::PlayerOf(id, name, isOnline));
  engine::SceneObject* list = client.Make(R"({"Rectangle": {},
    "PanelFriendList": {"itemsFriendListPlace": "Rows", "inputFieldFriendName": "Filter", "toFriendsLabel": "More"},
    "children": {"Rows": {}, "More": {"Label": {}}, "Filter": {"template": "UI/Widgets/TextField"}}})");
  Friends::Publish({FriendsActionType::ShowList});
  // Case is ignored, in Cyrillic too, and "c3" finds Hanna by her id. Anne matches "ANN" but is
  // offline, so she is missing there and also under the empty filter, which lists the other three.
  for (auto [typed, expected] : {std::pair("ANN", "Anna Hanna "),
                                 {"бор", "Борис "},
                                 {"c3", "Hanna "},
                                 {"?", ""},
                                 {"", "Anna Борис Hanna "}}) {
    list->GetBelow<engine::TextInput>()->changed(typed);
    std::string shown;
    for (ItemFriendList* row : list->GetAllBelow<ItemFriendList>()) shown += row->PlayerName() + " ";
    EXPECT_EQ(shown, expected) << typed;
  }

  const std::string english = client.driver.Text("More");
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  // The label is written anew when the list is shown, so a change of language takes effect with
  // this action.
  Friends::Publish({FriendsActionType::ShowList});
  EXPECT_NE(client.driver.Text("More"), english);
}

TEST(FriendsManager, IsFoundUnderItsKey) {
  BackendClient client;
  EXPECT_FALSE(ExtensionsBase::Exists(StaticType::FriendsManager));
  client.Make(R"({"FriendsManager": {}})");
  EXPECT_TRUE(As<IFriendsManager>(ExtensionsBase::Instance(StaticType::FriendsManager)));
}

TEST(FriendsManager, RubbishIsSkippedAndNamesAreTamed) {
  BackendClient client;
  client.StartUp();
  const engine::LogRecorder log;
  // The reply is handed over directly, without a call to the backend. Three of the five entries
  // have no usable sender id and are dropped, while D survives a wrong Type and TimeStamp.
  New<PlayFabPeriodicRequest>()->OnResult(
      true, JsonHelper::FromJSON(R"({"Invites": {"a": 5, "b": {"Name": "Nobody"}, "c": {"Id": 7},
    "d": {"Id": "D", "Type": [], "TimeStamp": "soon", "Name": "<size=900>{0}\n)" +
                                 std::string(100'000, 'x') +
                                 R"("}, "e": {"Id": "E", "Name": "Player_1798290738.9"}}})"));
  ASSERT_EQ(client.Me()->Invites().size(), 2u);
  EXPECT_EQ(log.Count("names no sender"), 2);
  // A generated name keeps just the last three digits: 1798290738.9 ends in 38.9, which gives 389.
  // The bracket behind it belongs to the markup around the name.
  EXPECT_THAT(client.Me()->Invites()["E"]->Text(), testing::HasSubstr("Player_389<"));
  const std::string text = client.Me()->Invites()["D"]->Text();
  // The empty pair of tags after the first bracket keeps the name from being read as a size tag.
  // The placeholder stays as it is, the line break becomes a space, and 100,000 letters are cut so
  // that the whole text stays under 200.
  EXPECT_THAT(text, testing::HasSubstr("<<b></b>size=900>{0} xx"));
  EXPECT_LT(text.size(), 200u);
}

}  // namespace
}  // namespace Morvik
