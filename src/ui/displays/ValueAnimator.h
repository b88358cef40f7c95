#pragma once

#include <limits>

#include "core/services/BehaviourBase.h"
#include "ui/views/UTView.h"

namespace Morvik {

// What CounterAnimator and SliderAnimator have in common: a value that runs to another in steps, and a view
// that plays along. A count ends where it is when the object is switched off or another count begins.
class ValueAnimator : public BehaviourBase {
 public:
  // As the beginning of a count: where the last one ended.
  static constexpr float fromLast = std::numeric_limits<float>::lowest();

  float counterTime = 2;   // seconds that a count takes unless it is told
  float timeStep = 0.05f;  // between two values that are shown
  Ref<UTView> view;        // plays Click when a count has ended

  // Shows it at once; the next count starts there.
  void InitValue(float value);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

  void Count(float toValue, float fromValue, float time, const engine::Event<>& afterwards);
  virtual bool CanCount() = 0;
  virtual void Show(float value) = 0;

 private:
  Routine Run(float toValue, float totalTime, engine::Event<> afterwards);
  void OnViewComplete(UTView* reporting, UIAnimationEvent event);

  float fromValue_ = 0;
  Routine countPlay_;
};

}  // namespace Morvik
