#pragma once

#include "services/ads/inactive/AdsInactive.h"

namespace Morvik {

// For the engine's own adverts.
class AdsManager : public AdsInactive {
 public:
  std::string iOSId, androidId;

  Morvik::StaticType StaticType() override { return StaticType::AdsEngine; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
