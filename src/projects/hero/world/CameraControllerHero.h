#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "projects/hero/world/ICameraController.h"
#include "world/cameras/IMainCamera.h"

namespace engine {
class SpriteRenderer;
}

namespace Morvik {

// Looks at the world from the side. It follows the hero while he wants it to, and moves where it is asked to.
class CameraControllerHero : public StaticBehaviour,
                             public virtual ICameraController,
                             public virtual IMainCamera {
 public:
  Ref<engine::Camera> sceneCamera;
  std::vector<Ref<engine::SpriteRenderer>> backdrops;  // the sky and its haze, always as large as the view
  float size = 7;                                      // half the height that is seen, in metres
  float leastHalfWidth = 9;                            // a narrow screen sees more height instead
  engine::Vector2 runOffset = {5, 1};                  // from the hero to the middle of the picture in a run
  float heroFeet = 0.85f;  // below his middle: the hub's ground lies a third from below, on any screen
  float followSpeed = 6;   // the part of the way that it makes in a second
  float verticalFollowSpeed = 2.5f;
  float quietHeight = 1.5f;  // metres up and down that it doesn't follow
  float lowestHeight = 1;    // it doesn't follow him into the abyss
  float sizeOfBlock = 0.1f;  // metres more for each block of the tower, in the hub
  // In the hub, with a tower that would reach the counter of gold: it then stands beside that.
  float leastHalfWidthWithTower = 11.5f;

  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }

  engine::Camera* Camera() override;
  engine::Transform* TransformCamera() override { return transform; }
  float CameraSpeed() override { return speed_.x; }
  float VerticalSpeed() override { return speed_.y; }
  float CalculatedOrtographicSize() override;
  bool ShowingContent() override { return showRoutine_.IsRunning(); }
  void Shake(bool isDeath) override;
  void OnPlayerDeath() override;
  Routine CameraMove(const engine::Vector3& position, float duration, float size, bool offset) override;
  void ShowNewPattern(const engine::Vector3& position, engine::SceneObject* pattern, bool isPattern) override;
  void IncreazeCameraSizeOnTowerBuilding(float level) override;

  ICameraEffecter* Effecter() override { return nullptr; }
  engine::Transform* Transform() override { return transform; }
  engine::Vector3 PointFromCamera() override { return transform->Position(); }
  void SetTarget(engine::Transform*) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void EachFrame() override;

 private:
  Routine Move(engine::Vector3 end, float duration, float endSize);
  Routine Show(engine::Vector3 place, Ref<engine::SceneObject> pattern);
  void Follow(float seconds);
  void Aim();
  void TellOrientation();
  float HubHeight(float viewSize) const;
  float RoomForTower() const;
  void FillWithSky(float viewHeight);

  engine::Vector3 place_;  // without the shaking
  float currentSize_ = 0;  // without the room for the tower
  float extraSize_ = 0;
  float blocksOfTower_ = 0;
  bool isInHub_ = true;
  float hubGround_ = 0;
  engine::Vector2 speed_;
  float shake_ = 0;    // metres, at its worst
  int32_t moves_ = 0;  // so far
  bool isMoving_ = false;
  Routine showRoutine_;
  bool isLandscape_ = true;
};

}  // namespace Morvik
