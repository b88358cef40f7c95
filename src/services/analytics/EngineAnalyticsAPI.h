#pragma once

#include "services/analytics/AnalyticsBase.h"

namespace Morvik {

// Reports to the engine's own analytics, and leaves "eventName" in the sender's dictionary.
class EngineAnalyticsAPI : public AnalyticsBase {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AnalyticsEngine; }
  void SendEvent(const std::string& eventName, engine::Dictionary* data) override;
};

}  // namespace Morvik
