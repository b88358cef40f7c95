#pragma once

namespace engine {
class Transform;
struct Vector3;
}  // namespace engine

namespace Morvik {

// Looks up while the place is ahead and would be higher than so many degrees over the middle of the picture,
// and back down after that. For each frame; the tilt is turned in its parent and carries the camera.
void TiltToShow(engine::Transform* tilt, float highest, const engine::Vector3& place);

}  // namespace Morvik
