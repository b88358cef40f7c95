#pragma once

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Morvik::Samples {

// Where its object stands while the screen is upright. The place that it was given is for one that lies.
class UprightPlace : public engine::Component {
 public:
  engine::Vector3 position;  // local; of a rectangle, from its anchor
  engine::Quaternion rotation = engine::Quaternion::Identity();
  engine::Vector2 anchor;  // of a rectangle

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  bool isUpright_ = false;  // then the fields hold the other place
};

}  // namespace Morvik::Samples
