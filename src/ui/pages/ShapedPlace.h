#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector2.h"

namespace Morvik {

// Where an object is on screens of one shape. On all others it is where its Rectangle says.
class ShapedPlace : public BehaviourBase {
 public:
  engine::Vector2 position;
  engine::Vector2 size;    // (0, 0) for that of the Rectangle
  engine::Vector2 anchor;  // the lower and the upper one; (0, 0) for those of the Rectangle
  float scale = 1;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  virtual bool IsFor(bool isLying) = 0;

 private:
  struct Place {
    engine::Vector2 position, size, anchorMin, anchorMax;
    float scale = 1;
  };

  Place usual_;
  bool isThere_ = false;
};

}  // namespace Morvik
