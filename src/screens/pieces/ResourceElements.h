#pragma once

#include "engine/objects/Ref.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The counter of a currency on the screen.
class ResourceElements {
 public:
  ResourceElements(Link<engine::TextGraphic> label, Link<engine::Image> image)
      : label_(label), image_(image) {}

  // May be none.
  const Link<engine::TextGraphic>& Label() const { return label_; }
  // Where its coins fly.
  const Link<engine::Image>& Image() const { return image_; }

 private:
  Link<engine::TextGraphic> label_;
  Link<engine::Image> image_;
};

}  // namespace Morvik
