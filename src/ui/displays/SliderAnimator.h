#pragma once

#include "ui/displays/ValueAnimator.h"

namespace engine {
class Image;
class Slider;
}  // namespace engine

namespace Morvik {

// A bar that runs to its new value.
class SliderAnimator : public ValueAnimator {
 public:
  Ref<engine::Slider> slider;  // without one nothing counts
  Ref<engine::Image> iconFill;
  float minImageValue = 0.08f;  // how much of the image is filled at 0

  // Of the slider, else the image's fill as it is.
  float Value() const;
  void SetValue(float value);
  // Without a time it takes `counterTime`.
  void StartCounter(float toValue, float fromValue = fromLast, float time = 0) {
    Count(toValue, fromValue, time, {});
  }

  static void Describe(engine::Type& type);

 protected:
  bool CanCount() override { return slider; }
  void Show(float value) override { SetValue(value); }
};

}  // namespace Morvik
