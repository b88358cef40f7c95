#pragma once

#include "ui/windows/WindowCollection.h"

namespace engine {
class ScrollView;
}

namespace Morvik::UI::PLIMSK {

// All levels, to play any of them. It opens at the current one.
class WindowLevels : public WindowCollection {
 public:
  Ref<engine::ScrollView> scroll;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  Routine RevealCurrent();
};

}  // namespace Morvik::UI::PLIMSK
