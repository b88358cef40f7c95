#include "data/remote/VersionHelperBase.h"
#include "engine/device/Device.h"
#include "engine/outside/remote/RemoteSettings.h"
#include "tests/data/Player.h"
#include "tests/support/MessageRecorder.h"
#include "ui/framework/pages/Page.h"

namespace Morvik {

namespace {

TEST(RemoteSettings, FeedCountersAtTheStartAndWithEachUpdate) {
  TestClient client(
      {.content = "records",
       .files = {{"RemoteSettings.json", R"({"class": "RemoteValues", "values": {"longs.capped": 7}})"}}});
  client.Make(
      R"({"EngineRemoteSettingsAPI": {"longKeys": ["longs.unknown", "longs.capped", "longs.battles"]}})");
  client.Run(0.5);
  const auto value = [](const char* id) {
    return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, id)->Value();
  };
  EXPECT_EQ(value("longs.capped"), 5);

  client.Of<engine::RemoteSettings>().Deliver({{"longs.battles", -3}});
  client.Frame(0);
  EXPECT_EQ(value("longs.capped"), 2);
  EXPECT_EQ(value("longs.battles"), -3);
}

TEST(VersionHelperBase, ShowsEachVersionOnceAfterTheTutorial) {
  Player player;
  MessageRecorder messages(StaticType::UI);
  VersionHelperBase helper;
  const auto pagesAfterAVisit = [&] {
    helper.Init();
    player.Run(0.2);
    return messages.Count(Message::RequestPage);
  };
  EXPECT_EQ(pagesAfterAVisit(), 0);
  player.Profile()->tutorials->GetItem<TestTutorial>("tutorials.main")->isCompleted = true;
  EXPECT_EQ(pagesAfterAVisit(), 1);
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<Page>(), Page::UpdateInfo);
  EXPECT_EQ(pagesAfterAVisit(), 1);
  player.Of<engine::Device>().version = "1.1";
  EXPECT_EQ(pagesAfterAVisit(), 2);
  helper.versionInfo = {ReferenceType::Strings, "strings.missing"};
  EXPECT_EQ(pagesAfterAVisit(), 2);
}

}  // namespace

}  // namespace Morvik
