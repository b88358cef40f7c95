#pragma once

#include "core/services/StaticBehaviour.h"
#include "services/ads/IADS.h"

namespace Morvik {

// Base of the providers whose network isn't connected: they never have an advert, and never answer.
class AdsInactive : public StaticBehaviour, public virtual IADS {
 public:
  bool debug = false;

  void Init() override {}
  void ShowAds(const std::string&, const engine::Event<bool>&) override {}
  bool AdAvailable(const std::string&) override { return false; }
  void StopAds(const std::string&) override {}

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
