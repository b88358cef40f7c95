#pragma once

#include <optional>
#include <utility>

#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace Morvik {

// For a window that stays until one of its views has played an event:
//
//   void ProcessClose(const Params& parameters) override { CloseAfter(view, UIAnimationEvent::Actuate,
//   parameters); }
template <class Base>
class ClosingThroughView : public Base {
 protected:
  // Without a view, and at the window's first hide, it closes at once.
  void CloseAfter(UTView* closing, UIAnimationEvent event, const Params& parameters) {
    tmpParameters_ = parameters;
    if (!closing || !this->firstHideComplete) return OnClose();
    closingEvent_ = event;
    closing->OnAnimationCompleted.Remove(this, &ClosingThroughView::OnViewEventEnd);
    closing->OnAnimationCompleted.Add(this, &ClosingThroughView::OnViewEventEnd);
    closing->PlayAnimation(event);
  }

 private:
  void OnViewEventEnd(UTView*, UIAnimationEvent event) {
    if (event != closingEvent_) return;
    closingEvent_.reset();
    if (!this->onScreen) OnClose();  // else it has been opened again meanwhile
  }
  void OnClose() { Window::ProcessClose(std::exchange(tmpParameters_, {})); }

  std::optional<UIAnimationEvent> closingEvent_;
  Params tmpParameters_;
};

}  // namespace Morvik
