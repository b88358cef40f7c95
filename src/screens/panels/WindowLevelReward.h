#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace Morvik {

class ItemLevelReward;

// The rewards of the levels, as its template has them.
class WindowLevelReward : public Window {
 public:
  Ref<engine::Button> btnClose;  // does nothing; `closeWindowButton` is the one that closes
  std::vector<Ref<ItemLevelReward>> items;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
