#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Image;
}

namespace Morvik {

class ColorGetter;

// Paints an image in a colour of the scheme, each time it is switched on.
class ImageColorizer : public BehaviourBase {
 public:
  Ref<ColorGetter> Color;
  float imageAlpha = 1;        // in place of the colour's own
  Ref<engine::Image> goImage;  // none: the one on its object

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
};

}  // namespace Morvik
