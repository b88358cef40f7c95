#pragma once

#include <cstdint>

#include "ui/pages/UIBase.h"

namespace engine {
class Toggle;
}

namespace Morvik {

class ToggleContainer;

// Tells a ToggleContainer of one of its toggles. Content wires it: "Toggle": {"changed":
// "ToggleReactor.Select"}.
class ToggleReactor : public UIBase {
 public:
  Ref<engine::Toggle> toggle;  // none: the one on its object

  void Init() override;
  void Select();

  int32_t Index() const { return index_; }
  void SetIndex(int32_t index) { index_ = index; }
  ToggleContainer* Container() const { return container_; }
  void SetContainer(ToggleContainer* container);

  static void Describe(engine::Type& type);

 private:
  int32_t index_ = 0;
  Link<ToggleContainer> container_;
};

}  // namespace Morvik
