#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class ItemShopTycoonDunmarrows;

// The upgrades that have the place Boosts. Each stands in the list once, with its next grade.
class WindowShopTycoonDunmarrow : public Window {
 public:
  Ref<engine::Transform> othersElementsPlacer;
  Ref<engine::TextGraphic> message;  // how long ships sail on without the player

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void UpdateBonuses();
  void ShowHours();

  std::vector<Ref<ItemShopTycoonDunmarrows>> bonusItems_;
};

}  // namespace Morvik
