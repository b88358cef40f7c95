#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace Morvik {

class ItemShopTycoonDunmarrows;

// The upgrades that have the place Boosts. Each stands in the list once, with its next grade.
class WindowShopTycoonDunmarrow : public Window {
 public:
  Ref<engine::Transform> othersElementsPlacer;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateBonuses();

  std::vector<Ref<ItemShopTycoonDunmarrows>> bonusItems_;
};

}  // namespace Morvik
