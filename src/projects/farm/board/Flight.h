#pragma once

#include "media/tweens/Ease.h"

namespace engine {
class Rectangle;
struct Vector2;
}  // namespace engine

namespace Morvik {

// Pictures that fly from one part of the UI to another.
class Flight {
 public:
  // Moves a picture below another parent, behind what stands there. On the screen it stays where it is.
  static void Board(engine::Rectangle* picture, engine::Rectangle* parent);
  // The same with a copy, which is shown.
  static engine::Rectangle* Copy(engine::Rectangle* original, engine::Rectangle* parent);
  // To an anchored position. Gives the number of the tween.
  static int32_t To(engine::Rectangle* picture, const engine::Vector2& place, float seconds, Ease ease,
                    float delay = 0);
};

}  // namespace Morvik
