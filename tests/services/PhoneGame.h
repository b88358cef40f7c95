/*
 * Sets up what the service tests share. The fixture builds a phone client at a fixed time, puts a
 * noting provider into the scene and then makes the Analytics component, so that a service's
 * events end in the provider's fields. A test publishes messages as the UI, reads the answers from
 * the recorder and changes data through the two getters.
 */
#pragma once

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "engine/content/Resources.h"
#include "engine/scene/Instantiate.h"
#include "services/analytics/AnalyticsBase.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"

namespace Morvik {

// Notes each event as its name, and keeps the last dictionary.
class NotingProvider : public AnalyticsBase {
 public:
  std::vector<std::string> names;
  Ref<Dictionary> last;

  // The return type needs its namespace, as the method hides the type of the same name inside the
  // class.
  Morvik::StaticType StaticType() override { return StaticType::AnalyticsAppMetrica; }
  void SendEvent(const std::string& eventName, Dictionary* data) override {
    names.push_back(eventName);
    last = data;
  }
};

// A phone whose profile is about to load.
class PhoneGame : public testing::Test {
 protected:
  explicit PhoneGame(bool release = true)
      : client({.content = "services", .phone = true, .release = release}) {
    client.clock.SetUtc(1'700'000'000);
    events = engine::SceneObject::Create("Provider")->Add<NotingProvider>();
    client.Make(R"({"Analytics": {}})");
  }

  static DataLong* Long(const std::string& id) {
    return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, id);
  }
  static DataBool* Bool(const std::string& id) {
    return ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, id);
  }
  static void Publish(Message message, const Params& parameters = {}) {
    ExtensionsBase::Reaction(StaticType::UI, message, parameters);
  }

  // Declared before the recorder, so it is built first and destroyed last.
  TestClient client;
  MessageRecorder messages{StaticType::UI};
  NotingProvider* events;
};

}  // namespace Morvik
