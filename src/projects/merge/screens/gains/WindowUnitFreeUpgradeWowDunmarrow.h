#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IUIItem;

// Presents the unit that an upgrade has brought.
class WindowUnitFreeUpgradeWowDunmarrow : public Window {
 public:
  Ref<engine::TextGraphic> txtNewUnitName;
  Ref<engine::Image> imgNewUnitIcon;
  Ref<engine::Transform> cntCharacterPlacer;

  static void Describe(engine::Type& type);

 protected:
  // Takes the kind of unit.
  void AfterShow(const Params& parameters) override;

 private:
  std::vector<Ref<IUIItem>> charDescriptors_;
};

}  // namespace Morvik
