#pragma once

#include "services/analytics/AnalyticsBase.h"

namespace Morvik {

// Reports to the social service. Events that come before that is initialised are lost.
class FacebookAPI : public AnalyticsBase {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AnalyticsFacebook; }
  void Init();
  void SendEvent(const std::string& eventName, engine::Dictionary* data) override;

 protected:
  void WhenCreated() override;
  void WhenPaused(bool paused) override;

 private:
  void Activate();

  bool tryToInit_ = false;
};

}  // namespace Morvik
