#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Camera;
}

namespace Morvik {

// On screens that are less wide than the one for which a camera was set up, it would cut off what stands at
// the sides. This makes the camera on its object see further up and down instead.
class CameraWidth : public BehaviourBase {
 public:
  float aspect = 16.0f / 9;  // the width for a height of 1 for which the camera was set up

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override { EachFrame(); }
  void EachFrame() override;

 private:
  Link<engine::Camera> camera_;
  float fieldOfView_ = 0;  // of the camera as it was set up, or as an animation has set it since
  float widened_ = 0;      // what this has made of it
};

}  // namespace Morvik
