#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/canvas/ClickFilter.h"

namespace Morvik {

// For what opens by itself while the player taps: nothing on it or below it takes a click until it has been
// seen for a moment.
class TapGuard : public engine::Component, public engine::ClickFilter {
 public:
  float time = 0.7f;  // real seconds

  bool TakesClicks() const override;
  bool HasClosedSince(int64_t) const override { return false; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  double shownAt_ = 0;  // in real seconds
};

}  // namespace Morvik
