#pragma once

#include <cstdint>
#include <optional>

#include "engine/maths/Matrix.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Morvik {

// The crown of a tree. It hides whoever walks behind it, but stops nobody, so it has no collider.
class Foliage : public engine::Component {
 public:
  engine::Vector3 center, radii = engine::Vector3::One();  // an ellipsoid, in metres

  // Whether it stands between an eye and a point.
  bool Hides(const engine::Vector3& eye, const engine::Vector3& point);
  // How far from its object's place it reaches at most, in metres.
  float Reach() const;

  static void Describe(engine::Type& type);

 private:
  void Measure();

  engine::Matrix toSphere_;          // from the world to where the crown is the unit sphere
  std::optional<uint32_t> version_;  // of its place when it was measured
};

}  // namespace Morvik
