#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Toggle;
}  // namespace engine

namespace Morvik {

class ButtonContext;

// Shows or hides all equipment buttons of the scene; they begin hidden.
class ItemContextEnabler : public engine::Component {
 public:
  Ref<engine::Toggle> toggle;               // content wires its change to Check
  std::vector<Ref<ButtonContext>> buttons;  // left empty, all that are found in the scene

  void Check(bool value);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { Check(false); }
};

}  // namespace Morvik
