#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Image;
class Rectangle;
}  // namespace engine

namespace Morvik {

// One picture of a plant on a plot, with its shadow.
class PlantPair : public engine::Component {
 public:
  Ref<engine::Image> plant;
  Ref<engine::Image> shadow;

  engine::Rectangle* Rect();

  static void Describe(engine::Type& type);

 private:
  Link<engine::Rectangle> rect_;
};

}  // namespace Morvik
