#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace engine {
class Graphic;
class Group;
class Image;
class Label;
class Rectangle;
}  // namespace engine

namespace RUDevuz {

// What an item of an animation moves: a widget, or a whole view.
class ITweenable : public virtual engine::Interface {
 public:
  virtual engine::Image* Image() = 0;
  virtual engine::Label* Text() = 0;
  virtual engine::Graphic* Graphic() = 0;
  virtual engine::Rectangle* Rect() = 0;
  // The one on its own object.
  virtual engine::Group* Group() = 0;
  // Whatever is no image.
  virtual bool IsText() = 0;
  virtual bool IsGraphic() = 0;
  // Of its object.
  virtual std::string Name() = 0;
};

}  // namespace RUDevuz
