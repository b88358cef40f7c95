#pragma once

#include "core/services/IStatic.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Camera;
class Transform;
}  // namespace engine

namespace Morvik {

class ICameraEffecter;

class IMainCamera : public virtual IStatic {
 public:
  virtual ICameraEffecter* Effecter() = 0;
  virtual engine::Camera* Camera() = 0;
  // It moves with the view.
  virtual engine::Transform* Transform() = 0;
  // The point in the world at which the player aims.
  virtual engine::Vector3 PointFromCamera() = 0;
  virtual void SetTarget(engine::Transform* target) = 0;
};

}  // namespace Morvik
