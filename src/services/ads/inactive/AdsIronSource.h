#pragma once

#include "services/ads/providers/AdsBase.h"

namespace Morvik {

// It has placements, but their logics never have an advert.
class AdsIronSource : public AdsBase {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AdsIronSource; }
};

}  // namespace Morvik
