#pragma once

#include <vector>

#include "ui/windows/PanelBase.h"

namespace engine {
class Rectangle;
}

namespace Morvik {
class DataWeapons;
class DragSnapper;
}  // namespace Morvik

namespace Morvik::UI::KRV {

class ItemShopKRV;

// All weapons, with the one in hand in the middle.
class PanelWeaponShopKRV : public PanelBase {
 public:
  Ref<engine::Rectangle> weaponsPlacer;  // of the cards
  Ref<DragSnapper> snaper;

  void Reaction(Message message, const Params& parameters) override;
  void UpdateItems();
  void ScrollCurent();

  static void Describe(engine::Type& type);

 private:
  DataWeapons* Weapons();

  std::vector<Ref<ItemShopKRV>> items_;
  Link<DataWeapons> weapons_;
};

}  // namespace Morvik::UI::KRV
