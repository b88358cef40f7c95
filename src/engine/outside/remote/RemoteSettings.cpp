/*
 * Answers lookups from a map that starts with the authored asset's values and is replaced whole by
 * a delivery.
 */
#include "engine/outside/remote/RemoteSettings.h"

#include "engine/content/Resources.h"
#include "engine/outside/remote/RemoteValues.h"
#include "engine/scene/Client.h"

namespace engine {

RemoteSettings::RemoteSettings() {
  Object* authored = Client::Current().Of<Resources>().Find("RemoteSettings", typeid(RemoteValues));
  if (auto* start = As<RemoteValues>(authored)) values_ = start->values;
}

int32_t RemoteSettings::GetInt(std::string_view key, int32_t missing) const {
  const int32_t* value = values_.find(key);
  return value ? *value : missing;
}

void RemoteSettings::Deliver(Map<std::string, int32_t> values) {
  // After the swap, a key that the new map lacks gives the caller's fallback, even if the old map
  // had it.
  Client::Current().Post([this, values = std::move(values)] {
    values_ = values;
    updated.CallGuarded();
  });
}

}  // namespace engine
