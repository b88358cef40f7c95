/*
 * Lets code report an event without holding the service. It is looked up at each call; without one
 * the event is dropped.
 */
#include "services/analytics/AnalyticsBase.h"

#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"

namespace Morvik {

void AnalyticsBase::Report(const std::string& eventName, engine::Dictionary* data) {
  if (auto* analytics = OptionalServices::Analytics()) {
    analytics->SendEvent(eventName, data);
  }
}

ENGINE_TYPE(AnalyticsBase)

}  // namespace Morvik
