#pragma once

#include "ui/windows/WindowOfPage.h"

namespace Morvik {

class DataFarm;

// Base of the farm's windows.
class WindowFarm : public WindowOfPage {
 public:
  // The guide leads through whole seasons, and Escape closes the windows all the while.
  WindowFarm() { dataTutorial = {}; }

  // The player's farm, once the profile has loaded.
  DataFarm* Farm();

 private:
  Link<DataFarm> farm_;
};

}  // namespace Morvik
