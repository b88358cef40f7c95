/*
 * Carries remote values into the player's counters and tests. A ProfileLoaded message leads to
 * Init, which subscribes to later updates and applies the present values at once; each update then
 * runs the same pass over both lists of keys.
 */
#include "data/remote/EngineRemoteSettingsAPI.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/outside/remote/RemoteSettings.h"

namespace Morvik {

namespace {

engine::RemoteSettings& Remote() { return engine::Client::Current().Of<engine::RemoteSettings>(); }

}  // namespace

void EngineRemoteSettingsAPI::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this);
  ExtensionsBase::AddSubscriber(StaticType::UI,
                                this);  // the backend tells there that it has loaded the profile
}

void EngineRemoteSettingsAPI::Reaction(Message message, const Params&) {
  if (message == Message::ProfileLoaded) Init();
}

void EngineRemoteSettingsAPI::Init() {
  // ProfileLoaded is heard from two sources and may come again; without this removal each one
  // would add another call per update.
  Remote().updated.RemoveAll(this);
  Remote().updated.Add(this, &EngineRemoteSettingsAPI::RemoteSettingsUpdated);
  // Values that arrived before the subscription are picked up here, without waiting for the next
  // update.
  RemoteSettingsUpdated();
}

void EngineRemoteSettingsAPI::RemoteSettingsUpdated() {
  for (const std::string& id : longKeys) {
    auto* counter = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, id);
    // The default below comes from the reference, so a counter without one is skipped like an
    // unknown id.
    if (!counter || !counter->Reference()) continue;
    // The value is read as 32 bits, so the default has to fit in them too.
    const int32_t value = Remote().GetInt(id, static_cast<int32_t>(counter->Reference()->defaultValue));
    counter->Set(value);
    Report(id, value);
  }
  for (const std::string& id : testsKeys) {
    auto* test = ExtensionsBase::GetData<Data>(ReferenceType::Tests, id);
    if (!test) continue;
    // Without a remote value the test is set to -1, which is no index, rather than left at an
    // earlier variant.
    const int32_t variant = Remote().GetInt(id, -1);
    test->Set({variant});
    Report(id, variant);
  }
}

void EngineRemoteSettingsAPI::Report(const std::string& id, int32_t value) {
  if (debug) engine::Log::Info(engine::Text::Format("Set long '{0}' from remote as '{1}'", id, value));
}

void EngineRemoteSettingsAPI::Describe(engine::Type& type) {
  type.Field("longKeys", &EngineRemoteSettingsAPI::longKeys);
  type.Field("debug", &EngineRemoteSettingsAPI::debug);
  type.Field("testsKeys", &EngineRemoteSettingsAPI::testsKeys);
}
ENGINE_TYPE(EngineRemoteSettingsAPI)

}  // namespace Morvik
