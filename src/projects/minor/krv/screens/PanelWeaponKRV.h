#pragma once

#include "ui/windows/PanelBase.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::UI::KRV {

// A single weapon, as its content shows it.
class PanelWeaponKRV : public PanelBase {
 public:
  Ref<engine::Image> weaponIcon;
  Ref<engine::TextGraphic> weaponName;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::UI::KRV
