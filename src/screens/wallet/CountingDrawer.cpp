/*
 * Draws a changing amount as a short count from the number on display to the new one. DrawNumber
 * decides between drawing at once and starting CountTo, which writes each step through the base
 * class; shown_ holds what is on display and target_ where it must end.
 */
#include "screens/wallet/CountingDrawer.h"

#include <cmath>

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "media/tweens/TweenExtensions.h"
#include "media/tweens/TweenMode.h"

namespace Morvik {

void CountingDrawer::DrawNumber(double number) {
  // An older count would otherwise go on writing its own steps over the new number.
  counting_.Stop();
  target_ = number;
  // The first number has nothing to count from, and an inactive object isn't animated, so both are
  // drawn at once.
  if (shown_ && *shown_ != number && object->IsActive()) {
    Start(CountTo(number), &counting_);
  } else {
    shown_ = number;
    ItemReferenceUniversalDrawer::DrawNumber(number);
  }
}

// The counting has ended with that.
void CountingDrawer::WhenDisabled() {
  if (!shown_ || *shown_ == target_) return;
  shown_ = target_;
  ItemReferenceUniversalDrawer::DrawNumber(target_);
}

Routine CountingDrawer::CountTo(double target) {
  const double start = *shown_;
  if (icon)
    TweenExtensions::TweenScale(icon->transform, {}, engine::Vector3::One(), engine::Vector3::One() * 1.25f,
                                0.12f, TweenMode::PingPong, 1);
  for (float elapsed = 0; elapsed < countTime; elapsed += engine::Client::Current().clock.Delta()) {
    const double left = 1 - elapsed / countTime;
    // Fast at first, slow at the end: from 100 to 200, half the time gives 200 - 100 * 0.5 * 0.5 =
    // 175.
    shown_ = std::round(target - (target - start) * left * left);
    ItemReferenceUniversalDrawer::DrawNumber(*shown_);
    co_await NextFrame();
  }
  shown_ = target;
  ItemReferenceUniversalDrawer::DrawNumber(target);
}

void CountingDrawer::Describe(engine::Type& type) { type.Field("countTime", &CountingDrawer::countTime); }
ENGINE_TYPE(CountingDrawer)

}  // namespace Morvik
