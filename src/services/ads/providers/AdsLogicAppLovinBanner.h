#pragma once

#include "engine/scene/Routine.h"
#include "services/ads/providers/AdsLogicId.h"

namespace Morvik {

// A banner, which appears a second after it is asked for. It reports no result.
class AdsLogicAppLovinBanner : public AdsLogicId {
 public:
  using AdsLogicId::AdsLogicId;

  void Subscribe() override;
  bool Ready() override { return !show_; }
  void Show(const Params&) override;
  void Stop() override;

 private:
  Routine Appear();

  bool show_ = false;
  Routine appearing_;
};

}  // namespace Morvik
