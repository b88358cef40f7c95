/*
 * Declares a window that holds its warp items between openings and redraws them by a routine which
 * runs only while it is shown.
 */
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
  void AfterHide(const Params& parameters) override;

 private:
  void UpdateWarps();
  Routine Refresh();

  std::vector<Ref<ItemShopBoostDunmarrows>> warpItems_;
  // Kept so that AfterHide can stop the loop, which has no end of its own.
  Routine refresh_;
};

}  // namespace Morvik
