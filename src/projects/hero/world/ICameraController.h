#pragma once

#include "core/services/IStatic.h"
#include "engine/scene/Routine.h"

namespace engine {
class Camera;
class SceneObject;
class Transform;
struct Vector3;
}  // namespace engine

namespace Morvik {

// The camera that follows the hero.
class ICameraController : public virtual IStatic {
 public:
  virtual engine::Camera* Camera() = 0;
  virtual engine::Transform* TransformCamera() = 0;
  // Metres a second with which it followed in the last frame.
  virtual float CameraSpeed() = 0;
  virtual float VerticalSpeed() = 0;
  // The size that fits the present screen.
  virtual float CalculatedOrtographicSize() = 0;
  // It shows the player something else: taps are refused.
  virtual bool ShowingContent() = 0;

  virtual void Shake(bool isDeath) = 0;
  // It stays where it is until the next move.
  virtual void OnPlayerDeath() = 0;
  // The routine, already started, ends when the camera has arrived. A size of -1 keeps the present one; with
  // `offset` it stops where it would stand while it follows a hero at that position.
  virtual Routine CameraMove(const engine::Vector3& position, float duration, float size, bool offset) = 0;
  // Visits a place and comes back. The pattern, if there is one, is switched on while it is looked at.
  virtual void ShowNewPattern(const engine::Vector3& position, engine::SceneObject* pattern,
                              bool isPattern) = 0;
  // Makes room for a tower of so many blocks.
  virtual void IncreazeCameraSizeOnTowerBuilding(float level) = 0;
};

}  // namespace Morvik
