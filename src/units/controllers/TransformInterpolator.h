#pragma once

#include "engine/maths/Quaternion.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Takes a model out of its object and lets it trail that smoothly; after a leap it is there at once.
class TransformInterpolator : public engine::Component {
 public:
  Ref<engine::Transform> model;
  float lerpPositionSpeed = 25;  // a second
  float lerpRotationSpeed = 25;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;

 private:
  void Snap();
  void PlaceModel();

  engine::Vector3 modelPosition_;
  engine::Quaternion modelRotation_;
  bool hasHidden_ = false;
};

}  // namespace Morvik
