#pragma once

#include "services/analytics/AnalyticsBase.h"

namespace Morvik {

// Reports the events of adverts to the attribution service, all values as texts.
class AppsFlyerAPI : public AnalyticsBase {
 public:
  std::string devKey, androidAppId, iOSAppId;

  Morvik::StaticType StaticType() override { return StaticType::AnalyticsAppsFlyer; }
  void SendADS(const std::string& eventName, engine::Dictionary* data) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
