#pragma once

#include "projects/skelvane/screens/frame/ClosingThroughView.h"
#include "services/rateus/WindowRateUs.h"
#include "ui/views/UTView.h"

namespace Morvik {

// The question for a rating, on a panel that opens and closes with it.
class WindowRateUsSkelvane : public ClosingThroughView<WindowRateUs> {
 public:
  Ref<UTView> viewPanel;

  static void Describe(engine::Type& type);

 protected:
  void ProcessClose(const Params& parameters) override {
    CloseAfter(viewPanel, UIAnimationEvent::Actuate, parameters);
  }
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
};

}  // namespace Morvik
