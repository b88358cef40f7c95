/*
 * Turns a place to reach into a direction along the path, and the direction into the unit's two
 * axes.
 */
#include "tests/projects/skelvane/match/MediocrePlayer.h"

#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "units/animation/Turning.h"

namespace Morvik {

using engine::Vector3;

void MediocrePlayer::WalkTo(const Vector3& place) {
  Vector3 direction;
  if (engine::Navigation::FindPath(transform->Position(), place, path_)) {
    for (const Vector3& corner : path_.corners) {
      const Vector3 way = Turning::Flat(corner - transform->Position());
      // Corners at his feet give no usable direction. If no other is left, or there is no path, it
      // stays zero and he stands.
      if (way.Length() < 0.2f) continue;
      direction = way.Normalized();
      break;
    }
  }
  Walk(direction);
}

void MediocrePlayer::Walk(const Vector3& direction) {
  axes_[0] = direction.x;
  axes_[1] = direction.z;
  own_->SetAxis(axes_);
}

bool MediocrePlayer::Sees(const Vector3& place, float within) const {
  // Looks from 1.2 metres up to the same height, over anything lower.
  const Vector3 eyes{0, 1.2f, 0}, here = transform->Position();
  return place.DistanceTo(here) < within &&
         !engine::Physics::CastLine(here + eyes, place + eyes, engine::Layers::Mask({"Default"}), false);
}

}  // namespace Morvik
