#pragma once

#include "ui/pages/UIBase.h"
#include "ui/views/UTView.h"

namespace Morvik {

// Animates a view without code: Open and then Hold when it is switched on, Actuate when it is switched off.
class UTAuto : public UIBase {
 public:
  Ref<UTView> view;  // none: the one on its object, which is found too late for the first Open
  bool startOnEnable = true;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void OnViewComplete(UTView* reporting, UIAnimationEvent event);
};

}  // namespace Morvik
