/*
 * Plays one person on several devices and checks which account each device ends up with. The
 * devices of a test share one store, which stands for the backend, while each keeps its own data
 * folder. A client that is destroyed and made again for the same device therefore starts from what
 * that device and the store have kept. The tests let the copies on two devices differ, answer the
 * question that follows and compare the player afterwards.
 */
#include <gmock/gmock.h>

#include <tuple>

#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/scene/Restart.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "tests/projects/skelvane/screens/HubClient.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"
#include "world/flow/IGameManager.h"

namespace Morvik {
namespace {

// The player of the hunt who owns several devices. Their pictures are build/pictures/hunt-sign-in-*.png.
class HuntSignIn : public testing::Test {
 protected:
  // The device's name serves twice: as the folder of its data and as the identity with which it
  // logs in. A second setup with the same name is the same device started again.
  HuntSetup On(const std::string& device) {
    return {.client = {.dataFolder = folder_.Path() + "/" + device}, .store = store_, .device = device};
  }
  // Who plays there: his account, his coins and the level of his character.
  std::tuple<std::string, double, int64_t> PlayerOf(const std::string& device) {
    return PlayerOf(*std::make_unique<HubClient>(On(device)));
  }
  static std::tuple<std::string, double, int64_t> PlayerOf(HubClient& client) {
    return {PlayFabRequestBase::MyPlayFabId(), client.Resource("resources.soft")->Value(),
            client.Character("units.mona")->Level};
  }
  static IPlayer* PlayerHere() { return BehaviourBase::GameManager()->MyPlayer(); }

 private:
  const engine::TemporaryFolder folder_;
  // Shared by the setups, so the accounts outlive the single clients within a test. The fixture is
  // made anew for each test, so they don't reach the next one.
  const std::shared_ptr<engine::BackendStore> store_ = std::make_shared<engine::BackendStore>();
};

TEST_F(HuntSignIn, TwoDevicesWithTheSameOneAreOnePlayer) {
  std::tuple<std::string, double, int64_t> player;
  {
    HubClient phone(On("phone"));
    phone.Give("resources.soft", 5098);
    phone.Choose("units.mona", 4);
    phone.Tap("ToSettings");
    phone.Tap("Left/Services/Link");
    player = PlayerOf(phone);
  }
  {
    HubClient tablet(On("tablet"));
    // Before he signs in, the tablet has an account of its own; otherwise the comparison after the
    // restart would prove nothing.
    EXPECT_NE(PlayFabRequestBase::MyPlayFabId(), std::get<0>(player));
    tablet.Tap("ToSettings");
    tablet.Tap("More/ToSignIn");
    tablet.TakePictures("hunt-sign-in-page");
    tablet.Tap("SignIn(Clone)/Window/Close");
    ASSERT_EQ(tablet.CurrentPage(), Page::Settings);
    tablet.Tap("More/ToSignIn");
    tablet.Tap("SignIn(Clone)/Window/Ios");
    ASSERT_EQ(tablet.CurrentPage(), Page::ServerData);
    tablet.TakePictures("hunt-sign-in-choice");
    EXPECT_EQ(tablet.driver.Text("Server/Money"), "5098");
    EXPECT_EQ(tablet.driver.Text("Local/Money"), "0");
    // Opening the choice must not restart the game yet. That is asked for only once he has picked
    // a side.
    EXPECT_FALSE(tablet.Of<engine::Restart>().IsRequested());
    tablet.Tap("Server/Keep");
    EXPECT_TRUE(tablet.Of<engine::Restart>().IsRequested());
  }
  {
    HubClient tablet(On("tablet"));
    EXPECT_EQ(PlayerOf(tablet), player);
    tablet.OnServer([](engine::store::Transaction& call) {
      const engine::TextMap shown = engine::store::PlayerData::Read(call, call.caller, {"Info"});
      EXPECT_THAT(*shown.find("Info"), testing::HasSubstr(PlayerHere()->Name())) << "to his friends";
    });
    tablet.Give("resources.soft", 2);
  }
  // The two coins were earned on the tablet. The phone must now show 5098 + 2 = 5100 with the same
  // account and level.
  std::get<1>(player) += 2;
  EXPECT_EQ(PlayerOf("phone"), player);
}

// The picture of the question is build/pictures/hunt-copies.png.
TEST_F(HuntSignIn, WhoHasPlayedOnTwoDevicesAtOnceSeesWhatHeGivesUpAndKeepsOneAccount) {
  const auto earn = [](HubClient& client, double experience) {
    client.driver.Press(engine::Key::Space);
    client.Resource("resources.experience")->Increment(experience);
  };
  auto phone = std::make_unique<HubClient>(On("phone"));
  phone->Give("resources.soft", 5000);
  // Ties the tablet's identity to the phone's account directly in the store, so that the tablet
  // logs in as the same player.
  phone->OnServer([](engine::store::Transaction& call) {
    engine::store::Accounts::Link(call, engine::LoginKind::CustomId, "tablet", false);
  });
  phone->Run(11);
  {
    HubClient tablet(On("tablet"));
    earn(tablet, 90);
  }
  // The phone still runs with the state from before the tablet played. The store now has 90
  // experience, this device 30, and both have 5000 coins.
  earn(*phone, 30);
  phone.reset();

  HuntSetup setup = On("phone");
  // The question holds up the login, so the test waits for the page itself and calls LogIn only
  // after the answer.
  setup.logsIn = false;
  phone = std::make_unique<HubClient>(setup);
  RunUntil(*phone, "he is asked", [] { return BehaviourBase::UI()->CurrentPage() == Page::ServerData; });
  phone->Run(0.5);
  phone->TakePictures("hunt-copies");
  for (const auto& [side, experience] : {std::pair("Server", "90"), {"Local", "30"}}) {
    EXPECT_EQ(phone->driver.Text(std::string(side) + "/Money"), "5000");
    EXPECT_EQ(phone->driver.Text(std::string(side) + "/Count"), experience);
  }
  phone->Tap("Server/Keep");
  phone->LogIn();
  EXPECT_EQ(phone->Resource("resources.experience")->Value(), 90);
  EXPECT_EQ(phone->Resource("resources.soft")->Value(), 5000);
  // The phone's identity must still lead to exactly one account after the choice.
  phone->OnServer([](engine::store::Transaction& call) {
    EXPECT_EQ(engine::store::Accounts::Find(call, engine::LoginKind::CustomId, "phone").size(), 1u);
  });
}

TEST_F(HuntSignIn, WhoIsToldTheNextDayThatHeHasPlayedElsewhereNeedNotChoose) {
  auto phone = std::make_unique<HubClient>(On("phone"));
  phone->OnServer([](engine::store::Transaction& call) {
    engine::store::Accounts::Link(call, engine::LoginKind::CustomId, "tablet", false);
  });
  phone->Run(11);
  // The phone sleeps while the tablet plays, so it has earned nothing that could be lost and needs
  // no choice.
  phone->Pause(true);
  phone->Run(0.1);
  {
    HubClient tablet(On("tablet"));
    tablet.driver.Press(engine::Key::Space);
    tablet.Resource("resources.experience")->Increment(90);
  }
  phone->Pause(false);
  // One single frame of 30 hours, 108,000 seconds, as after a long sleep.
  phone->Frame(30 * 3600);
  phone->Run(1);
  phone->Tap("Warning(Clone)/Window/Accept");
  EXPECT_TRUE(phone->Of<engine::Restart>().IsRequested());
  phone.reset();
  phone = std::make_unique<HubClient>(On("phone"));
  EXPECT_EQ(phone->Resource("resources.experience")->Value(), 90);
}

}  // namespace
}  // namespace Morvik
