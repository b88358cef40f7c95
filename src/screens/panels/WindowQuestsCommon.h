#pragma once

#include <vector>

#include "ui/lists/IUIItem.h"
#include "ui/windows/Window.h"

namespace Morvik {

// Lists the player's quests at its first showing, and refreshes their items at each later one.
class WindowQuestsCommon : public Window {
 public:
  Ref<engine::Rectangle> root;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  std::vector<Ref<IUIItem>> items_;
};

}  // namespace Morvik
