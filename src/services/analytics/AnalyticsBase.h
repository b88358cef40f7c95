#pragma once

#include "core/services/StaticBehaviour.h"
#include "services/analytics/IAnalytics.h"

namespace Morvik {

// Base of the fan-out and of each provider, which takes only the kinds of event that it overrides.
class AnalyticsBase : public StaticBehaviour, public virtual IAnalytics {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Analytics; }

  void SendEvent(const std::string&, engine::Dictionary*) override {}
  void SendADS(const std::string&, engine::Dictionary*) override {}
  void SendBuffer() override {}

  // Sends an event to the analytics service, if the game has one.
  static void Report(const std::string& eventName, engine::Dictionary* data);
};

}  // namespace Morvik
