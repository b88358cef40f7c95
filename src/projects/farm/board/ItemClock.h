#pragma once

#include "ui/pages/UIBase.h"

namespace Morvik {

// The picture of a clock, beside the time that is left.
class ItemClock : public UIBase {
 public:
  engine::Rectangle* Rect() { return rectTransform; }
  void DestroySelf() { engine::Scenes::Destroy(object); }
};

}  // namespace Morvik
