#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Something far away, such as a cloud or a hill: it moves less than the world when the camera does, may drift
// by itself, and comes in again on the other side.
class ParalaxHero : public BehaviourBase {
 public:
  float nearness = 0.3f;  // 0 for the sky, 1 for what stands in the world
  float drift = 0;        // metres a second
  float width = 40;       // after which it comes again

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  float offset_ = 0;  // from the middle of the picture
  float height_ = 0;
  float lastCamera_ = 0;
};

}  // namespace Morvik
