/*
 * Plays two scenarios through the hub's own interface, with one or two simulated clients in one
 * process. The clients meet in a shared backend store, so what one does shows up at the other once
 * that other has been given simulated time of its own. Static accessors such as Friends::Me() name
 * no client, so the visitor's helpers open a Scope on their client before they use them. The first
 * test leads two players from a lookup to a squad and back; the second moves the store's clock
 * past a tournament's end and claims the prize.
 */
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataString.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Leaderboards.h"
#include "online/friends/Friends.h"
#include "online/leaderboards/DataTop.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

// A hub on its main page, with a name.
class HubVisitor : public TestClient {
 public:
  // The name serves as device id too, which keeps two visitors on one store apart. Either start
  // page may be missing; consent is dealt with first, because the daily bonus can follow it.
  HubVisitor(const std::shared_ptr<engine::BackendStore>& store, const std::string& name)
      : TestClient({.project = "hub", .prepare = [&](engine::Client& fresh) {
                      fresh.clock.SetUtc(1'800'000'000);
                      fresh.Of<engine::Device>().SetId(name);
                      fresh.Of<engine::Backend>().line.Connect(store);
                      fresh.Of<engine::Screen>().width = 405;
                      fresh.Of<engine::Screen>().height = 720;
                    }}) {
    Run(2);
    if (BehaviourBase::UI()->CurrentPage() == Page::PrivacyPolicy) Tap("Agree");
    if (BehaviourBase::UI()->CurrentPage() == Page::DailyBonus) Tap("Portrait/Close");
    // Set before the five seconds, which leave time for the name to reach the store, where friends
    // find it.
    ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login")->Set(name);
    Skip(5);
    id = Friends::Me()->Id();
  }
  void Tap(std::string_view path) {
    Scope scope(*this);
    driver.Click(path);
    Run(0.5);
  }
  // Frames of a quarter of a second make long waits cheap: Skip(6) is 24 frames.
  void Skip(int32_t seconds) {
    Scope scope(*this);
    for (int32_t i = 0; i < 4 * seconds; i++) Frame(0.25);
  }
  void AwaitInvite() {
    Scope scope(*this);
    RunUntil(
        "an invite arrives", [] { return !Friends::Me()->Invites().empty(); }, [&] { Skip(1); }, 21);
    Run(0.5);
  }
  size_t OthersInSquad() {
    Scope scope(*this);
    // The list leaves out the player himself: in a squad of two both sides get 1, and 0 once the
    // other has left.
    return Friends::Squad()->Players().size();
  }

  std::string id;
};

TEST(HubFriends, TwoPlayersBecomeFriendsAndFormASquad) {
  const auto store = std::make_shared<engine::BackendStore>();
  // The tag is part of the name, to check that Anna's list shows it as plain text.
  HubVisitor ben(store, "<b>Ben");
  HubVisitor anna(store, "Anna");
  anna.Tap("ToFriends");
  {
    // Lives for this block, so the same error later in the test is no longer expected.
    engine::ExpectedError error("There is no such player");
    anna.Tap("New/Field");
    anna.driver.Type("nobody");
    anna.Tap("New/Add");
    EXPECT_EQ(anna.driver.Text("Warning(Clone)/Window/Title"), "No friend was added");
    anna.Picture("hub-friends-unknown");
    anna.Tap("Warning(Clone)/Window/Accept");
  }
  anna.Tap("New/Field");
  // Typed in lower case and sent with Enter, where the failed try used the button: the lookup must
  // not depend on case.
  anna.driver.Type(engine::Text::ToLower(ben.id));
  anna.driver.Press(engine::Key::Enter);
  anna.Run(0.5);
  EXPECT_EQ(anna.driver.Text("People/List/Rows/ItemFriend(Clone)/Name"), "<b>Ben");
  ben.Tap("ToFriends");
  ben.AwaitInvite();
  ben.Picture("hub-friends-alert");
  ben.Skip(11);  // its box is gone, its row is left
  ben.Picture("hub-friends-invite");
  ben.Tap("People/List/Rows/ItemFriendInvite(Clone)/Accept");
  EXPECT_EQ(ben.driver.Text("People/List/Rows/ItemFriend(Clone)/State"), "Online");

  anna.Tap("Slots/ItemFriendSlot(Clone)");
  anna.Picture("hub-friends-candidates");
  anna.Tap("Free/Rows/ItemFriendList(Clone)/Invite");
  anna.Tap("Candidates/Close");
  ben.AwaitInvite();
  // This invite is answered in its box; the one before was answered in its row.
  ben.Tap("Answers/First");
  // Anna hears of the answer through the store, so her own client has to run for a while.
  anna.Skip(6);
  EXPECT_EQ(anna.OthersInSquad(), 1u);
  EXPECT_EQ(ben.OthersInSquad(), 1u);
  EXPECT_EQ(anna.driver.Text("People/List/Rows/ItemFriend(Clone)/State"), "In a squad");
  anna.Picture("hub-friends");

  anna.Tap("Slots/ItemFriendSlot(Clone)");
  anna.Picture("hub-friends-member");
  EXPECT_TRUE(anna.driver.IsActive("Member/Answers/Dismiss"));
  // They are friends already, so there is nothing to offer here.
  EXPECT_FALSE(anna.driver.IsActive("Member/Answers/Befriend"));
  anna.Tap("Member/Close");
  anna.Tap("Squad/Leave");
  anna.Tap("Answers/First");
  ben.Skip(6);
  EXPECT_EQ(ben.OthersInSquad(), 0u);
  anna.Tap("People/List/Rows/ItemFriend(Clone)/Delete");
  anna.Picture("hub-friends-removal");
  anna.Tap("Removal/Frame/Answers/Yes");
  EXPECT_TRUE(anna.driver.IsActive("People/Empty"));
}

TEST(HubTournament, ThePlaceInAFinishedOneIsPaidOnce) {
  const auto store = std::make_shared<engine::BackendStore>();
  HubVisitor anna(store, "Anna");
  auto* top = ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.gold");
  auto* gold = ExtensionsBase::GetData<Data>(ReferenceType::Resources, "resources.gold");
  anna.Tap("ToTop");
  anna.Skip(6);
  // Places count from zero: alone on the board she is at 0, with six ahead of her at 6.
  EXPECT_EQ(top->Place(), 0);

  // Six others pass her while she watches.
  store->Transact(anna.Of<engine::Backend>().Title(), anna.clock.Utc(), [](engine::store::Transaction& call) {
    // The scores run from 1000 to 6000, so the last rival, Ben, leads the list. The other five get
    // 32 wide letters as a name, W for odd numbers and V for even ones.
    for (int32_t rival = 1; rival <= 6; rival++) {
      engine::store::Accounts::LogIn(call, engine::LoginKind::CustomId, engine::ToText(rival));
      engine::store::Accounts::SetDisplayName(call, rival == 6 ? "Ben" : std::string(32, 'V' + rival % 2));
      engine::store::Leaderboards::Set(call, call.caller, "tops.gold", 1000 * rival);
    }
  });
  anna.Skip(3);
  EXPECT_EQ(anna.driver.Text("Table/List/Rows/ItemTop(Clone)/Name"), "Ben");
  EXPECT_EQ(top->Place(), 6);
  anna.Picture("hub-tournament");
  anna.Tap("Tournament(Clone)/Window/Close");
  anna.Tap("ToTop");
  ASSERT_EQ(top->LastPlace, 6);

  store->SetTime(top->End + 1);
  anna.Skip(4);
  // The reward place counts from one, so LastPlace 6 becomes 7.
  EXPECT_EQ(top->RewardPlace, 7);
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::CongratulationReward);
  EXPECT_EQ(anna.driver.Text("Prize/Title"), "Place 7");
  anna.Picture("hub-tournament-reward");
  const double before = gold->AmountValue();
  // Two clicks, with no frame run by the test between them, must pay the 20 once.
  anna.driver.Click("Claim");
  anna.Tap("Claim");
  EXPECT_EQ(gold->AmountValue(), before + 20);
  EXPECT_EQ(top->RewardPlace, -1);
  EXPECT_EQ(top->LastPlace, 0);
}

}  // namespace
}  // namespace Morvik
