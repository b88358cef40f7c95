#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataString.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "online/friends/Friends.h"
#include "online/friends/panels/PanelFriends.h"
#include "online/leaderboards/DataTop.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "tests/support/TestClient.h"
#include "ui/framework/pages/IUI.h"
#include "ui/framework/pages/Page.h"

namespace Morvik {
namespace {

// A hub on its main page, with a name.
class HubVisitor : public TestClient {
 public:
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
    ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login")->Set(name);
    Skip(5);
    id = Friends::Me()->Id();
  }
  void Tap(std::string_view path) {
    Scope scope(*this);
    driver.Click(path);
    Run(0.5);
  }
  void Skip(int32_t seconds) {
    Scope scope(*this);
    for (int32_t i = 0; i < 4 * seconds; i++) Frame(0.25);
  }
  void AcceptNextInvite() {
    Scope scope(*this);
    for (int32_t i = 0; i < 21 && Friends::Me()->Invites().empty(); i++) Skip(1);
    Run(0.5);
    Tap("Answers/First");
  }
  size_t OthersInSquad() {
    Scope scope(*this);
    return Friends::Squad()->Players().size();
  }

  std::string id;
};

TEST(HubFriends, TwoPlayersBecomeFriendsAndFormASquad) {
  const auto store = std::make_shared<engine::BackendStore>();
  HubVisitor ben(store, "<b>Ben");
  HubVisitor anna(store, "Anna");
  anna.Tap("ToFriends");
  anna.Tap("New/Field");
  anna.driver.Type(ben.id);
  anna.Tap("New/Add");
  EXPECT_EQ(anna.driver.Text("People/List/Rows/ItemFriend(Clone)/Name"), "<b>Ben");
  ben.Tap("ToFriends");
  ben.AcceptNextInvite();

  anna.Tap("Slots/ItemFriendSlot(Clone)");
  anna.Picture("hub-friends-candidates");
  anna.Tap("Free/Rows/ItemFriendList(Clone)/Invite");
  anna.driver.Get<PanelFriends>("Window/Squad")->DeactivatePanels();
  ben.AcceptNextInvite();
  anna.Skip(6);
  EXPECT_EQ(anna.OthersInSquad(), 1u);
  EXPECT_EQ(ben.OthersInSquad(), 1u);
  EXPECT_EQ(anna.driver.Text("People/List/Rows/ItemFriend(Clone)/State"), "In a squad");
  anna.Picture("hub-friends");

  anna.Tap("Slots/ItemFriendSlot(Clone)");
  anna.Picture("hub-friends-member");
  EXPECT_TRUE(anna.driver.IsActive("Member/Answers/Dismiss"));
  EXPECT_FALSE(anna.driver.IsActive("Member/Answers/Befriend"));
  anna.driver.Get<PanelFriends>("Window/Squad")->DeactivatePanels();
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
  HubVisitor ben(store, "Ben");
  ExtensionsBase::GetData<Data>(ReferenceType::Resources, "resources.gold")->Set({900.0});
  ben.Tap("ToTop");
  HubVisitor anna(store, "Anna");
  auto* top = ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.gold");
  auto* gold = ExtensionsBase::GetData<Data>(ReferenceType::Resources, "resources.gold");
  anna.Tap("ToTop");
  anna.Skip(1);
  EXPECT_EQ(top->Place(), 1);
  anna.Picture("hub-tournament");
  anna.Tap("Tournament(Clone)/Window/Close");

  store->SetTime(top->End + 1);
  anna.Tap("ToTop");
  EXPECT_EQ(top->RewardPlace, 2);
  if (BehaviourBase::UI()->CurrentPage() == Page::Tournament) anna.Tap("Tournament(Clone)/Window/Close");
  anna.Skip(1);
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::CongratulationReward);
  anna.Picture("hub-tournament-reward");
  const double before = gold->AmountValue();
  anna.driver.Click("Claim");
  anna.Tap("Claim");
  EXPECT_EQ(gold->AmountValue(), before + 50);
  EXPECT_EQ(top->RewardPlace, -1);
  EXPECT_EQ(top->LastPlace, 0);
}

}  // namespace
}  // namespace Morvik
