#pragma once

#include "ui/lists/WithCollection.h"
#include "ui/windows/Window.h"

namespace Morvik {

extern template class WithCollection<Window>;

// A window that lists a collection of records. Derived classes call UpdateAll when they want it drawn.
class WindowCollection : public WithCollection<Window> {
 protected:
  void AfterShow(const Params& parameters) override;
  void LogDrawing() override;
};

}  // namespace Morvik
