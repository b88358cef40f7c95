#pragma once

#include <vector>

#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"
#include "engine/maths/Rect.h"
#include "ui/pages/Page.h"
#include "world/cameras/CameraBehaviour.h"
#include "world/cameras/CameraMode.h"

namespace Morvik {

class AxisValues;

// Follows the current unit from above, and stages the views of hub and shop. Below the rig stands a pivot
// that tilts the view, and below that the camera, whose local z is the zoom. It reads the axes as one
// dictionary.
class TopDownCamera : public CameraBehaviour {
 public:
  float speed = 10;          // with which it follows, a second
  float rotationSpeed = 50;  // of a finger on the pages of the shop
  float rotatorX = 50;       // the tilt, in degrees
  float offset = 2.5f;       // metres by which the stick pushes the view ahead
  Ref<Clamper> zoomConstraints = New<Clamper>(-30.0f, -18.0f, -18.0f);
  Ref<Clamper> zoomOrtographic = New<Clamper>(10.0f, 10.0f, 30.0f);
  int32_t mainCullingMask = -1;
  int32_t shopCullingMask = -1;
  float shopZoom = -0.34f;
  float effectsZoom = -0.34f;  // on the other pages of the shop
  float shopYPerspective = -2;
  ReferenceGetter cameraMode;                      // a long
  std::vector<float> randomY = {90, -90, 180, 0};  // the hub is seen from 45 degrees and one of these
  Ref<engine::Transform> target;
  engine::Rect rectInput;  // pixels in which a finger turns the shop; the upper half of the screen

  void Reaction(Message message, const Params& parameters) override;
  // The rig jumps there.
  void SetTarget(engine::Transform* target) override;
  // Through the pointer.
  engine::Ray GetRay() override;
  // 0 is far and 1 near, and it may lie beyond. Crossing the half sends ZoomPercent [is far].
  void SetZoom(float percent);
  // Sets up the perspective view, whatever is asked for.
  void ChangeMode(CameraMode mode);
  // Stores the other mode.
  void SwitchMode();
  void OnChangeCameraMode();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDestroyed() override;

 private:
  void OnAxis(const AxisValues& axes);
  void OnPage(Page page);
  Routine Zoom(float percent, bool isOrthographic);
  void ApplyZoom(bool isOrthographic);
  void TiltPivot();
  void SetYaw(float degrees);
  void TurnByFinger(float seconds);
  void Follow(float seconds);

  engine::Vector2 axisLeft_;   // the stick
  engine::Vector2 axisRight_;  // the look
  float yaw_ = 0;
  CameraMode mode_ = CameraMode::Perspective;
  Page page_ = Page::Base;
  bool inShop_ = false;
  bool isBound_ = false;   // to the record of the mode
  float oldPercent_ = -1;  // the last zoom that crossed the half
  Routine zoom_;
};

}  // namespace Morvik
