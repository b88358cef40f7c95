#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace Morvik {

class ItemShopBoostDunmarrows;

// Sells the time warps.
class WindowShopBoostDunmarrow : public Window {
 public:
  Ref<engine::Transform> warpElementsPlacer;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateWarps();

  std::vector<Ref<ItemShopBoostDunmarrows>> warpItems_;
};

}  // namespace Morvik
