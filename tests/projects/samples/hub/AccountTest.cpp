/*
 * Runs the hub on several devices against one shared backend store and follows an account from one
 * to another. Each device is a data folder, and launching closes the running client before the
 * next one starts, so a restart and a change of device are the same call. Most tests mark an
 * account with 999 gold and later look for that number to tell whose progress was loaded. The
 * others watch the loading bar, a failing backend and the page where progress is chosen.
 */
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/signin/GameServices.h"
#include "engine/scene/Restart.h"
#include "engine/ui/widgets/TextInput.h"
#include "online/backend/PlayFabRequestBase.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

// Its pictures are build/pictures/hub-account-*.png.
class HubAccount : public testing::Test {
 protected:
  // The old client is destroyed first, so two never work on one folder. Launching the same name
  // again finds the files of the earlier run, while a new name starts as a fresh device.
  void Launch(const std::string& device) {
    client.reset();
    client.emplace(TestSetup{
        .project = "hub", .dataFolder = folder.Path() + "/" + device, .prepare = [&](engine::Client& fresh) {
          fresh.Of<engine::Backend>().line.Connect(store);
          fresh.Of<engine::Screen>().width = 405;
          fresh.Of<engine::Screen>().height = 720;
        }});
  }
  // Either page may be absent, depending on what this device has already been shown, so each is
  // closed only if it is there. A failed assertion here leaves just this helper, and the calling
  // test goes on.
  void PassToMainPage() {
    client->Run(1.6);
    if (CurrentPage() == Page::PrivacyPolicy) Tap("Agree");
    if (CurrentPage() == Page::DailyBonus) Tap("Portrait/Close");
    ASSERT_EQ(CurrentPage(), Page::Base);
  }
  void OpenAccount() {
    PassToMainPage();
    Tap("ToSettings");
    Tap("ToAccount");
  }
  void Tap(std::string_view path) {
    client->driver.Click(path);
    client->Run(0.5);
  }
  static Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  // Looked up at each call, because the resource belongs to the client that is running; a pointer
  // kept across a launch would outlive it.
  static DataResource* Gold() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  }

  // Members are destroyed in reverse order, so the client goes before the store and the folder
  // that it uses.
  engine::TemporaryFolder folder;
  std::shared_ptr<engine::BackendStore> store = std::make_shared<engine::BackendStore>();
  std::optional<TestClient> client;
};

TEST_F(HubAccount, ALinkedSignInBringsNameAndGoldToAnotherDevice) {
  Launch("phone");
  OpenAccount();
  const std::string id = client->driver.Text("Id/Amount");
  auto* name = client->driver.Get<engine::TextInput>("Window/Name");
  // The digits differ from player to player, so only the length is compared, which is 10 here.
  EXPECT_EQ(name->Text().size(), std::string_view("Player_123").size());
  name->SetText("");
  Tap("Window/Name");
  // The tag is part of the name and must come back as typed, on the choice page as well as in the
  // input field.
  client->driver.Type("<b>Anna");
  Tap("Window/Services/Link");
  EXPECT_EQ(client->driver.Text("Window/Services/Link"), "Unlink");
  EXPECT_TRUE(client->driver.IsActive("Window/Services/Linked"));
  EXPECT_FALSE(client->driver.IsActive("Social/Linked"));
  client->Picture("hub-account-page");
  Gold()->Set(999);

  Launch("tablet");
  OpenAccount();
  EXPECT_NE(client->driver.Text("Id/Amount"), id);
  // With this switched, the next launch stops at the login page, where another account can be
  // chosen.
  Tap("Automatic");
  Launch("tablet");
  client->Run(1);
  ASSERT_EQ(CurrentPage(), Page::Login);
  client->Picture("hub-account-login");
  Tap("Window/Ios");
  client->Run(1);
  ASSERT_EQ(CurrentPage(), Page::ServerData);
  client->Picture("hub-account-two");
  EXPECT_EQ(client->driver.Text("Server/Name"), "<b>Anna");
  EXPECT_EQ(client->driver.Text("Server/Money"), "999");
  // Keeping the server's side moves the tablet to the phone's account, so the id, which differed
  // before, is now the same.
  Tap("Server/Keep");
  OpenAccount();
  EXPECT_EQ(client->driver.Text("Id/Amount"), id);
  EXPECT_EQ(client->driver.Get<engine::TextInput>("Window/Name")->Text(), "<b>Anna");
  EXPECT_EQ(Gold()->Value(), 999);
}

TEST_F(HubAccount, AnOpenHubSaysThatHeHasPlayedElsewhereAndStartsAnewAtHisWord) {
  Launch("tablet");
  PassToMainPage();
  client->Run(10);  // what he has done is sent
  // Ties the custom id "phone" to the tablet's account directly in the store, so that the second
  // client signs in to the same account without any clicks.
  store->Transact(client->Of<engine::Backend>().Title(), 0, [](engine::store::Transaction& call) {
    call.caller = PlayFabRequestBase::MyPlayFabId();
    engine::store::Accounts::Link(call, engine::LoginKind::CustomId, "phone", false);
  });
  {
    // This client lives beside the open tablet until the end of the block. Its device id must
    // equal the one linked above, or it would get an account of its own.
    TestClient phone({.project = "hub", .prepare = [&](engine::Client& fresh) {
                        fresh.Of<engine::Device>().SetId("phone");
                        fresh.Of<engine::Backend>().line.Connect(store);
                      }});
    phone.Run(3);
    phone.driver.Press(engine::Key::Space);
    Gold()->Set(999);
  }
  // With the phone gone, the lookup reaches the tablet again, which still holds its old amount.
  EXPECT_NE(Gold()->Value(), 999);
  client->Run(21);
  EXPECT_EQ(client->driver.Text("Warning(Clone)/Window/Title"), "Played elsewhere");
  client->Picture("hub-account-elsewhere");
  EXPECT_FALSE(client->Of<engine::Restart>().IsRequested());
  Tap("Warning(Clone)/Window/Accept");
  EXPECT_TRUE(client->Of<engine::Restart>().IsRequested());
  // The request alone restarts nothing in the test, so the launch is done by hand and then loads
  // what the phone left.
  Launch("tablet");
  client->Run(3);
  EXPECT_EQ(Gold()->Value(), 999);
}

TEST_F(HubAccount, ADeviceThatHasLostItsIdentitySaysWhatASignInBringsAndWhatAGuestLoses) {
  Launch("phone");
  OpenAccount();
  Tap("Window/Services/Link");
  Gold()->Set(999);
  client->Run(2);
  // Closed before its files are removed, so that a running client can't write them again.
  client.reset();
  // Removing a file that isn't there returns false, so the test also stops if these files get
  // other names.
  for (const char* file : {"device.id", "device.journal"})
    ASSERT_TRUE(std::filesystem::remove(folder.Path() + "/phone/" + file));

  Launch("phone");
  client->Run(2);
  ASSERT_EQ(CurrentPage(), Page::Login);
  // In the first round he declines the sign-in and has to stay on the login page, as the second
  // round reads the same text there before he agrees.
  for (const bool agrees : {false, true}) {
    EXPECT_THAT(client->driver.Text("SignIn(Clone)/Window/Bind"),
                testing::AllOf(testing::HasSubstr("gets you back in"), testing::HasSubstr("begin anew")));
    if (!agrees) client->Picture("hub-account-locked-out");
    client->Of<engine::GameServices>().userAgrees = agrees;
    Tap("Window/Ios");
    client->Run(1);
  }
  ASSERT_EQ(CurrentPage(), Page::ServerData);  // beside what the login has just made
  Tap("Server/Keep");
  Launch("phone");
  PassToMainPage();
  EXPECT_EQ(Gold()->Value(), 999);
}

TEST_F(HubAccount, TheBarClimbsOnceThroughDeviceAndBackend) {
  Launch("phone");
  std::vector<float> fills;
  // The time limit ends the loop if the page never comes. Each value is read after a frame of its
  // own, so a bar that falls back even once breaks the sorted order.
  while (CurrentPage() != Page::PrivacyPolicy && client->clock.Now() < 3) {
    client->driver.Frame();
    fills.push_back(client->driver.Fill("LoadingScreen(Clone)/Bar/Fill"));
  }
  EXPECT_TRUE(std::ranges::is_sorted(fills));
  EXPECT_LT(fills.front(), 0.1f);
  EXPECT_EQ(fills.back(), 1);
}

TEST_F(HubAccount, AServerThatFallsSilentIsToldOfAndWaitedFor) {
  Launch("phone");
  engine::ExpectedError errors("StartRequestData", 22);
  // The count lives in the lambda and goes down only for GetTitleData, since the name is tested
  // first. After 11 failures the call succeeds; the 22 errors expected above are two for each.
  client->Of<engine::Backend>().line.trouble = [failures =
                                                    11](const engine::BackendLine::Call& call) mutable {
    return engine::BackendLine::Trouble{.fails = call.name == "GetTitleData" && failures-- > 0};
  };
  client->driver.frameTime = 0.1;
  client->driver.Wait(15);
  EXPECT_EQ(client->driver.Text("Warning(Clone)/Window/Title"), "No connection");
  client->Picture("hub-account-silent");
  client->driver.Wait(30);
  client->driver.frameTime = 0.02;
  // Reaching the main page without another launch shows that the client kept asking until the
  // backend answered.
  PassToMainPage();
}

TEST_F(HubAccount, TheChoiceOfProgressShowsBothSidesAndTellsOne) {
  Launch("phone");
  // A silent backend keeps the client from moving on by itself, so the page changes only by the
  // requests below.
  client->Of<engine::Backend>().line.trouble = [](const auto&) {
    return engine::BackendLine::Trouble{.isSilent = true};
  };
  client->Run(0.6);
  for (auto [side, choice] : {std::pair("Server", Message::ServerClick), {"Local", Message::LocalClick}}) {
    // The second page is where the choice leads back to. The server's values come first and the
    // device's second, as the counts 124 and 2 confirm.
    ExtensionsBase::Reaction(
        StaticType::UI, Message::RequestPage,
        {Page::ServerData, Page::LoadingScreen,
         New<Dictionary>(Dictionary{{"name", "Anna"}, {"money", "1 240"}, {"battles", 124}}),
         New<Dictionary>(Dictionary{{"name", "Player_1798287809.2518065"}, {"money", "5"}, {"battles", 2}})});
    client->Run(0.4);
    client->Picture("hub-account-choice");
    EXPECT_EQ(client->driver.Text("Server/Count"), "124");
    EXPECT_EQ(client->driver.Text("Local/Count"), "2");
    // Made after the page has opened, and anew for each side, so it counts only what this one tap
    // sends.
    MessageRecorder messages(StaticType::UI);
    Tap(std::string(side) + "/Keep");
    EXPECT_EQ(messages.Count(choice), 1);
    EXPECT_EQ(CurrentPage(), Page::LoadingScreen);
  }
}

}  // namespace
}  // namespace Morvik
