#pragma once

#include "services/analytics/AnalyticsBase.h"

namespace Morvik {

// Holds the place of a second analytics service, and sends nothing.
class AmplitudeAPI : public AnalyticsBase {
 public:
  std::string id;

  Morvik::StaticType StaticType() override { return StaticType::AnalyticsAmplitude; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
