#pragma once

#include <cstdint>
#include <string>

#include "ui/windows/Window.h"

namespace Morvik {

// The weapon stack as a row of selectors.
class WindowGuns : public Window {
 public:
  Ref<engine::SceneObject> selectorsParent;
  int32_t slotsCount = 0;
  // These two are only handed to the selectors.
  Ref<engine::SceneObject> scroller;
  Ref<engine::SceneObject> contentContainer;

  std::string Description() override { return "[WindowGuns] " + object->name; }
  void CloseWindow() { Show(false); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void CreateSelectors();

  std::vector<Ref<IUIItem>> selectors_;  // by slot number
};

}  // namespace Morvik
