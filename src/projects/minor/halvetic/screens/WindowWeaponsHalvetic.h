#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class ToggleGroup;
}  // namespace engine

namespace Morvik {
class DataWeapons;
}  // namespace Morvik

namespace Morvik::HALVETIC {

// The choice of a weapon.
class WindowWeaponsHalvetic : public Window {
 public:
  Ref<engine::Rectangle> root;  // of the items
  Ref<engine::ToggleGroup> toggleGroup;

  void Init() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void ShowWeapons();

  Link<DataWeapons> dataWeapons_;
  std::vector<Ref<IUIItem>> items_;
};

}  // namespace Morvik::HALVETIC
