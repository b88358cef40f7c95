/*
 * Checks which events each analytics service writes, by the journal that a client leaves in its
 * data folder. The helper runs a client with several services, sends one advert event and one
 * plain event, and returns the journal's lines. The test compares them with and without a phone.
 */
#include "engine/files/FileSystem.h"
#include "engine/objects/Text.h"
#include "services/analytics/Analytics.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"

namespace Morvik {

namespace {

std::vector<std::string> JournalAfterAnEvent(bool phone) {
  engine::TemporaryFolder data;
  {
    // The client has a block of its own, so it is gone before the journal is read.
    TestClient client({.dataFolder = data.Path(), .phone = phone});
    engine::ExpectedError missing("AnalyticsAmplitude", phone ? 3 : 0);
    auto* analytics =
        client
            .Make(R"({"AppMetricaAPI": {}, "EngineAnalyticsAPI": {}, "AppsFlyerAPI": {}, "FacebookAPI": {},
      "Analytics": {"eventsAnalitycs": ["AnalyticsAmplitude", "AnalyticsEngine", "AnalyticsAppsFlyer", "AnalyticsAppMetrica"]}})")
            ->Get<Analytics>();
    client.driver.Frame();
    analytics->SendADS("seen", New<Dictionary>(Dictionary{{"n", 2}}));
    analytics->SendEvent("won", New<Dictionary>(Dictionary{{"life_time", 5.0}, {"a", true}}));
  }
  std::string text;
  engine::FileSystem::Read(data.Path() + "/analytics.jsonl", text);
  return engine::Text::Split(engine::Text::Trim(text), '\n');
}

TEST(Analytics, EachProviderThatIsThereHearsEverything) {
  // Begins with the quote that closes the service's name. The caller's life_time of 5.0 comes out
  // as 0.0, and client_version and eventName are added on the way.
  const std::string won =
      R"(","event":"won","data":{"life_time":0.0,"a":true,"client_version":"1.0","eventName":"won"}})";
  const std::string activated = R"({"service":"social","event":"activate","data":{}})";
  EXPECT_THAT(JournalAfterAnEvent(true),
              testing::ElementsAre(activated, R"({"service":"attribution","event":"seen","data":{"n":"2"}})",
                                   R"({"service":"engine)" + won, R"({"service":"analytics)" + won));
  EXPECT_THAT(JournalAfterAnEvent(false), testing::ElementsAre(activated));
}

}  // namespace

}  // namespace Morvik
