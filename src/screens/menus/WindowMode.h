#pragma once

#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace Morvik {

// Lists the maps for battles, anew at each showing.
class WindowMode : public Window {
 public:
  Ref<engine::Transform> mapsRoot;

  std::string Description() override { return "[WindowMode] " + object->name; }
  void Show(bool show, const Params& parameters = {}) override;
  const std::vector<Ref<IUIItem>>& Items() const { return items_; }

  static void Describe(engine::Type& type);

 private:
  std::vector<Ref<IUIItem>> items_;
};

}  // namespace Morvik
