#pragma once

#include "engine/ui/layout/Element.h"

namespace engine {

// Gives its rectangle the size that its contents want: those of a label or a layout group.
class SizeFitter : public Element {
 public:
  bool FitsWidth() const { return width_; }
  bool FitsHeight() const { return height_; }
  void SetFit(bool width, bool height);

  static void Describe(engine::Type& type);

 private:
  bool width_ = false;
  bool height_ = true;
};

}  // namespace engine
