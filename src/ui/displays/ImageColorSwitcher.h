#pragma once

#include <string>

#include "ui/displays/ColorStateSwitcherBase.h"

namespace engine {
class Image;
}

namespace Morvik {

class ImageColorSwitcher : public ColorStateSwitcherBase {
 public:
  Ref<engine::Image> goImage;  // none: the one on its object

  static void Describe(engine::Type& type);

 protected:
  std::string IdPrefix() override { return "image-"; }
  engine::Graphic* Target() override;
};

}  // namespace Morvik
