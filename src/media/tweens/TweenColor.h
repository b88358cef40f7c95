#pragma once

#include "engine/maths/Color.h"
#include "media/tweens/TweenBase.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

// Holds two colours for an image, and animates nothing.
class TweenColor : public TweenBase {
 public:
  engine::Color startValue{1, 1, 1, 1};
  engine::Color endValue{1, 1, 1, 1};
  Ref<engine::Image> image;

  bool Start() override { return use; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
