/*
 * Tests the copy of the player's profile that is kept on the backend: when it is written, what it
 * gives back to a reinstalled program, and which side wins when both have progress. A single store
 * lives through a whole test while clients come and go, and the name of the install folder decides
 * whether a client finds local records or starts without them. Most tests play on one install,
 * launch another, and compare the values that arrive. Written sections are read from the recorded
 * UpdateUserData calls, which are taken away by each look, so every check covers the time since
 * the last one.
 */
#include <filesystem>

#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "tests/online/backend/OnlineRecords.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik::OnlineRecords {
namespace {

class Mirror : public testing::Test {
 protected:
  // Starts the program on the one device. Another folder is a reinstall.
  void Launch(const std::string& install = "first") {
    client.reset();
    client.emplace(BackendSetup{.store = store, .dataFolder = folder.Path() + "/" + install});
  }
  void Start(const std::string& install = "first") {
    Launch(install);
    client->StartUp();
    client->Skip(11);  // what the start-up itself has changed is sent
    client->TakeCalls();
  }
  // These two values mark whose progress is seen: with 77 and 7 on one side and 22 and 2 on the
  // other, a mixture would show.
  void Play(double soft, int64_t battles) {
    Amount("soft")->Set(soft);
    Counter("battles")->Set(battles);
  }
  // A reinstall on which he has played before he logs in, up to the question.
  void ComeWithOwnProgress() {
    // Needs an earlier client that has played 7 battles. No tick passes between that play and this
    // launch, so the 7 below also show that a client sends its changes as it ends.
    Launch("second");
    StopAtLogin(*client);
    Play(22, 2);
    // The recorder has to listen before the login is told, or it would miss the page request. That
    // request carries the backend's progress first and the device's second.
    MessageRecorder messages(StaticType::UI);
    Tell(Message::AuthLogin, {StaticType::AuthSystemGuest});
    client->Run(1);
    // A failed ASSERT leaves just this helper, and the calling test goes on.
    ASSERT_EQ(CurrentPage(), Page::ServerData);
    EXPECT_FALSE(client->Server()->IsLoaded());
    EXPECT_EQ(messages.Last(Message::RequestPage).Get<Dictionary>(0)->Get<int64_t>("battles"), 7);
    EXPECT_EQ(messages.Last(Message::RequestPage).Get<Dictionary>(1)->Get<int64_t>("battles"), 2);
  }
  std::vector<std::string> Writes() { return client->TakeCalls("UpdateUserData"); }
  static bool IsTutorialDone() {
    return ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main")->IsCompleted();
  }

  // Members are destroyed in reverse order, so the client ends while its store and its folder
  // still exist.
  engine::TemporaryFolder folder;
  std::shared_ptr<engine::BackendStore> store = std::make_shared<engine::BackendStore>();
  std::optional<BackendClient> client;
};

// The checks compare whole texts, so the order of the sections counts as well as their names.
const std::string wholeProfile =
    "UpdateUserData resources strings tutorials socialNetworks units abilities device changes";

TEST_F(Mirror, ANewAccountIsWrittenWholeAndThenEachChangeAtItsTick) {
  Launch();
  client->Server()->fullRequest = false;
  client->StartUp();
  EXPECT_TRUE(IsTutorialDone());
  client->Skip(1);
  EXPECT_THAT(Writes(), ElementsAre(wholeProfile));

  // Every call now takes 3 seconds. Three changes over 6 seconds cause no write at first, and then
  // a single one for all of them at the tick.
  client->trouble = [](const Call&) { return Trouble{.delay = 3}; };
  for (int32_t i = 0; i < 3; i++) Amount("soft")->Increment(1), client->Skip(2);
  EXPECT_THAT(Writes(), IsEmpty());
  client->Skip(4);
  EXPECT_THAT(Writes(), ElementsAre("UpdateUserData resources device changes"));
  // This change comes too late for the write on its way. It must not be taken for sent when that
  // write succeeds, so a second one follows, and then 30 quiet seconds show that nothing is left
  // over.
  Amount("soft")->Increment(1);  // while that write is under way
  client->Skip(10);
  EXPECT_THAT(Writes(), ElementsAre("UpdateUserData resources device changes"));
  client->Skip(30);
  EXPECT_THAT(Writes(), IsEmpty());

  // Both leaving and coming back write at the next frame, without waiting for the tick.
  for (bool paused : {true, false}) {
    client->Pause(paused);
    client->driver.Frame();
    EXPECT_THAT(Writes(), ElementsAre("UpdateUserData resources strings longs tutorials device changes"));
  }
}

TEST_F(Mirror, UploadsThatFailAreRepeatedWithAllThatWentAlong) {
  Launch();
  client->Server()->fullRequest = false;
  ExpectedError first("GetUserData: 0 Failure!", 2);
  client->trouble = Failing("UpdateUserData", 2);
  client->StartUp();
  client->Pause(true);
  client->Skip(23);
  // Two failures and the success carry the same sections. A failed upload must not mark its
  // changes as sent, or the repeat would lack them.
  EXPECT_THAT(Writes(), ElementsAre(wholeProfile, wholeProfile, wholeProfile));

  ExpectedError later("Here's some debug information:"), report("can't be reached");
  client->trouble = Failing("UpdateUserData", 1);
  Play(6, 3);
  client->Skip(40);
  EXPECT_THAT(Writes(), ElementsAre("UpdateUserData resources longs device changes",
                                    "UpdateUserData resources longs device changes"));
}

TEST_F(Mirror, AReinstallGetsTheProgressAndKeepsWhatIsTheDevicesOrTheBackends) {
  Start();
  Play(77, 7);
  Words("login")->Set("Anna");
  Words("playerId")->Set("of another device");
  // The login counts this up by one, hence the 705 below. The playerId, in contrast, is replaced
  // by the client's own and not taken from the copy.
  Counter("autologin")->Set(704);
  client->OnServer([](engine::store::Transaction& call) {
    engine::store::Inventories::Grant(call, call.caller, "resources.keys", 10);
  });

  Launch("second");
  // The inventory is there first, and the copy that is loaded after it is older.
  client->trouble = [](const Call& call) { return Trouble{.delay = call.name == "GetUserData" ? 0.5 : 0}; };
  MessageRecorder messages(StaticType::UI);
  client->StartUp();
  EXPECT_EQ(Amount("soft")->Value(), 77);
  EXPECT_EQ(Amount("keys")->Value(), 13);
  EXPECT_EQ(Counter("battles")->Value(), 7);
  EXPECT_EQ(Words("login")->Value(), "Anna");
  EXPECT_EQ(Words("playerId")->Value(), client->PlayerId());
  EXPECT_EQ(Counter("autologin")->Value(), 705);
  EXPECT_TRUE(IsTutorialDone());
  EXPECT_EQ(messages.Count(Message::ProfileLoaded), 1);
  EXPECT_EQ(client->TakeCalls("LogIn").size(), 1u);
}

// The second install leaves 5 in the backend's copy. Back on the first one, the local 77 wins over
// it, although the copy was written later; a reinstall without records would take the 5.
TEST_F(Mirror, OnADeviceThatKnowsTheAccountItsOwnRecordsWin) {
  Start();
  Play(77, 0);
  Start("second");
  Play(5, 0);
  Start("first");
  EXPECT_EQ(Amount("soft")->Value(), 77);
}

TEST_F(Mirror, WithProgressOnBothSidesThePlayerChoosesAndNothingIsWrittenUntilThen) {
  for (auto [choice, soft, battles] :
       {std::tuple(Message::ServerClick, 77, 7), {Message::LocalClick, 22, 2}}) {
    // The client ends before its folders are removed and its store is replaced, so nothing it
    // writes at its end reaches the new round.
    client.reset();
    for (const char* install : {"/first", "/second", "/third"})
      std::filesystem::remove_all(folder.Path() + install);
    store = std::make_shared<engine::BackendStore>();
    Start();
    Play(77, 7);
    ComeWithOwnProgress();
    // A pause normally writes the profile at once, and 15 seconds would include a tick. With the
    // question open, neither may touch the backend's progress.
    client->Pause(true);
    client->Skip(15);
    EXPECT_THAT(Writes(), ElementsAre("UpdateUserData Info squad"));
    ComeWithOwnProgress();  // he has left without an answer

    Tell(choice);
    // The first answer settles it. If this one still counted, each round would end with the other
    // side's values.
    Tell(choice == Message::LocalClick ? Message::ServerClick : Message::LocalClick);  // too late
    client->StartUp();
    EXPECT_EQ(Amount("soft")->Value(), soft);
    // A third install has no records of its own, so what it shows is what the store kept after the
    // choice.
    Start("third");
    EXPECT_EQ(Amount("soft")->Value(), soft);
    EXPECT_EQ(Counter("battles")->Value(), battles);
  }
}

TEST_F(Mirror, TheBackendsEnergyTimerOutlastsTheServersCopy) {
  Start();
  Play(77, 7);
  ComeWithOwnProgress();
  auto* scout = ExtensionsBase::GetData<ToldRecord>(ReferenceType::Units, "units.scout");
  ASSERT_EQ(scout->timeRest, 0);
  // The wrong 99 is put in after the backend has told the timer. Taking the server's copy must end
  // with the told 0 again.
  scout->timeRest = 99;  // as an older copy would leave it
  Tell(Message::ServerClick);
  client->StartUp();
  EXPECT_EQ(scout->timeRest, 0);
}

TEST_F(Mirror, TheBackendsOwnEntriesAreApplied) {
  Start();
  client->OnServer([](engine::store::Transaction& call) {
    // Good and bad entries are mixed to show that a bad one doesn't stop the rest: "soon" is no
    // number and leaves 0, and the broken strings entry is passed over. In the Workshop the net
    // gets its terms and level 2, while the trap stays without an item.
    const engine::TextMap entries{
        {"resources.time.present.shop", "12.5"},
        {"resources.time.present.workshop", "soon"},
        {"squadId", "leader"},
        {"strings", "[[[ no JSON"},
        {"Workshop",
         R"({"Items": {"abilities.net": {"level": 2}, "abilities.trap": {}, "x": {}}, "Slots": 5})"}};
    for (const auto& [key, value] : entries)
      engine::store::PlayerData::Write(call, call.caller, key, value, engine::DataPermission::Private);
  });
  Launch("second");
  client->StartUp();
  EXPECT_EQ(Amount("time.present.shop")->Value(), 12.5);
  EXPECT_EQ(Amount("time.present.workshop")->Value(), 0);
  EXPECT_EQ(client->Me()->Group()->Id(), "leader");
  Dictionary* net = ExtensionsBase::GetData<ToldRecord>(ReferenceType::Abilities, "abilities.net")->item;
  EXPECT_EQ(net->Get<int64_t>("reach"), 3);
  EXPECT_EQ(net->Get<Dictionary>("inventoryData")->Get<int64_t>("level"), 2);
  EXPECT_FALSE(ExtensionsBase::GetData<ToldRecord>(ReferenceType::Abilities, "abilities.trap")->item);
}

TEST_F(Mirror, ANewNameGoesToTheBackendOnceAndARefusedOneIsTold) {
  Start();
  // Four names before one frame lead to one call: the repeated name, "Player" and the empty one
  // are not sent. Quotes, brackets and the line break must pass unchanged.
  for (const char* name : {"<b>\"An\nna\"", "<b>\"An\nna\"", "Player", ""}) Words("login")->Set(name);
  client->driver.Frame();
  EXPECT_THAT(client->TakeCalls("SetDisplayName"), ElementsAre("SetDisplayName <b>\"An\nna\""));

  MessageRecorder messages(StaticType::UI);
  ExpectedError error("A name has 1 to 32 characters");
  Words("login")->Set(std::string(100'000, 'x'));
  client->Run(0.1);
  EXPECT_EQ(messages.Last(Message::ShowWarning).Get<MessageBoxParams>()->Title(),
            "message.setname.failed.title");
  EXPECT_EQ(messages.Count(Message::LoadingProgress), 0);
  Start();
  EXPECT_EQ(Words("login")->Value(), "<b>\"An\nna\"");
}

TEST_F(Mirror, ANameThatFailsToArriveIsSentAgain) {
  Start();
  // Without a count the failures last as long as this client. The next one starts without them, on
  // the same install, and so can still find the name in the device's records.
  client->trouble = Failing("SetDisplayName");
  Words("login")->Set("Eve");
  client->Run(0.1);
  Start();
  EXPECT_EQ(Words("login")->Value(), "Eve");
}

}  // namespace
}  // namespace Morvik::OnlineRecords
