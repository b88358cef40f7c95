/*
 * Builds the list of providers at the start, on mobile devices only, and then passes each call to
 * them one after another. With an empty list, events go nowhere and no error is logged.
 */
#include "services/analytics/Analytics.h"

#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "engine/device/Device.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void Analytics::WhenStarted() {
  if (!engine::Client::Current().Of<engine::Device>().IsMobile()) return;
  // A missing provider is stored as null too, which keeps this list in step with eventsAnalitycs.
  for (Morvik::StaticType type : eventsAnalitycs) eventsAnalyticsInstances_.push_back(GetAnalytics(type));
}

IAnalytics* Analytics::GetAnalytics(Morvik::StaticType type) {
  // An entry that holds null also counts as known, so the lookup is not repeated.
  if (const Link<IAnalytics>* known = dicts_.find(type)) return *known;
  auto* provider = OptionalServices::ByKey<IAnalytics>(type);
  if (!provider) engine::Log::Error(engine::Text::Format("StaticType: {0} is NULL!", type));
  return dicts_.set(type, provider);
}

template <class Function>
void Analytics::ForEachProvider(Function function) {
  for (size_t i = 0; i < eventsAnalyticsInstances_.size(); i++) {
    if (IAnalytics* provider = eventsAnalyticsInstances_[i]) {
      function(provider);
    } else {
      // The index names the type in the other list, so eventsAnalitycs must not get shorter after
      // the start.
      engine::Log::Error(engine::Text::Format("Analytics {0} is null", eventsAnalitycs.at(i)));
    }
  }
}

void Analytics::SendEvent(const std::string& eventName, engine::Dictionary* data) {
  // Without data a new dictionary is made, so that the shared values are still sent.
  if (!data) data = New<engine::Dictionary>();
  auto* profile = OptionalServices::Profile();
  data->Set("life_time", profile ? profile->LifeTime() : 0.0);
  data->Set("client_version", engine::Client::Current().Of<engine::Device>().version);
  // All providers get the same dictionary, so a key that one writes is there for the next.
  ForEachProvider([&](IAnalytics* provider) { provider->SendEvent(eventName, data); });
}

// The data goes on as it came, null included, without the shared values.
void Analytics::SendADS(const std::string& eventName, engine::Dictionary* data) {
  ForEachProvider([&](IAnalytics* provider) { provider->SendADS(eventName, data); });
}

void Analytics::SendBuffer() {
  ForEachProvider([](IAnalytics* provider) { provider->SendBuffer(); });
}

void Analytics::Describe(engine::Type& type) { type.Field("eventsAnalitycs", &Analytics::eventsAnalitycs); }
ENGINE_TYPE(Analytics)

}  // namespace Morvik
