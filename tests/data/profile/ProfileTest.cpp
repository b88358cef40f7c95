/*
 * Runs the player's profile against real files in a temporary folder: first start, timed saves,
 * pause, quit, kill, damaged files and merging with a copy from elsewhere. Most tests play one
 * life of the game in an inner block or a temporary, whose end counts as quitting, and then start
 * a second client on the same folder to see what was kept. The folder is thus the state that lives
 * share, and a client must be gone before the next one reads it. PlainServices() gives a small set
 * of services where the full game would only add noise.
 */
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <random>
#include <set>

#include "data/files/Files.h"
#include "data/profile/ProfileCommon.h"
#include "data/values/DataString.h"
#include "economy/resources/DataResources.h"
#include "engine/files/Json.h"
#include "tests/data/Player.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "ui/pages/UIMain.h"

namespace Morvik {

namespace {

using engine::ExpectedError;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class ProfileTest : public testing::Test {
 protected:
  // Must stay above folder, which is initialised from it.
  engine::TemporaryFolder temporary;
  const std::string folder = temporary.Path();

  // Throws when the player folder doesn't exist. The set sorts the names, so they can be compared
  // in a fixed order.
  std::set<std::string> FilesOnDisk() {
    std::set<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(folder + "/player"))
      names.insert(entry.path().filename());
    return names;
  }
};

// The store, the catalogue and a profile alone.
std::map<std::string, std::string> PlainServices(
    const std::string& profile = R"({"template": "System/Profile"})") {
  // The profile text is spliced in as it stands, so it must be one complete JSON value. A test
  // passes its own to set fields of the profile or to pick another class for it.
  return {{"System/Services.json", R"({"children": {
    "Files": {"template": "SystemInstantiator/Files"},
    "References": {"template": "SystemInstantiator/ReferencesContainer", "ReferencesContainer": {
      "departments": {"items": [{"id": "departments.sales"}]},
      "rooms": {"items": [{"id": "rooms.a"}, {"id": "rooms.b"}]}}},
    "Profile": )" + profile + "}}"}};
}

TEST_F(ProfileTest, FirstStart) {
  std::optional<MessageRecorder> messages;
  TestClient client({.files = PlainServices(), .dataFolder = folder, .prepare = [&](engine::Client&) {
                       engine::SceneObject::Create("UI")->Add<UIMain>();
                       // The recorder is made during preparation, since the first progress
                       // messages would be gone by the time the constructor returns.
                       messages.emplace(StaticType::UI);
                     }});
  for (int frame = 0; frame < 20; frame++) {
    // The frame adds its 0.25 s to the clock, so setting it back each time makes every frame
    // happen at exactly 1700000000.25. The login name and the stored time below rely on that.
    client.clock.SetUtc(1700000000.25 - 0.25);
    client.Frame(0.25);
  }
  // Progress goes up in eighths, with 0 and 1 told twice, which makes eleven messages. The local
  // load is announced before the profile as a whole.
  std::vector<std::string> expected;
  for (const char* progress :
       {"0", "0", "0.125", "0.25", "0.375", "0.5", "0.625", "0.75", "0.875", "1", "1"}) {
    expected.push_back(std::string("LoadingProgress ") + progress);
  }
  expected.insert(expected.end(), {"ProfileLocalLoaded", "ProfileLoaded"});
  EXPECT_EQ(messages->Texts(), expected);
  messages.reset();

  EXPECT_EQ(ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login")->Value(),
            "Player_1700000000.25");
  // Parsed and written again without spaces, so that the patterns don't depend on the layout of
  // the file.
  const auto compact = [&](const char* name) {
    return engine::Json::Write(JsonHelper::FromJSON(PlayerFile(folder, name)), engine::Json::Compact);
  };
  EXPECT_THAT(
      compact("longs.json"),
      testing::ContainsRegex(
          R"(\{"id":"[-0-9a-f]{36}","refId":"longs.battles","type":18,"value":0,"clearVersion":null\})"));
  EXPECT_THAT(compact("resources.json"), Not(HasSubstr("\"type\"")));

  std::vector<std::string> keys;
  for (const auto& [key, text] : BehaviourBase::Profile()->GetJSONValues()) keys.push_back(key);
  EXPECT_THAT(keys, ElementsAre("resources", "strings"));

  std::filesystem::remove_all(folder + "/player");
  // Nothing brings the folder back for 4.5 s; the save within the next second must create it
  // again. Of the collections only the resources are written then, so an unchanged one costs no
  // write.
  client.Run(4.5);
  EXPECT_FALSE(std::filesystem::exists(folder + "/player"));
  client.Run(1);
  EXPECT_THAT(FilesOnDisk(), ElementsAre("origin.json", "resources.json", "saves.journal"));
  EXPECT_THAT(PlayerFile(folder, "resources.json"), HasSubstr("1700000000.25"));
}

TEST_F(ProfileTest, LifeTimeCountsFromTheFirstStart) {
  const auto at = [&](double utc) {
    // The closure copies utc, because the setup outlives the call that made it.
    return TestSetup{.dataFolder = folder,
                     .prepare = [=](engine::Client& client) { client.clock.SetUtc(utc); }};
  };
  {
    TestClient client(at(5000));
    // Reads the resources ahead of the normal loading, and the life time is already a plain 0
    // instead of the whole clock.
    As<ProfileBase>(BehaviourBase::Profile())->resources->Load();
    EXPECT_EQ(BehaviourBase::Profile()->LifeTime(), 0);
    client.Run(0.5);
  }
  TestClient client(at(9000));
  client.Run(0.5);
  // Second start minus first is 9000 - 5000 = 4000; the tolerance covers the frames that move the
  // clock.
  EXPECT_NEAR(BehaviourBase::Profile()->LifeTime(), 4000, 1);
}

TEST_F(ProfileTest, AMatchThatIsCutOffLosesNothingFromBeforeIt) {
  {
    Player player({.dataFolder = folder});
    player.Long("longs.battles")->Set(71001);
    // No frame runs between the first Set() and this call, so 71001 can't depend on the timed
    // save. The 11 s that follow are long enough for one, yet 71002 must not reach the disk.
    player.Profile()->SetAllowSave(false);
    player.Long("longs.battles")->Set(71002);
    player.Run(11);
    player.Kill();
  }
  EXPECT_EQ(Player({.dataFolder = folder}).Long("longs.battles")->Value(), 71001);
}

TEST_F(ProfileTest, SavesAtPauseAndQuitEvenInAMatch) {
  {
    Player player({.dataFolder = folder});
    player.Profile()->SetAllowSave(false);
    player.Long("longs.battles")->Set(71001);
    // Pausing writes although saving is off, because a paused app may never get another frame.
    player.Pause(true);
    player.Frame(0);
    EXPECT_THAT(PlayerFile(folder, "longs.json"), HasSubstr(": 71001"));
    player.Pause(false);
    player.Long("longs.battles")->Increment(1);
  }
  {
    // This client is destroyed before it has read the player's files. Its longs still hold
    // defaults, and even a reported change must not let them overwrite the 71002 stored when the
    // player above quit.
    TestClient endsWhileLoading({.content = "records", .dataFolder = folder});
    As<ProfileBase>(BehaviourBase::Profile())->longs->Send();
  }
  EXPECT_EQ(Player({.dataFolder = folder}).Long("longs.battles")->Value(), 71002);
}

TEST_F(ProfileTest, TriesAFailedWriteAgain) {
  Player player({.dataFolder = folder});
  player.Long("longs.battles")->Set(71001);
  std::filesystem::remove(folder + "/player/longs.json");
  // A directory that isn't empty can't be replaced by a file, so the save fails for certain.
  std::filesystem::create_directories(folder + "/player/longs.json/in the way");
  {
    ExpectedError error("longs.json");
    player.Run(10);
  }
  std::filesystem::remove_all(folder + "/player/longs.json");
  // The value isn't touched again: the failed collection has to stay marked as changed for this
  // second save to write it.
  player.Run(10);
  EXPECT_THAT(PlayerFile(folder, "longs.json"), HasSubstr(": 71001"));
}

TEST_F(ProfileTest, ACatalogueThatFailsToLoadWipesNothing) {
  // The temporary player quits at the semicolon, which stores the rifle.
  Player({.dataFolder = folder}).Weapon("weapons.rifle")->SetBought(true);
  const std::string before = PlayerFile(folder, "weapons.json");
  ASSERT_THAT(before, HasSubstr("weapons.rifle"));
  // An unknown class, a container without content and no container at all. Each leaves the game
  // without references, and records without a reference would otherwise be dropped as obsolete and
  // the emptied list saved.
  for (const char* container : {R"({"TestContainer": {}})", R"({"ReferencesContainer": {}})", "{}"}) {
    const engine::ExpectedTraces missing({"referenceContainer == null", "Too more calls: ReferencesContainer",
                                          "was not found!", "Can't find resource"});
    Player({.files = {{"SystemInstantiator/ReferencesContainer.json", container}}, .dataFolder = folder});
    EXPECT_EQ(PlayerFile(folder, "weapons.json"), before) << container;
  }
}

TEST_F(ProfileTest, ACopyFromAnotherDeviceMergesWithoutDoubles) {
  std::string copy;
  std::string rifleId;
  {
    Player old;
    old.Resource("resources.soft")->Set(350);
    old.Weapon("weapons.rifle")->Buy(old.Profile(), false);
    old.Weapon("weapons.rifle")->IncrementCrit(2);
    old.Profile()->levels->SetLevel(7);
    rifleId = old.Weapon("weapons.rifle")->Id();
    copy = old.Profile()->GetJSON();
  }
  // Another seed gives the fresh records other ids than those in the copy, which is the case to be
  // merged.
  Player fresh({.dataFolder = folder, .seed = 2});
  fresh.Run(10);
  MessageRecorder messages(StaticType::ProfileCommon);
  DataWeapon* rifle = fresh.Weapon("weapons.rifle");
  ASSERT_NE(rifle->Id(), rifleId);
  // The first pass meets foreign ids, the second its own. Both must end in exactly the text of the
  // copy.
  for (int times = 0; times < 2; times++) {
    fresh.Profile()->Deserealize(JsonHelper::FromJSON(copy));
    EXPECT_EQ(fresh.Profile()->GetJSON(), copy);
  }
  // The record object survives the merge and takes over the foreign id, so pointers held elsewhere
  // stay good. Three entries in the id index for three weapons mean that the former ids have left
  // it.
  EXPECT_EQ(fresh.Profile()->weapons->Current(), rifle);
  EXPECT_EQ(rifle->CritDelta(), 2);
  EXPECT_EQ(fresh.Profile()->weapons->DictionaryId().size(), 3u);
  EXPECT_THAT(messages.Texts(), ElementsAre());

  // A copy without any keys changes nothing, rather than resetting the collections it doesn't
  // name.
  fresh.Profile()->Deserealize(New<Dictionary>());
  EXPECT_EQ(fresh.Profile()->GetJSON(), copy);
  fresh.Run(10);
  EXPECT_THAT(PlayerFile(folder, "weapons.json"), HasSubstr(rifleId));
}

TEST_F(ProfileTest, SeveralRecordsOfOneReferenceMergeOnlyById) {
  Player player;
  player.Profile()->longs->Load(JsonHelper::FromJSON(R"({"items": [
    {"id": "a", "refId": "longs.battles", "value": 1}, {"id": "b", "refId": "longs.battles", "value": 2}]})"));
  std::vector<int64_t> values;
  for (DataLong* record : player.Profile()->longs->ItemsOf<DataLong>()) {
    if (record->ReferenceId() == "longs.battles") values.push_back(record->Value());
  }
  // The player's own record keeps its 0 beside the loaded 1 and 2. With two candidates for one
  // reference, matching by reference would let one overwrite the other, so only equal ids merge
  // here.
  EXPECT_THAT(values, ElementsAre(0, 1, 2));
}

TEST_F(ProfileTest, LeavesProfileLoadedToTheBackendAndGivesItControlData) {
  TestClient client({.files = PlainServices(R"({"ProfileBase": {"waitForServer": true,
    "controlRefs": [["Resources", "resources.soft"], ["Longs", "longs.unknown"]]}})")});
  MessageRecorder messages(StaticType::ProfileCommon);
  client.Run(0.5);
  // With waitForServer set, loading stops at the local half and ProfileLoaded is left to whoever
  // brings the server's copy.
  EXPECT_THAT(messages.Texts(), ElementsAre("ProfileLocalLoaded"));
  // The unknown reference is left out without spoiling the rest of the text.
  EXPECT_EQ(JsonHelper::GetString(BehaviourBase::Profile()->ControlData()), "resources.soft: 5; ");
  EXPECT_EQ(BehaviourBase::Profile()->GetDependence(ReferenceType::Farm, "farm"), 0);
}

TEST_F(ProfileTest, TheOfficeLivesInTheCopyOfTheBackend) {
  TestClient client({.files = PlainServices(R"({"ProfileCommon": {}})")});
  client.Run(0.5);
  auto* profile = As<ProfileCommon>(BehaviourBase::Profile());
  EXPECT_FALSE(profile->Serialize()->Contains("departments"));
  MessageRecorder messages(StaticType::ProfileCommon);
  const auto copyWith = [](int grade) {
    return JsonHelper::FromJSON(
        R"({"departments": {"items": [{"id": "d", "refId": "departments.sales", "rooms": {"items": [
      {"id": "r", "refId": "rooms.a", "bought": true,
       "workplaces": {"items": [{"id": "w", "refId": "desk", "grade": )" +
        std::to_string(grade) + "}]}}]}}]}}");
  };
  profile->Deserealize(copyWith(1));
  // The second copy finds department, room and workplace already there and must update them in
  // depth, so grade 4 replaces 1.
  profile->Deserealize(copyWith(4));
  EXPECT_EQ(messages.Last(Message::ProfileLoaded).Get<DataDepartments>(), profile->departments);

  DataRooms* rooms =
      ExtensionsBase::GetData<DataDepartment>(ReferenceType::Department, "departments.sales")->Rooms();
  // The copy names only rooms.a; rooms.b is filled in from the catalogue.
  EXPECT_EQ(rooms->Items().size(), 2u);
  EXPECT_TRUE(rooms->GetItem<DataRoom>("rooms.a")->Bought());
  EXPECT_THAT(profile->GetJSON(), HasSubstr("\"grade\": 4"));
  profile->SaveImmediate();
  // After the save nothing is pending, so this shows that a change in a nested room climbs through
  // its department up to the profile.
  rooms->GetItem<DataRoom>("rooms.b")->Send();
  EXPECT_TRUE(profile->IsChanged());
}

TEST_F(ProfileTest, StartsWithHostileFiles) {
  const std::string sound = R"({"id": "a", "refId": "longs.battles", "type": 18, "value": 7})";
  // Puts the odd item before the sound one, so a reader that gives up at the first bad record
  // would lose the 7.
  const auto with = [&](const std::string& item) { return R"({"items": [)" + item + ", " + sound + "]}"; };
  // A text that is no JSON object is set aside under the name with .broken and the game starts
  // from defaults. An object with bad parts stays in place and loses only those parts: battles is
  // 7 where the sound record was reached.
  const struct {
    std::string text;
    std::string said;
    bool isSetAside;
    int64_t battles;
  } cases[] = {
      {with("{}").substr(0, 40), "longs.json.broken", true, 0},
      {"", "longs.json.broken", true, 0},
      {"[1, 2]", "holds no object", true, 0},
      {std::string(1'000'000, '['), "longs.json.broken", true, 0},
      {R"({"weather": "fine"})", "Key was not found 'items'", false, 0},
      {R"({"items": 5})", "Can't convert 'items'", false, 0},
      {with("3, null, [[]]"), "3 items of 'Longs' are no records", false, 7},
      {with(R"({"id": 5, "refId": "longs.autologin"})"), "Can't convert 'id'", false, 7},
      {with(R"({"id": "b"})"), "Key was not found 'refId'", false, 7},
      {with(R"({"id": "b", "refId": "longs.autologin", "type": 7, "value": "x"})"), "Can't convert 'value'",
       false, 7},
      {with(R"({"id": "b", "refId": "longs.gone", "type": 18, "value": 1})"),
       "Delete obsolete data: longs.gone", false, 7},
      {with(R"({"id": "a", "referenceId": "longs.autologin", "type": 18})"), "Key was not found 'value'",
       false, 7},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.text.substr(0, 100));
    std::filesystem::remove_all(folder + "/player");
    WritePlayerFile(folder, "longs.json", test.text);
    TestClient client({.files = PlainServices(), .dataFolder = folder});
    engine::LogRecorder log;
    MessageRecorder messages(StaticType::ProfileCommon);
    client.Run(0.5);

    EXPECT_EQ(messages.Count(Message::ProfileLoaded), 1);
    EXPECT_GT(log.Count(test.said), 0);
    // A file that wasn't set aside leaves no .broken one, which reads as empty text.
    EXPECT_EQ(PlayerFile(folder, "longs.json.broken"), test.isSetAside ? test.text : "");
    auto* longs = ExtensionsBase::GetDatas<DataLongs>(ReferenceType::Longs);
    EXPECT_EQ(longs->GetItem<DataLong>("longs.battles")->Value(), test.battles);
    // One record for each reference: dropped ones are made anew and unknown ones are gone.
    EXPECT_EQ(longs->Items().size(), longs->Reference()->Items().size());
    // What was mended in memory is written back at once, so the next start reads a good file.
    EXPECT_EQ(PlayerFile(folder, "longs.json"), JsonHelper::ToJSON(longs->Serialize()));
  }
}

// Each life is a process that counts frames and is killed at a random moment.
TEST_F(ProfileTest, NothingIsLostToAKill) {
  constexpr int64_t framesBetweenSaves = 11;  // 0.2 s, and the frame in which the wait ends
  const TestSetup setup = {
      .files = {{"System/Profile.json", R"({"TestProfile": {"autoSaveInterval": 0.2}})"}},
      .dataFolder = folder};
  // Shared memory, because the child's writes must be visible to the parent and outlast the kill.
  // Anonymous pages start as zero, so the first life counts from 0.
  auto* reached = static_cast<std::atomic<int64_t>*>(
      mmap(nullptr, sizeof(int64_t), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  std::mt19937 random(1);
  std::vector<std::string> firstIds;

  for (int life = 0; life < engine::RunLength(6, 100); life++) {
    // It has read its content, but none of the player's files yet.
    TestSetup records = setup;
    records.content = "records";
    std::optional<TestClient> client(records);
    const int64_t before = *reached;
    // The child goes on with its copy of the client and never leaves its endless loop, so it can't
    // run into the checks of the parent.
    const pid_t child = fork();
    if (child == 0) {
      MessageRecorder messages(StaticType::ProfileCommon);
      while (messages.Count(Message::ProfileLoaded) == 0) client->Frame(0.02);
      auto* battles = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.battles");
      auto* soft = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft");
      while (true) {
        battles->Increment(1);
        // Both collections carry the same number, so each can be held against the one counter
        // although they are stored in separate files.
        soft->Set(battles->AmountValue());
        *reached = battles->Value();
        client->Frame(0.02);
      }
    }
    // Every third one dies while it loads or writes back.
    while (life % 3 != 2 && *reached < before + 30) usleep(200);
    // A life that was waited for has counted at least 30 frames, more than two save intervals of
    // 11. The random rest of up to 20 ms moves the kill around within a frame or a write.
    usleep(random() % 20'000);
    // SIGKILL lets no destructor or handler run, so only what is already on disk remains. Waiting
    // for the child keeps two processes from using the folder together.
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    // The parent's client never loaded the profile, so its end must leave the child's files alone.
    client.reset();

    Player next(setup);
    const int64_t battles = next.Long("longs.battles")->Value();
    // If the child reached 40, at least 29 must be stored. The counter is then set to the stored
    // number, so that frames lost in this life aren't held against the next.
    ASSERT_GE(battles, *reached - framesBetweenSaves);
    ASSERT_GE(next.Resource("resources.soft")->Value(), *reached - framesBetweenSaves);
    *reached = battles;
    std::vector<std::string> ids;
    for (DataCollection* collection : next.Profile()->Collections()) {
      ASSERT_EQ(collection->Items().size(), collection->Reference()->Items().size());
      for (Data* record : collection->Items()) ids.push_back(record->Id());
    }
    if (life == 0) firstIds = ids;
    // Equal ids show that no record was silently replaced by a new default one in any life.
    ASSERT_EQ(ids, firstIds);
  }
  for (const std::string& name : FilesOnDisk()) EXPECT_THAT(name, Not(HasSubstr("broken")));
  munmap(reached, sizeof(int64_t));
}

}  // namespace

}  // namespace Morvik
