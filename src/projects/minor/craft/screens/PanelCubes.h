#pragma once

#include "ui/pages/UIBase.h"

namespace engine {
class ToggleGroup;
class Transform;
}  // namespace engine

namespace Morvik {

// The kinds of cube to choose from.
class PanelCubes : public UIBase {
 public:
  Ref<engine::Transform> root;
  Ref<engine::ToggleGroup> toggleGroup;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
