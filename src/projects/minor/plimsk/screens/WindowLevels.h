#pragma once

#include "ui/windows/WindowCollection.h"

namespace Morvik::UI::PLIMSK {

// All levels, to play any of them.
class WindowLevels : public WindowCollection {
 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::UI::PLIMSK
