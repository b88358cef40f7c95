#pragma once

#include "engine/scene/Component.h"
#include "ui/views/UTView.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {
class DataWeapon;
class DataWeapons;
}  // namespace Morvik

namespace Morvik::UI::KRV {

// By how much a shot in the head counts more. It grows with each one in a row.
class ItemCritKRV : public engine::Component {
 public:
  Ref<engine::TextGraphic> value;
  Ref<UTView> view;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void OnChangeCollection();
  void OnChange();

  Link<DataWeapons> weapons_;
  Link<DataWeapon> currentWeapon_;
  float lastCritical_ = -1;  // none has been shown yet
};

}  // namespace Morvik::UI::KRV
