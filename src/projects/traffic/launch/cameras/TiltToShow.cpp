/*
 * Turns a place, as seen from the tilt's parent, into a pitch and eases the tilt towards it.
 */
#include "projects/traffic/launch/cameras/TiltToShow.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace Morvik {

using engine::Maths;

void TiltToShow(engine::Transform* tilt, float highest, const engine::Vector3& place) {
  constexpr float turning = 8;  // a second of real time
  const engine::Vector3 way = tilt->Parent()->PointToLocal(place);
  const bool isAhead = way.z > std::abs(way.x);
  // With 10 up, 10 ahead and 30 allowed, 45 - 30 leaves 15, so the tilt heads for -15.
  const float above = std::atan2(way.y, way.z) * Maths::radiansToDegrees - highest;
  const float now = Maths::DeltaAngle(0, tilt->LocalEulerAngles().x);
  const float step = std::min(1.0f, turning * engine::Client::Current().clock.RealDelta());
  tilt->SetLocalEulerAngles({Maths::Lerp(now, isAhead ? -std::max(above, 0.0f) : 0, step), 0, 0});
}

}  // namespace Morvik
