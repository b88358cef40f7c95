#pragma once

#include <string>

#include "core/messages/ISubscriber.h"
#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "engine/maths/Rect.h"

namespace engine {
class Camera;
class Input;
}  // namespace engine

namespace Morvik {

// Orbits a board. One finger turns and tilts it, two zoom and pan; the arrow keys step a level down or up and
// then tell everybody Movement [direction]. A tap on a "Cube" or the "Field" is told as Hit [point, object].
class FixedCamera : public BehaviourBase, public virtual ISubscriber {
 public:
  float movementSpeed = 50;
  float zoomSpeed = 50;
  Ref<Clamper> zoomConstraints = New<Clamper>(20.0f, 20.0f, 90.0f);  // the camera's local z
  float upSpeed = 10;
  float rotationSpeed = 10;
  float swipeSpeed = 10;
  Ref<Clamper> swipeConstraints = New<Clamper>(20.0f, 40.0f, 70.0f);  // the tilt, in degrees
  Ref<engine::Transform> swipeTransform;                              // what is tilted
  float cast = 250;                                                   // how far a tap reaches
  int32_t mask = 0;                                                   // and on which layers
  Ref<engine::Camera> camera;
  bool swipeRotate = true;  // a vertical swipe tilts; else it steps a level

  std::string Description() override { return description_; }
  void SetDescription(const std::string& description) override { description_ = description; }
  void Reaction(Message message, const Params& parameters) override;
  bool SwipeRotate() const { return swipeRotate; }
  void SetSwipeRotate(bool tilts) { swipeRotate = tilts; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void FollowFingers(const engine::Input& input, const engine::Rect& area);
  void FollowMouse(const engine::Input& input, const engine::Rect& area);
  // The gesture is a move, and so no tap.
  void BeginMove();
  // These two answer whether the gesture was large enough to act.
  bool Swipe(engine::Vector2 movement);
  bool Zoom(float change);
  void Pan(engine::Vector2 movement);
  void Tap(engine::Vector2 point);
  void StepLevel(int32_t direction);
  Routine MoveLevel(int32_t direction);
  void PlaceCamera();

  std::string description_;
  bool checkInput_ = true;  // a tap may be taken
  bool inMove_ = false;
  bool inZoom_ = false;
  bool zoomInProcess_ = false;
  float oldDistance_ = 0;  // between two fingers
  engine::Vector2 oldMousePosition_;
  Routine levelStep_;
};

}  // namespace Morvik
