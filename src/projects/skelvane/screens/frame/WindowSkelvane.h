#pragma once

#include <vector>

#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace Morvik {

// Base of the hunt's windows. It plays Open on its views when it is shown, and Close when it is hidden.
class WindowSkelvane : public Window {
 public:
  Ref<UTView> view;  // none: the one on its object
  std::vector<Ref<UTView>> views;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  // A content rule for a window that pays or hides when its view has played Actuate.
  void CheckActuate(engine::Faults& faults);

 private:
  void PlayViews(UIAnimationEvent event);
};

}  // namespace Morvik
