/*
 * Runs a value to another in timed steps inside a coroutine, handing each step to the subclass
 * through Show. Count replaces a running coroutine by way of countPlay_, and fromValue_ holds the
 * start of the next count. Beside that, the view gets its animations when the object is enabled,
 * disabled or done counting.
 */
#include "ui/displays/ValueAnimator.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ValueAnimator::InitValue(float value) {
  fromValue_ = value;
  Show(value);
}

void ValueAnimator::Count(float toValue, float fromValue, float time, const engine::Event<>& afterwards) {
  // fromLast is the lowest float, so it fails this test and the stored start stays.
  if (fromValue > fromLast) fromValue_ = fromValue;
  countPlay_.Stop();
  if (object->IsActive()) Start(Run(toValue, time > 0 ? time : counterTime, afterwards), &countPlay_);
}

// With 2 seconds and steps of 0.05, a count from 0 to 100 adds 2.5 about 40 times. If CanCount
// refuses, nothing is shown, but the callback still follows.
Routine ValueAnimator::Run(float toValue, float totalTime, engine::Event<> afterwards) {
  if (CanCount()) {
    Show(fromValue_);
    co_await FrameEnd();
    const float step = (toValue - fromValue_) * timeStep / totalTime;
    float current = fromValue_;
    for (float elapsed = 0; elapsed < totalTime; elapsed += timeStep) {
      co_await Seconds(timeStep);
      Show(current += step);
    }
    // Lands exactly on the goal whatever rounding the added steps gathered, and makes it the next
    // start.
    InitValue(toValue);
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
  }
  countPlay_ = nullptr;  // a count that begins during the pause leaves the callback alone
  if (afterwards.IsEmpty()) co_return;
  co_await Seconds(0.5f);
  afterwards();
}

void ValueAnimator::WhenStarted() {
  UTExtensions::SafeSetComplete(view, this, &ValueAnimator::OnViewComplete);
}

void ValueAnimator::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

void ValueAnimator::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ValueAnimator::OnViewComplete(UTView* reporting, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Open) reporting->PlayAnimation(UIAnimationEvent::Hold);
  if (event == UIAnimationEvent::Custom1) reporting->PlayAnimation(UIAnimationEvent::Click);
}

void ValueAnimator::Describe(engine::Type& type) {
  type.Field("counterTime", &ValueAnimator::counterTime);
  type.Field("timeStep", &ValueAnimator::timeStep);
  type.Field("view", &ValueAnimator::view);
}
ENGINE_TYPE(ValueAnimator)

}  // namespace Morvik
