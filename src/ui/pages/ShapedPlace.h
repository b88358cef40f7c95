#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

// Where an object is on screens of one shape. On all others it is where its Rectangle or Transform says.
class ShapedPlace : public BehaviourBase {
 public:
  engine::Vector3 position;                                      // local; of a Rectangle, from its anchor
  engine::Quaternion rotation = engine::Quaternion::Identity();  // this one for its own
  float scale = 1;                                               // this one for its own
  // Of a Rectangle.
  engine::Vector2 size;            // (0, 0) for its own
  engine::Vector2 anchor{-1, -1};  // the lower and the upper one; (-1, -1) for its own

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  virtual bool IsFor(bool isLying) = 0;

 private:
  struct Place {
    engine::Vector3 position;
    engine::Quaternion rotation;
    float scale = 1;
    engine::Vector2 size, anchorMin, anchorMax;
  };

  void Choose();
  Place Now() const;
  void Put(const Place& place);

  Place usual_;
  bool isThere_ = false;
};

}  // namespace Morvik
