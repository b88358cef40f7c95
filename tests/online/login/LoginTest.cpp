/*
 * Plays a game client against a backend store and checks how a player gets in, waits out a silent
 * server, and links or changes accounts. Each test builds a BackendClient, sends it the messages
 * that pages would send, lets time pass with Run, Skip or StartUp, and then compares backend
 * calls, messages and stored values. Clients built on the same store see the same accounts, which
 * is how a later start or a second device is played. TakeCalls also clears what it returns, so
 * each check covers only the calls since the one before.
 */
#include "engine/device/Device.h"
#include "engine/outside/backend/store/Transaction.h"
#include "engine/outside/signin/GameServices.h"
#include "engine/outside/signin/SocialAccount.h"
#include "tests/online/backend/OnlineRecords.h"
#include "tests/support/ServiceRecorders.h"

namespace Morvik::OnlineRecords {
namespace {

TEST(LoginChain, TheWayInGoesByPlatformAndByWhatWasUsedLast) {
  using enum engine::Platform;
  // autologin holds last before the row runs and must hold stored after it. The two differ where
  // the remembered value doesn't decide: Android with 0 asks Google and leaves 702, Linux with 701
  // asks GameCenter and leaves 703, and the editor passes over 704 for CustomId and leaves 705.
  struct Case {
    engine::Platform platform;
    int64_t last;
    bool isEditor;
    std::string call;
    int64_t stored;
  };
  BackendClient client;
  client.StartUp();
  const std::string account = client.PlayerId();
  for (const Case& row : {Case{Linux, 705, false, "LogIn CustomId", 705},
                          {Android, 705, false, "LogIn AndroidDevice", 705},
                          {IOS, 705, false, "LogIn IosDevice", 705},
                          {Android, 0, false, "FindAccounts Google", 702},
                          {Linux, 701, false, "FindAccounts GameCenter", 703},
                          {IOS, 704, false, "FindAccounts Facebook", 704},
                          {Android, 704, true, "LogIn CustomId", 705}}) {
    client.Of<engine::Device>().platform = row.platform;
    client.Of<engine::Device>().isEditor = row.isEditor;
    // All rows share one client, and the row before may have stored another number, so the value
    // is set anew each time.
    Counter("autologin")->Set(row.last);
    client.TakeCalls();
    // Sends the running client through the chain again, so that no row needs a new start.
    Tell(Message::ProfileLocalLoaded);
    client.Run(0.2);
    EXPECT_THAT(client.TakeCalls(), Contains(row.call));
    EXPECT_EQ(Counter("autologin")->Value(), row.stored);
    EXPECT_EQ(client.PlayerId(), account) << "a sign-in that nobody has used makes no account here";
    EXPECT_EQ(Words("playerId")->Value(), account);
  }
}

TEST(LoginChain, AServerThatIsAwayIsWaitedForWithTheSameSignIn) {
  for (StaticType last : {StaticType::AuthSystemGuest, StaticType::AuthSystemFacebook}) {
    const engine::TemporaryFolder folder;
    const BackendSetup setup{.dataFolder = folder.Path()};
    {
      // The inner scope ends this client before the next one opens the same folder and store; the
      // sign-in to remember passes between them that way.
      BackendClient earlier(setup);
      earlier.StartUp();
      Counter("autologin")->Set(static_cast<int64_t>(last));
    }
    BackendClient client(setup);
    MessageRecorder messages(StaticType::UI);
    ExpectedError errors("", ExpectedError::anyNumber);
    int32_t failures = 8;
    // Counts calls of any name: the first eight fail and the ninth is answered.
    client.trouble = [&](const Call&) { return Trouble{.fails = failures-- > 0}; };
    client.StartUp(60);
    // A guest repeats LogIn itself, eight failures and one success. With Facebook only one LogIn
    // is expected, so there the repeats fall on another call.
    EXPECT_EQ(client.TakeCalls("LogIn").size(), last == StaticType::AuthSystemGuest ? 9u : 1u);
    EXPECT_THAT(messages.Texts(), testing::Not(Contains("RequestPage Login, True")));
    EXPECT_EQ(messages.Count(Message::ShowWarning), 1);
    // He may have closed the warning, so the loading page says it too, until the server answers.
    const auto& progress = messages.Entries();
    // Only a LoadingProgress with a text counts as a notice of waiting; those without one are left
    // out.
    const auto isWait = [](const MessageRecorder::Entry& entry) {
      return entry.message == Message::LoadingProgress && !entry.parameters.Get<std::string>().empty();
    };
    // One notice for each of the eight failures, while the warning above comes once for all of
    // them.
    EXPECT_EQ(std::ranges::count_if(progress, isWait), 8);
    EXPECT_EQ(Counter("autologin")->Value(), static_cast<int64_t>(last));
  }
}

TEST(LoginChain, OnlyTheFirstLoginCreatesAProfileAndNoSecretIsLogged) {
  // Both passes use this one setup, so the second client finds the account that the first has made
  // and must not report a profile creation.
  const BackendSetup setup;
  for (bool isFirst : {true, false}) {
    BackendClient client(setup);
    client.Server()->debug = true;
    // The recorder has to exist before StartUp, or it would miss what the login writes. The ticket
    // to look for is known only afterwards.
    engine::LogRecorder log;
    auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
    client.StartUp();
    std::vector<std::string> events = {"login success=True"};
    if (isFirst) events.insert(events.begin(), "profile_creation success=True");
    EXPECT_EQ(analytics->Take(), events);
    EXPECT_EQ(log.Count(client.Server()->MyAuthenticationContext().ticket), 0);
  }
}

TEST(LoginChain, ASessionThatIsOverIsReplacedWithoutAWord) {
  BackendClient client;
  client.StartUp();
  const std::string account = client.PlayerId();
  client.TakeCalls();
  MessageRecorder messages(StaticType::UI);
  const ExpectedError refusals("Not logged in", ExpectedError::anyNumber);
  // The order matters: the first pass takes away only the session and the device still leads to
  // its account. The second also deletes the device, which the first pass needs.
  for (const bool isGone : {false, true}) {
    client.OnServer([&](engine::store::Transaction& call) {
      call.db.Run("DELETE FROM tickets");
      if (isGone) call.db.Run("DELETE FROM devices");
    });
    client.Server()->RunScript("UseAction", {});
    client.Skip(20);
    // With the device known, the call goes through on a new session. With the device gone it stays
    // waiting under the old account, and the player id doesn't change.
    EXPECT_EQ(client.Backend().kept.AreWaiting(account), isGone) << "a new account would be empty";
    EXPECT_EQ(client.PlayerId(), account);
  }
  EXPECT_THAT(client.TakeCalls("LogIn"), IsEmpty());
  EXPECT_EQ(messages.Count(Message::ShowWarning) + messages.Count(Message::RequestPage), 0);
}

TEST(LoginChain, ThePageAsksAgainAfterASignInThatWasCancelled) {
  BackendClient client;
  StopAtLogin(client);
  // Recorded only from here, so the page request that led to the login page isn't counted and
  // exactly one more is expected.
  MessageRecorder messages(StaticType::UI);
  ExpectedError cancelled("User cancelled login");
  client.Of<engine::SocialAccount>().userAgrees = false;
  Tell(Message::AuthLogin, {StaticType::AuthSystemFacebook});
  client.Run(0.5);
  EXPECT_THAT(messages.Texts(), Contains("RequestPage Login, True").Times(1));
  // A sign-in that the player cancels must not cause a backend call.
  EXPECT_THAT(client.TakeCalls(), IsEmpty());
}

TEST(LoginChain, AProfileThatDoesNotWaitFindsAServerThatComesBackLate) {
  BackendClient client({.files = {{"System/Profile.json", R"({"BackendProfile": {}})"}}});
  ExpectedError errors("Login  Failure!", ExpectedError::anyNumber);
  client.Of<engine::Device>().hasInternet = false;
  MessageRecorder messages(StaticType::UI);
  client.Skip(120);
  client.Pause(true);
  client.driver.Frame();
  const size_t tries = client.TakeCalls().size();
  // Between 12 and 99 tries pass. Fewer would mean that it gives up or waits too long, more that
  // it floods the server.
  EXPECT_TRUE(tries > 11 && tries < 100) << tries;
  EXPECT_EQ(messages.Count(Message::ShowWarning), 0);
  client.Of<engine::Device>().hasInternet = true;
  client.StartUp();
}

TEST(LoginChain, ALinkedSignInLeadsAnotherDeviceToTheAccount) {
  for (auto [signIn, flag] : {std::pair(StaticType::AuthSystemAndroid, "auth.google"),
                              {StaticType::AuthSystemiOS, "auth.gamecenter"},
                              {StaticType::AuthSystemFacebook, "auth.facebook"}}) {
    // A new store for each sign-in, so that no link from the round before is left in it.
    const BackendSetup setup;
    BackendClient first(setup);
    first.StartUp();
    Tell(Message::AuthBind, {signIn});
    first.Run(0.1);
    EXPECT_TRUE(Flag(flag)->Value());

    // Shares the store but not the device name, so only the linked sign-in can lead it to the
    // first account. Tell and Flag name no client; from here the test uses them for this one.
    BackendClient second({.store = setup.store, .device = "tablet"});
    StopAtLogin(second);
    Tell(Message::AuthLogin, {signIn});
    second.StartUp();
    EXPECT_EQ(second.PlayerId(), first.PlayerId());
    EXPECT_TRUE(Flag(flag)->Value());
    Tell(Message::AuthUnbind, {signIn});
    second.Run(0.1);
    EXPECT_FALSE(Flag(flag)->Value());
    // Both services are checked after each unlink, whichever of them the sign-in belongs to.
    EXPECT_FALSE(second.Of<engine::SocialAccount>().IsAuthenticated());
    EXPECT_FALSE(second.Of<engine::GameServices>().IsAuthenticated());
  }
}

TEST(LoginChain, ASignInOfAnotherAccountLetsThePlayerChooseBetweenTheTwo) {
  const BackendSetup setup;
  BackendClient first(setup);
  first.StartUp();
  Words("login")->Set("Anna");
  Counter("battles")->Set(7);
  Tell(Message::AuthBind, {StaticType::AuthSystemAndroid});
  // Gives Anna's name and battles time to reach the store, from which the other device's choice is
  // later filled.
  first.Skip(11);

  BackendClient second({.store = setup.store, .device = "tablet"});
  second.StartUp();
  second.TakeCalls();
  second.Of<engine::GameServices>().userAgrees = false;
  Tell(Message::AuthBind, {StaticType::AuthSystemAndroid});
  // Neither a refused sign-in nor linking as a guest may reach the backend.
  Tell(Message::AuthBind, {StaticType::AuthSystemGuest});
  second.Run(0.1);
  EXPECT_THAT(second.TakeCalls(), IsEmpty());

  ExpectedError refused("linked to another account");
  MessageRecorder messages(StaticType::UI);
  second.Of<engine::GameServices>().userAgrees = true;
  Tell(Message::AuthBind, {StaticType::AuthSystemAndroid});
  second.Run(0.3);
  // An assertion that stops the test, because the lines below read the parameters of this page.
  ASSERT_EQ(CurrentPage(), Page::ServerData);
  const Params asked = messages.Last(Message::RequestPage);
  // Place 0 is the account that the sign-in already belongs to, with 7 battles; place 1 is this
  // device's own, with none.
  for (auto [place, name, money, battles] : {std::tuple(0, "Anna", "5", 7), {1, "Player", "5", 0}}) {
    auto* summary = asked.Get<Dictionary>(place);
    EXPECT_THAT(summary->Get<std::string>("name"), testing::StartsWith(name));
    EXPECT_EQ(summary->Get<std::string>("money"), money);
    EXPECT_EQ(summary->Get<int64_t>("battles"), battles);
  }
  // Keeps the account of this device, so the sign-in stays unlinked here and the game goes on.
  Tell(Message::LocalClick);
  second.Run(0.3);
  EXPECT_FALSE(Flag("auth.google")->Value());
  EXPECT_FALSE(second.IsQuitRequested());
}

}  // namespace
}  // namespace Morvik::OnlineRecords
