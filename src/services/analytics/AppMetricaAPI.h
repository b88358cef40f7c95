#pragma once

#include "services/analytics/AnalyticsBase.h"

namespace Morvik {

// Reports to the analytics service that holds events back until it is asked for them.
class AppMetricaAPI : public AnalyticsBase {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AnalyticsAppMetrica; }
  void SendEvent(const std::string& eventName, engine::Dictionary* data) override;
  void SendBuffer() override;

 protected:
  void WhenPaused(bool) override { SendBuffer(); }
};

}  // namespace Morvik
