#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Atmosphere;
}  // namespace engine

namespace Morvik::PELLOCK {

// Draws the camera back while the convoy is pulled apart, so that its first cars stay in the picture.
class ConvoyZoom : public BehaviourBase {
 public:
  float lowerEdge = -18.2f;  // of the picture on the road, in metres from the rig; it stays where it is
  float reach = 37;          // metres from the last car to the first that the picture shows without a zoom
  float farthest = 1.8f;     // times the usual distance
  float speed = 2;           // the part of the way that it covers in a second

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  float Wanted() const;
  void MoveFog();

  engine::Vector3 place_;  // of the camera without a zoom
  float zoom_ = 1;
  Ref<engine::Atmosphere> air_;
  float zoomOfAir_ = 1;
};

}  // namespace Morvik::PELLOCK
