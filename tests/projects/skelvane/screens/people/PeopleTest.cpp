/*
 * Acts as players on simulated devices and checks friends, squads, social rewards and
 * leaderboards, both on the pages and on the backend. Players who are to meet share one backend
 * store, and what one sends reaches the other as simulated time goes by. The leaderboard tests
 * write scores straight into the store through OnServer, then restart the device or ask for the
 * tops so that the client notices them. Methods of a player that read static services such as
 * Friends open a Scope on that player first, since several clients live in one test.
 */
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataString.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Device.h"
#include "engine/device/Key.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Leaderboards.h"
#include "engine/scene/Transform.h"
#include "online/backend/IServer.h"
#include "online/backend/items/ReferenceSocialNetwork.h"
#include "online/friends/Friends.h"
#include "online/friends/IInvite.h"
#include "online/friends/items/ItemFriendList.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "tests/projects/skelvane/screens/HubClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

namespace {

// A player with a name, whose backend others share.
class Acquaintance : public HubClient {
 public:
  // The name doubles as the device, which keeps the players of one store apart. The id is read
  // last, after 11 seconds of frames in which the login can finish.
  Acquaintance(const std::shared_ptr<engine::BackendStore>& store, const std::string& name)
      : HubClient({.store = store, .device = name}) {
    ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login")->Set(name);
    Skip(11);
    id = Friends::Me()->Id();
  }

  void Skip(int32_t seconds) {
    // Time passes in quarters of a second, so 11 seconds are 44 frames.
    for (int32_t i = 0; i < 4 * seconds; i++) Frame(0.25);
  }
  // Needs the friends page to be open. The request goes out by the button or by Enter, so one test
  // can cover both ways.
  void Befriend(const std::string& otherId, bool withEnter = false) {
    Scope scope(*this);
    Tap("Own/Add");
    driver.Type(otherId);  // the field has the focus
    if (!withEnter) return Tap("FriendsAdd(Clone)/Window/Send");
    driver.Press(engine::Key::Enter);
    Run(0.4);  // the window fades
  }
  void AwaitInvite() {
    Scope scope(*this);
    // An older invite that is still unanswered would end the wait at once, so it has to be
    // accepted before the next one is awaited.
    RunUntil(
        "an invite arrives", [] { return !Friends::Me()->Invites().empty(); }, [&] { Skip(1); }, 21);
    Run(0.5);
  }
  // The player himself is not counted: in a squad of two each side sees 1, and after it breaks up
  // 0.
  size_t OthersInSquad() {
    Scope scope(*this);
    return Friends::Squad()->Players().size();
  }

  std::string id;
};

TEST(HuntFriends, TwoPlayersBecomeFriendsAndFormASquad) {
  const auto store = std::make_shared<engine::BackendStore>();
  // The markup in Ben's name is deliberate; the list must show it as typed.
  Acquaintance ben(store, "<b>Ben"), cleo(store, "Cleo"), anna(store, "Anna");
  anna.Tap("ToFriends");
  anna.Tap("Own/Copy");
  EXPECT_EQ(anna.Of<engine::Device>().Clipboard(), anna.id);
  {
    // The block limits the expected error to the wrong id, with its warning closed again before
    // the real requests follow.
    engine::ExpectedError error("There is no such player");
    anna.Befriend("nobody");
    EXPECT_EQ(anna.driver.Text("Warning(Clone)/Window/Title"), "No friend was added");
    anna.Tap("Warning(Clone)/Window/Accept");
  }
  anna.Befriend(ben.id);
  // Ben was asked by the button, Cleo is asked by Enter. This order also puts Ben's row first in
  // the list, which the deletion at the end relies on.
  anna.Befriend(cleo.id, true);
  EXPECT_EQ(anna.driver.Text("People/List/Rows/ItemFriend(Clone)/Name"), "<b>Ben");
  anna.Picture("hunt-friends-list");

  ben.AwaitInvite();
  ben.Skip(11);  // its box is gone, its row and its mark are left
  EXPECT_TRUE(ben.driver.IsActive("ToFriends/Mark"));
  ben.Tap("ToFriends");
  ben.Tap("Tabs/Invites");
  ben.Tap("Invites/List/Rows/ItemFriendInvite(Clone)/Accept");
  // The mark goes out with the last invite, not when the page is opened.
  EXPECT_FALSE(ben.driver.IsActive("ToFriends/Mark"));
  ben.Tap("ToHome");

  anna.Tap("ToHome");
  // Lets Anna invite Ben and Ben accept, then checks the squad from both sides. The flag chooses
  // how he answers: from the row on his friends page, after the box of the invite has gone, or
  // straight from that box. Anna must be on the home page, where the slots are.
  const auto formSquad = [&](bool onItsPage) {
    anna.Tap("Slots/ItemFriendSlot(Clone)");
    anna.Picture("hunt-squad-candidates");
    anna.Tap("List/Rows/ItemFriendList(Clone)/Invite");
    anna.driver.Press(engine::Key::Escape);
    anna.Run(0.4);
    EXPECT_FALSE(anna.driver.IsActive("Panels/Candidates"));
    ben.AwaitInvite();
    if (onItsPage) {
      ben.Skip(11);
      ben.Tap("ToFriends");
      ben.Tap("Tabs/Invites");
      ben.Tap("Invites/List/Rows/ItemFriendInvite(Clone)/Accept");
      ben.Run(1);
      EXPECT_EQ(ben.CurrentPage(), Page::Base) << "where the squad meets";
    } else {
      ben.Tap("Answers/First");
    }
    // Anna learns of the answer with a delay, so both sides are compared after 6 more seconds.
    anna.Skip(6);
    EXPECT_EQ(anna.OthersInSquad(), 1u);
    EXPECT_EQ(ben.OthersInSquad(), 1u);
  };
  formSquad(true);
  anna.Skip(25);  // until he no longer counts as invited
  anna.Tap("Slots/ItemFriendSlot(Clone)");
  // He is a friend already, so the panel of a member must not offer to befriend him.
  EXPECT_FALSE(anna.driver.IsActive("Member/Answers/Befriend"));
  anna.Tap("Member/Answers/Dismiss");
  anna.Tap("Answers/First");
  EXPECT_FALSE(anna.driver.IsActive("Panels/Member"));
  // Ben asks for his squad until he hears that he is no longer in it.
  engine::ExpectedError dismissed("The player is not in this group", engine::ExpectedError::anyNumber);
  // The second round shows that a dismissed player can be invited again.
  formSquad(false);
  anna.Tap("Squad/Leave");
  anna.Tap("Answers/First");
  // Ben does nothing himself: he has to find out that Anna left and end up alone.
  ben.Skip(6);
  EXPECT_EQ(ben.OthersInSquad(), 0u);

  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  anna.Tap("ToFriends");
  EXPECT_EQ(anna.driver.Text("People/List/Rows/ItemFriend(Clone)/State"),
            ExtensionMethods::Translate("states_InMenu"));
  // This refers to the living list of children, so it shows the deletion below without being
  // fetched again. Cleo's row is taken beforehand, to be recognised afterwards.
  const auto& rows = anna.driver.Find("People/List/Rows")->transform->Children();
  const Link<engine::Transform> rowOfCleo = rows.back();
  // The path leads to the first row, which is Ben's.
  anna.Tap("People/List/Rows/ItemFriend(Clone)/Delete");
  anna.Tap("Removal/Frame/Answers/Yes");
  EXPECT_THAT(rows, testing::ElementsAre(rowOfCleo.Get()));
}

TEST(HuntSquad, ItsListFindsFriendsByNameAndLeadsToThem) {
  HubClient client;
  client.Tap("Slots/ItemFriendSlot(Clone)");
  client.Picture("hunt-squad-nobody");
  client.Tap("Candidates/Nobody/ToFriends");
  EXPECT_EQ(client.CurrentPage(), Page::Friends);
  client.Tap("ToHome");
  // The friends are put straight into the client's own list, with no requests or invites.
  for (const char* name : {"Anna", "Борис", "Hanna"})
    Friends::Me()->Friends().set(name, Friends::PlayerOf(name, name, true));
  client.Tap("Slots/ItemFriendSlot(Clone)");
  // Joins the names of the active rows in their order, with a space after each; a row the filter
  // hides stays in the scene but is left out.
  const auto shown = [&] {
    std::string names;
    for (auto* row : client.scenes.All<ItemFriendList>()) {
      if (row->object->IsActive()) names += row->PlayerName() + " ";
    }
    return names;
  };
  EXPECT_EQ(shown(), "Anna Борис Hanna ");
  client.Tap("Candidates/Free/Filter");
  client.driver.Type("ann");
  client.Run(0.3);
  // The filter ignores case and looks inside names: "ann" is found in Anna and in Hanna.
  EXPECT_EQ(shown(), "Anna Hanna ");
  client.Picture("hunt-squad-filter");
  client.driver.Press(engine::Key::Escape);
  client.Run(0.4);
  client.Tap("Slots/ItemFriendSlot(Clone)");
  EXPECT_EQ(shown(), "Anna Борис Hanna ") << "the filter is empty again";
}

TEST(HuntSocialPages, PayOnceOnBothSides) {
  HubClient client;
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  client.Tap("ToSocial");
  // Two taps must give two follow events but one payment, which the list below checks in its exact
  // order.
  client.Tap("ItemSocialNetwork(Clone)/Follow");
  client.Tap("ItemSocialNetwork(Clone)/Follow");
  EXPECT_THAT(
      analytics->Take(),
      testing::ElementsAre(
          "soft_currency category=social_reward item_id=social_reward/socials.forum value=50 account_level=0",
          testing::StartsWith("social_follow"), testing::StartsWith("social_follow")));
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 50);
  // Both balances are compared, so a reward given on the device but not on the server, or given
  // twice on one side, would show.
  EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());

  // A reward too long for its label: 12500 is cut to 12k, not raised to 13k. The page is opened
  // anew below so that it reads the changed amount.
  ExtensionsBase::GetRef<ReferenceSocialNetwork>(ReferenceType::SocialNetworks, "socials.forum")
      ->reward->SetAmount(12'500);
  client.Open(Page::Base);
  client.Open(Page::Instagram);
  EXPECT_EQ(client.driver.Text("ItemSocialNetwork(Clone)/Follow/Reward/Amount"), "12k");
}

TEST(HuntLeaderboard, APlaceIsPaidAtTheFirstStartAfterTheReset) {
  HuntDevice device;
  // LogIn changes the caller of the transaction. The first score therefore belongs to the player
  // and the second to the rival, and swapping these lines would mix them up.
  device->OnServer([](engine::store::Transaction& call) {
    engine::store::Leaderboards::Set(call, call.caller, "tops.hunters", 900);
    engine::store::Accounts::LogIn(call, engine::LoginKind::CustomId, "rival");
    engine::store::Leaderboards::Set(call, call.caller, "tops.hunters", 1000);
  });
  // A minute is not enough for the reset, so nothing may be paid yet.
  device.Restart(60);
  EXPECT_EQ(device->Resource("resources.hard")->Value(), 0);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Tournament});
  device->Run(0.5);
  device->driver.Click("Tabs/Hunters");
  device->Run(0.5);
  EXPECT_THAT(device->driver.Text("Hunters/Own/Score"), testing::EndsWith("900"));
  EXPECT_EQ(device->driver.Text("Hunters/Prizes/ItemRewardPlace(Clone)/Place"), "Place 1");
  device->Picture("hunt-top-hunters");
  // The first start a week later pays 35. The second comes another week later, but without a new
  // score, and must leave the balance as it is.
  for (int32_t start = 0; start < 2; start++) {
    device.Restart(7 * 86400);
    EXPECT_EQ(device->Resource("resources.hard")->Value(), 35);
  }
}

TEST(HuntLeaderboard, AfterTheClockWasAheadPrizesGoOnWithNextWeek) {
  HuntDevice device;
  constexpr int32_t week = 7 * 86400;
  // Writes a score for the current week, restarts after the given time and returns the whole
  // balance, not the gain. A negative time sets the clock back.
  const auto gemsAfter = [&](double seconds) {
    device->OnServer([](engine::store::Transaction& call) {
      engine::store::Leaderboards::Set(call, call.caller, "tops.hunters", 900);
    });
    device.Restart(seconds);
    return device->Resource("resources.hard")->Value();
  };
  const double prize = gemsAfter(5 * week);
  EXPECT_GT(prize, 0);
  // Counting weeks from the start, the clock goes 0, 5, 0, 1, 2. The score of week 0 is paid at
  // the first jump; going back pays nothing, and neither does reaching week 1, since week 0 has
  // been paid. The score of week 1 is paid in week 2, which makes two prizes.
  EXPECT_EQ(gemsAfter(-5 * week), prize);
  EXPECT_EQ(gemsAfter(week), prize) << "The same week is paid once";
  EXPECT_EQ(gemsAfter(week), 2 * prize);
}

TEST(HuntLeaderboard, KeepsThePointsOfAllMatches) {
  HubClient client;
  const Ref<Dictionary> report = New<Dictionary>(Dictionary{{"Scores", 300.0}, {"Team", 0}});
  // The same report of 300 points is sent twice, so the server must hold the sum, 300 and then
  // 600, and not the best match.
  for (const int32_t total : {300, 600}) {
    for (int32_t second = 0; second < 130; second++) client.Frame(1);  // the device may send scores again
    BehaviourBase::Server()->RunScript("BattleResult", {report.Get()});
    BehaviourBase::Server()->GetTops();
    client.Run(1);
    client.OnServer([&](engine::store::Transaction& call) {
      EXPECT_EQ(engine::store::Leaderboards::StatisticsOf(call, call.caller)["tops.survivors"], total);
    });
  }
}

TEST(HuntLeaderboard, AClimbIsCelebratedOnTheNextVisit) {
  HubClient client;
  client.OnServer([](engine::store::Transaction& call) {
    // Six rivals with 100 to 600 points. As LogIn moves the caller on, each score goes to the
    // rival just logged in.
    for (const int32_t rival : {1, 2, 3, 4, 5, 6}) {
      engine::store::Accounts::LogIn(call, engine::LoginKind::CustomId, std::to_string(rival));
      engine::store::Leaderboards::Set(call, call.caller, "tops.survivors", 100 * rival);
    }
  });
  const auto pageAfterAMatchWith = [&](int32_t points) {
    client.OnServer([&](engine::store::Transaction& call) {
      engine::store::Leaderboards::Set(call, call.caller, "tops.survivors", points);
    });
    // The tops have to be fetched before the home page opens, because a climb is noticed there.
    BehaviourBase::Server()->GetTops();
    client.Run(1);
    client.Open(Page::Base);
    client.Run(1);
    return client.CurrentPage();
  };
  // With 50 points the player is seventh, behind the six rivals: a first place to compare with,
  // but no climb.
  EXPECT_EQ(pageAfterAMatchWith(50), Page::Base);
  for (const DeviceLanguage language : {DeviceLanguage::English, DeviceLanguage::Russian}) {
    ExtensionMethods::Localization()->SetSystemLanguage(language);
    // 250 points lift him to the fifth place and 450 to the third, so each language gets a real
    // climb of its own.
    ASSERT_EQ(pageAfterAMatchWith(language == DeviceLanguage::English ? 250 : 450), Page::NewTop);
    client.Picture("hunt-climb-" + engine::ToText(language));
    client.Tap("Climb(Clone)/Window/Close");
    EXPECT_EQ(client.CurrentPage(), Page::Base);
  }
  // The score is unchanged since the last visit, so the same climb must not be celebrated again.
  EXPECT_EQ(pageAfterAMatchWith(450), Page::Base);
}

}  // namespace

}  // namespace Morvik
