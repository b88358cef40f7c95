#pragma once

#include <optional>

#include "screens/rewards/ItemReferenceUniversalDrawer.h"

namespace Morvik {

// A currency whose number counts to each new amount, while its icon jumps.
class CountingDrawer : public ItemReferenceUniversalDrawer {
 public:
  float countTime = 0.5f;  // seconds

  static void Describe(engine::Type& type);

 protected:
  void DrawNumber(double number) override;
  void WhenDisabled() override;

 private:
  Routine CountTo(double target);

  std::optional<double> shown_;
  double target_ = 0;
  Routine counting_;
};

}  // namespace Morvik
