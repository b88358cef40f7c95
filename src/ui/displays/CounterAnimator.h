#pragma once

#include <cstdint>
#include <string>

#include "ui/displays/ValueAnimator.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// A number in a text that counts up or down.
class CounterAnimator : public ValueAnimator {
 public:
  Ref<engine::TextGraphic> textCounter;
  std::string prefix;
  std::string postfix;
  int32_t roundPower = 0;        // decimals
  bool groupsThousands = false;  // as prices do; only without decimals

  // Without a time it takes `counterTime`. The callback comes half a second after the end.
  void StartCounter(float toValue, float fromValue = fromLast, float time = 0,
                    const engine::Event<>& OnafterAnimation = {}) {
    Count(toValue, fromValue, time, OnafterAnimation);
  }

  static void Describe(engine::Type& type);

 protected:
  bool CanCount() override { return textCounter; }
  void Show(float value) override;
};

}  // namespace Morvik
