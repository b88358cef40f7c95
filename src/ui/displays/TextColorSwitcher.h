#pragma once

#include <string>

#include "ui/displays/ColorStateSwitcherBase.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class TextColorSwitcher : public ColorStateSwitcherBase {
 public:
  Ref<engine::TextGraphic> goText;  // none: the one on its object

  static void Describe(engine::Type& type);

 protected:
  std::string IdPrefix() override { return "Text-"; }
  engine::Graphic* Target() override;
};

}  // namespace Morvik
