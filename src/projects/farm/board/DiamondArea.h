#pragma once

#include "engine/ui/canvas/Pointer.h"
#include "engine/ui/layout/Element.h"

namespace Morvik {

// Lets pointers through the corners of its rectangle: a plot is a diamond, and its neighbours begin there.
class DiamondArea : public engine::Element, public engine::PointerFilter {
 public:
  bool CatchesPointer(const engine::Vector2& screen) override;
};

}  // namespace Morvik
