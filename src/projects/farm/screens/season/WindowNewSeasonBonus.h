#pragma once

#include <cstdint>

#include "projects/farm/board/WindowFarm.h"
#include "projects/farm/screens/CountUp.h"
#include "ui/views/UTView.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// Counts what all seeds add to the income, while they fly from the cart to their counter. Then it closes by
// itself.
class WindowNewSeasonBonus : public WindowFarm {
 public:
  Ref<UTView>
      view;  // Open: its whole appearance. Custom1: a step of the count. Custom2: the end of the count
  Ref<engine::TextGraphic> val;
  int32_t soundMarket = -1;
  int32_t soundScoreUp = -1;

  double Percent() const { return percent_.Value(); }
  void SetPercent(double value);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void BeginCount();
  void OnViewAnimationComplete(UTView* completed, UIAnimationEvent event);

  CountUp percent_;
  double timeStamp_ = 0;  // of the last step
};

}  // namespace Morvik
