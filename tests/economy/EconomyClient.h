#pragma once

#include "core/services/ExtensionsBase.h"
#include "data/files/JsonHelper.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResources.h"
#include "tests/support/EconomyGame.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"

namespace Morvik {

using engine::ExpectedError;
using testing::ElementsAre;
using testing::IsEmpty;

// A client of the small game in tests/content/economy/ whose profile has loaded. Backend, adverts and
// analytics are recorders from the start, and the calendar stands still until Wait moves it.
class EconomyClient : public TestClient {
 public:
  static constexpr double firstStart = 1'700'000'000;

  explicit EconomyClient(TestSetup setup = {}, double now = firstStart)
      : TestClient(WithEconomy(std::move(setup), now)), now_(now) {
    for (int32_t frame = 0; frame < 2 * std::ssize(profile->Collections()) + 6; frame++) Wait(0);
  }

  // One frame, so many seconds later by the calendar.
  void Wait(double seconds) {
    constexpr float frameLength = 1.0f / 64;
    now_ += seconds;
    clock.SetUtc(now_ - frameLength);
    Frame(frameLength);
  }

  // Merges the profile's own copy, as it would come back from the backend.
  void MergeServerCopy() { profile->Deserealize(JsonHelper::FromJSON(profile->GetJSON())); }

  template <class T>
  T* Record(ReferenceType type, const std::string& id) {
    return ExtensionsBase::GetData<T>(type, id);
  }
  DataResource* Resource(const std::string& id) { return Record<DataResource>(ReferenceType::Resources, id); }
  DataLong* Long(const std::string& id) { return Record<DataLong>(ReferenceType::Longs, id); }
  DataResource* Gold() { return Resource("resources.gold"); }

  EconomyProfile* const profile = As<EconomyProfile>(BehaviourBase::Profile());
  AnalyticsRecorder* const analytics = As<AnalyticsRecorder>(BehaviourBase::Analytics());
  AdsRecorder* const ads = As<AdsRecorder>(BehaviourBase::AdsManager());
  ServerRecorder* const server = As<ServerRecorder>(BehaviourBase::Server());

 private:
  static TestSetup WithEconomy(TestSetup setup, double now) {
    setup.content = "economy";
    setup.prepare = [now, prepare = std::move(setup.prepare)](engine::Client& client) {
      client.clock.SetUtc(now);
      ServiceRecorder::Add<AnalyticsRecorder>();
      ServiceRecorder::Add<AdsRecorder>();
      ServiceRecorder::Add<ServerRecorder>();
      if (prepare) prepare(client);
    };
    return setup;
  }

  double now_;
};

// What a record gets in Set for an item of the backend's inventory.
inline Params InventoryParams(const std::string& json) { return {JsonHelper::FromJSON(json)}; }

}  // namespace Morvik
