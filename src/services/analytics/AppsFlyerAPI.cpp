/*
 * Turns the values of an advert's event into texts and sends them on under "attribution".
 */
#include "services/analytics/AppsFlyerAPI.h"

#include "engine/objects/Type.h"
#include "engine/outside/analytics/AnalyticsJournal.h"

namespace Morvik {

void AppsFlyerAPI::SendADS(const std::string& eventName, engine::Dictionary* data) {
  // The texts go into a new dictionary, as the sender's own is also handed to the other providers.
  // Null data is sent as an empty one.
  auto* texts = New<engine::Dictionary>();
  if (data) {
    for (const auto& [key, value] : *data) texts->Set(key, value.ToText());
  }
  engine::Client::Current().Of<engine::AnalyticsJournal>().Send("attribution", eventName, texts);
}

void AppsFlyerAPI::Describe(engine::Type& type) {
  type.Field("devKey", &AppsFlyerAPI::devKey);
  type.Field("androidAppId", &AppsFlyerAPI::androidAppId);
  type.Field("iOSAppId", &AppsFlyerAPI::iOSAppId);
}
ENGINE_TYPE(AppsFlyerAPI)

}  // namespace Morvik
