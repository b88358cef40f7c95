/*
 * Checks what values from remote settings do to stored records, and when a new game version brings
 * up the update page. Remote values come from a content file or through Deliver, and a frame runs
 * after a delivery before the records are read. The steps within a test build on one another, so
 * their order matters.
 */
#include "data/remote/VersionHelperBase.h"
#include "economy/offers/DataABTest.h"
#include "engine/device/Device.h"
#include "engine/outside/remote/RemoteSettings.h"
#include "tests/data/Player.h"
#include "tests/economy/EconomyClient.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/Page.h"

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
  // The content file carries 7, yet the record holds 5.
  EXPECT_EQ(value("longs.capped"), 5);

  client.Of<engine::RemoteSettings>().Deliver({{"longs.battles", -3}});
  client.Frame(0);
  // The delivery names longs.battles alone, but longs.capped drops by the same 3, from 5 to 2.
  EXPECT_EQ(value("longs.capped"), 2);
  EXPECT_EQ(value("longs.battles"), -3);
}

TEST(RemoteSettings, ChooseTheVariantOfATestOnce) {
  EconomyClient client;
  auto* test = client.Record<DataABTest>(ReferenceType::Tests, "tests.variant");
  // The round trip through the serialized form puts the record back to undecided before a variant
  // arrives.
  Dictionary* undecided = test->Serialize();
  undecided->Set("applied", false);
  test->Deserealize(undecided);
  client.Long("longs.variant")->Set(0);

  client.Make(R"({"EngineRemoteSettingsAPI": {"testsKeys": ["tests.unknown", "tests.variant"]}})");
  ExtensionsBase::Reaction(StaticType::RemoteSettings, Message::ProfileLoaded, {});
  EXPECT_FALSE(test->Applied());
  // Variant 1 must come first: it sets 20, and the later 0 has to leave that untouched.
  for (int32_t variant : {1, 0}) {
    client.Of<engine::RemoteSettings>().Deliver({{"tests.variant", variant}});
    client.Frame(0);
    EXPECT_EQ(client.Long("longs.variant")->Value(), 20);
  }
}

TEST(VersionHelperBase, ShowsEachVersionOnceButNotTheOneWithWhichAPlayerBegan) {
  Player player;
  MessageRecorder messages(StaticType::UI);
  VersionHelperBase helper;
  // The recorder is not emptied between visits, so the count runs on: a second 1 means that the
  // repeated visit asked for no further page.
  const auto pagesAfterAVisit = [&] {
    helper.Init();
    player.Run(0.2);
    return messages.Count(Message::RequestPage);
  };
  EXPECT_EQ(pagesAfterAVisit(), 0);
  player.Profile()->tutorials->CurrentTutorial()->SetCompleted();
  EXPECT_EQ(pagesAfterAVisit(), 0);
  player.Of<engine::Device>().version = "1.1";
  EXPECT_EQ(pagesAfterAVisit(), 1);
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<Page>(), Page::UpdateInfo);
  EXPECT_EQ(pagesAfterAVisit(), 1);
  helper.versionInfo = {ReferenceType::Strings, "strings.missing"};
  EXPECT_EQ(pagesAfterAVisit(), 1);
}

}  // namespace

}  // namespace Morvik
