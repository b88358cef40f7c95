#pragma once

#include <vector>

#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace Morvik {

// What UTWindow and UTWindowCollection add to their bases: views that play Open, then Hold, and Close. The
// window hides when its main view has played Close, also the first time, at its start.
template <class Base>
class WithViews : public Base {
 public:
  Ref<UTView> utView;                // the main one; without it the window hides at once
  std::vector<Ref<UTView>> inViews;  // they play along, but nobody waits for them

  // Both leave the main view out.
  virtual void PlayAnimationViews(UIAnimationEvent event);
  virtual void KillAnimationViews();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;
  virtual void OnViewComplete(UTView* view, UIAnimationEvent event);

  Params tmpParams;  // of the close that is under way

 private:
  void Play(UIAnimationEvent event);
};

}  // namespace Morvik
