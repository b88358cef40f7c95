/*
 * Measures what it costs to send 1000 events through Analytics, against handing the same events
 * straight to one provider on the same object.
 */
#include "Compare.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/objects/Dictionary.h"
#include "engine/scene/Instantiate.h"
#include "services/analytics/Analytics.h"
#include "services/analytics/AppMetricaAPI.h"

namespace Morvik {

namespace {

void AnalyticsEvent(benchmark::State& state) {
  engine::Client client;
  // Set before anything is instantiated, so that the services find Android from their start.
  client.Of<engine::Device>().platform = engine::Platform::Android;
  Instantiate(engine::Resources::Load<engine::SceneObject>("System/Services"));
  auto* analytics = Instantiate(engine::Resources::Load<Analytics>("System/Analytics"));
  client.Run(1);
  const std::vector<IAnalytics*> providers = {analytics->object->Get<AppMetricaAPI>()};
  // Made once and shared by both sides, so that building the data isn't part of what is measured.
  const Ref<Dictionary> data =
      New<Dictionary>(Dictionary{{"category", "shop"}, {"item_id", "gold"}, {"value", 75.0}});
  const std::string name = "soft_currency";
  constexpr int events = 1000;
  Compare(
      state, events,
      [&] {
        for (int i = 0; i < events; i++) analytics->SendEvent(name, data);
      },
      [&] {
        for (int i = 0; i < events; i++) {
          for (IAnalytics* provider : providers) provider->SendEvent(name, data);
        }
      });
}
COMPARISON(AnalyticsEvent);

}  // namespace

}  // namespace Morvik
