#pragma once

#include "projects/farm/board/WindowFarm.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// What one seed adds to the income, and what all of them do.
class WindowSeedsInfo : public WindowFarm {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::TextGraphic> value1;
  Ref<engine::TextGraphic> value2;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik
