#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "services/ads/providers/AdsBase.h"

namespace Morvik {

// The provider that shows real adverts, through the mediation service. It sends GDPRInited when that is
// initialised, or after five seconds without it.
class AdsAppLovin : public AdsBase {
 public:
  std::string sdkKey;
  ReferenceGetter privacy{ReferenceType::Bools, "bools.privacyPolicy"};
  // In a development build, from the fifth press of F1 on.
  bool enableDebugger = true;

  Morvik::StaticType StaticType() override { return StaticType::AdsAppLovin; }
  void Reaction(Message message, const Params& parameters) override;
  void Init() override;

  static void Describe(engine::Type& type);

 private:
  void OnInitialised(bool needsConsent);
  Routine GiveUp();

  int32_t countClicks_ = 0;
  Routine forceLoading_;
};

}  // namespace Morvik
