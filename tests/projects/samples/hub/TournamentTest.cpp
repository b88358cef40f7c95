/*
 * One test follows a player through a tournament, from the first look at the table to the payment
 * of her reward. She is a real client, while her rivals are written straight into the store that
 * her client is connected to. Frames let the client learn of changes there, and moving the store's
 * time past the end closes the tournament. HubVisitor deals with the opening pages, so that the
 * test begins on the main one.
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
  HubVisitor(const std::shared_ptr<engine::BackendStore>& store, const std::string& name)
      : TestClient({.project = "hub", .prepare = [&](engine::Client& fresh) {
                      // The lambda holds the constructor's arguments by reference, so it may run
                      // only while the constructor does.
                      fresh.clock.SetUtc(1'800'000'000);
                      fresh.Of<engine::Device>().SetId(name);
                      fresh.Of<engine::Backend>().line.Connect(store);
                      fresh.Of<engine::Screen>().width = 405;
                      fresh.Of<engine::Screen>().height = 720;
                    }}) {
    Run(2);
    // Each page is closed only if it is open, and the consent goes first, as the bonus may appear
    // behind it.
    if (BehaviourBase::UI()->CurrentPage() == Page::PrivacyPolicy) Tap("Agree");
    if (BehaviourBase::UI()->CurrentPage() == Page::DailyBonus) Tap("Portrait/Close");
    ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login")->Set(name);
    Skip(5);
  }
  void Tap(std::string_view path) {
    Scope scope(*this);
    driver.Click(path);
    Run(0.5);
  }
  // Four long frames make a second: Skip(5) runs 20 of them. Zero seconds run none.
  void Skip(int32_t seconds) {
    Scope scope(*this);
    for (int32_t i = 0; i < 4 * seconds; i++) Frame(0.25);
  }
};

TEST(HubTournament, ThePlaceInAFinishedOneIsPaidOnce) {
  const auto store = std::make_shared<engine::BackendStore>();
  HubVisitor anna(store, "Anna");
  auto* top = ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.gold");
  auto* gold = ExtensionsBase::GetData<Data>(ReferenceType::Resources, "resources.gold");
  anna.Tap("ToTop");
  anna.Skip(6);
  // Places count from 0 here, so she leads.
  EXPECT_EQ(top->Place(), 0);

  // Six others pass her while she watches.
  store->Transact(anna.Of<engine::Backend>().Title(), anna.clock.Utc(), [](engine::store::Transaction& call) {
    for (int32_t rival = 1; rival <= 6; rival++) {
      // The login comes first in each round, since the score goes to the account that is then the
      // caller.
      engine::store::Accounts::LogIn(call, engine::LoginKind::CustomId, engine::ToText(rival));
      // Rivals 1, 3 and 5 are called by 32 times "W", 2 and 4 by 32 times "V". Ben, the sixth, has
      // 6000 points and so heads the table.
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

  // Only the store's time passes the end; her own clock is left alone, and she hears of it during
  // the frames that follow.
  store->SetTime(top->End + 1);
  anna.Skip(4);
  // The reward counts from 1: six rivals ahead give Place() 6, but RewardPlace 7 and the title
  // "Place 7".
  EXPECT_EQ(top->RewardPlace, 7);
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::CongratulationReward);
  EXPECT_EQ(anna.driver.Text("Prize/Title"), "Place 7");
  anna.Picture("hub-tournament-reward");
  const double before = gold->AmountValue();
  // Two clicks with no Run between them must still pay 20 once.
  anna.driver.Click("Claim");
  anna.Tap("Claim");
  EXPECT_EQ(gold->AmountValue(), before + 20);
  // -1 stands for no reward waiting, and the last place starts again at 0.
  EXPECT_EQ(top->RewardPlace, -1);
  EXPECT_EQ(top->LastPlace, 0);
}

}  // namespace
}  // namespace Morvik
