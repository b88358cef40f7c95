/*
 * Packs small bundles in memory, lays them in the loader's local folder or sends them from a local
 * HTTP server, and checks which scenes and assets come out, through the loader itself, a battle, a
 * portal and a loader of plain scene bundles. In the fixture Install comes before StartLoader,
 * which asks the server for what the folder lacks; WaitFor follows once the server has answered.
 */
#include <thread>

#include "engine/content/Bundle.h"
#include "engine/files/Archive.h"
#include "engine/files/FileSystem.h"
#include "engine/graphics/Material.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/PuppetServer.h"
#include "tests/world/Listening.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/levels/AssetBundlesLoader.h"
#include "world/levels/ScenesLoader.h"

namespace Morvik {

namespace {

const std::string arenaPath = "Assets/Morvik/_Scenes/Arena.scn";

std::string ScenesBundle() {
  return engine::Archive::Write({{arenaPath, {R"({"objects": {"Sand": {}}})", true}}});
}

std::string UnitsBundle() {
  return engine::Archive::Write(
      {{"assets/morvik/_assetbundles/units/Soldier.json", {R"({"tag": "Soldier"})", false}},
       {"assets/morvik/_assetbundles/units/Red.json", {R"({"class": "Material"})", false}}});
}

class BundlesLoaderTest : public testing::Test {
 protected:
  // A failed ASSERT leaves only this function, and the test goes on.
  static void Install(const std::string& name, const std::string& bytes) {
    ASSERT_TRUE(engine::FileSystem::Replace(AssetBundlesLoader::LocalFolder() + "/" + name, bytes));
  }
  void StartLoader() {
    loader = client
                 .Make(R"({"AssetBundlesLoader": {"debug": false, "bundleVersion": 12, "bundles": [
        {"path": "scenes", "type": "Scenes", "extension": "scn"},
        {"path": "units", "type": "Units", "additionalPath": "units/"}]}})")
                 ->Get<AssetBundlesLoader>();
    loader->url = server.host;
    client.Run(0.06);
  }
  // Downloads take real time.
  void WaitFor(float progress) {
    // Gives up after at least ten seconds without failing, so the caller has to check what
    // arrived.
    for (int i = 0; i < 10'000 && loader->SummaryProgress() < progress; i++) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      client.driver.Frame();
    }
    client.Run(0.04);
  }

  // Declared before the client so that it is destroyed after it and outlives the downloads.
  engine::PuppetServer server;
  TestClient client{
      {.files = {{"Entities/Maps/Hall.json", R"({"class": "MapEntity", "path": "hall"})"}}, .phone = true}};
  Ref<AssetBundlesLoader> loader;
};

TEST_F(BundlesLoaderTest, ABattleComesFromTheBundle) {
  Install("scenes", ScenesBundle());
  Install("units", UnitsBundle());
  ISender* scenes = client.Make(R"({"ScenesFromBundles": {}, "GameOrderLogic": {}})")->Get<ISender>();
  StartLoader();
  EXPECT_EQ(loader->SummaryProgress(), 1);

  MessageRecorder messages(scenes);
  Publish(Message::ToBattle, {""});
  EXPECT_THAT(messages.Texts(), ElementsAre("LevelLoading 0.85", "LevelLoading 0.95"));
  messages.Clear();
  // The list of maps holds only Hall, so Arena gets an error and the id 0, and is loaded
  // nonetheless.
  ExpectedError absent("Arena is absent in maps, fix it!");
  client.Run(0.1);
  EXPECT_THAT(messages.Texts(), ElementsAre("LevelLoading 1", "LevelLoaded 0, arena, True, arena"));
  EXPECT_NE(client.scenes.Find("Sand"), nullptr);

  // The bundle holds Arena.scn, and the case of letters counts.
  ExpectedError unknown("Bundle 'Scenes' does not contain scene 'Assets/Morvik/_Scenes/arena.scn'!");
  loader->LoadScene(AssetBundleType::Scenes, "arena");
}

TEST_F(BundlesLoaderTest, NoBattleIsAnnouncedWhileTheBundleIsOnItsWay) {
  ISender* scenes = client.Make(R"({"ScenesFromBundles": {}, "GameOrderLogic": {}})")->Get<ISender>();
  StartLoader();
  MessageRecorder messages(scenes);
  // No bundle has come, so there is no scene to draw and the name stays empty.
  ExpectedError none("Scene by name '' is not found!");
  Publish(Message::ToBattle, {""});
  EXPECT_THAT(messages.Texts(), IsEmpty());
}

TEST_F(BundlesLoaderTest, DownloadsWhatTheDeviceLacks) {
  Install("scenes", ScenesBundle());
  StartLoader();
  EXPECT_THAT(server.Accept(), testing::StartsWith("GET /12/Android/units "));
  const std::string bytes = UnitsBundle();
  server.Say("HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(bytes.size()) + "\r\n\r\n");
  server.Say(bytes.substr(0, bytes.size() / 2));
  // Progress is the mean of both bundles: the installed one counts 1 and half of the other 0.5,
  // which makes 0.75. The 0.7 lies just below, so the wait ends once that half is in.
  WaitFor(0.7f);
  EXPECT_NEAR(loader->SummaryProgress(), 0.75f, 0.01f);
  {
    engine::LogRecorder log;
    EXPECT_EQ(loader->Get<SceneObject>(AssetBundleType::Units, "Soldier"), nullptr);
    EXPECT_THAT(log.Texts(), ElementsAre("Warning: Bundles data 'Units' is not found!"));
  }

  server.Say(bytes.substr(bytes.size() / 2));
  WaitFor(1);
  ASSERT_NE(loader->Get<SceneObject>(AssetBundleType::Units, "Soldier"), nullptr);
  // The bundle holds two assets, and each type asked for finds just its own.
  EXPECT_EQ(loader->GetAll<SceneObject>(AssetBundleType::Units).size(), 1u);
  EXPECT_EQ(loader->GetAll<engine::Material>(AssetBundleType::Units).size(), 1u);
}

TEST_F(BundlesLoaderTest, ABadBundleCountsAsNone) {
  Install("scenes", ScenesBundle().substr(0, 20));
  Install("units", UnitsBundle());
  // The cut file gives the first error, the download made in its place the second. The length sent
  // matches the 7 bytes, so it is the content that fails. Progress has to reach 1 even so, or
  // WaitFor would run out its time.
  ExpectedError local("assetbundles/scenes: "), fetched("Bundle is null on load 'Scenes'");
  StartLoader();
  server.Answer("HTTP/1.1 200 OK\r\nContent-Length: 7\r\n\r\nrubbish");
  WaitFor(1);

  ExpectedError closed("Bundles data 'Scenes' is not loaded yet!");
  EXPECT_THAT(loader->GetAllScenesPath(AssetBundleType::Scenes), IsEmpty());
  EXPECT_NE(loader->Get<SceneObject>(AssetBundleType::Units, "Soldier"), nullptr);
}

TEST(ScenesLoader, SkipsABundleWithoutASceneAndStopsAtAMissingOne) {
  engine::ContentFolder content;
  content.Write("common/StreamingAssets/units", UnitsBundle());
  content.Write("common/StreamingAssets/scenes", ScenesBundle());
  engine::Client client(content.Settings());
  engine::LogRecorder log;
  // The first units bundle is reported and passed over, and Arena comes from the next. At 'gone'
  // the loader stops: the second units would otherwise add another error to the log.
  SceneObject::Create("Loader")->Add<ScenesLoader>()->pathToScenes = {"units", "scenes", "gone", "units"};
  client.Run(0.1);
  EXPECT_EQ(client.scenes.Name(), "Arena");
  EXPECT_THAT(log.Texts(), ElementsAre("Error: AssetBundle 'units' has no scene",
                                       "Error: Failed to load AssetBundle 'gone'!"));
}

class Traveller : public UnitControllerBase {
 public:
  bool isMine = false;
  bool IsMine() override { return isMine; }
};

TEST_F(BundlesLoaderTest, APortalTakesOnlyTheLocalPlayer) {
  Install("scenes", ScenesBundle());
  Install("units", UnitsBundle());
  StartLoader();
  client.Make(R"({"children": {"Arena": {"BoxCollider": {"trigger": true}, "Portal": {}}}})");
  // The stranger must come first: once Arena is open, its check could no longer hold.
  for (const bool isMine : {false, true}) {
    client.Make(R"({"BoxCollider": {}, "Body": {"kinematic": true}})")->Add<Traveller>()->isMine = isMine;
    client.Run(0.2);
    EXPECT_EQ(client.scenes.Name() == "Arena", isMine);
  }
}

}  // namespace

}  // namespace Morvik
