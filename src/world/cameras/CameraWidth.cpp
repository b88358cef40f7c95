/*
 * Widens the vertical field of view on narrow screens, starting each frame from the angle set by
 * others and not from its own result.
 */
#include "world/cameras/CameraWidth.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void CameraWidth::WhenCreated() { camera_ = object->Get<engine::Camera>(); }

void CameraWidth::EachFrame() {
  if (!camera_) return;
  // A value other than the one written last comes from elsewhere and is the new starting point;
  // without this test the angle would grow with each frame.
  if (camera_->fieldOfView != widened_) fieldOfView_ = camera_->fieldOfView;
  const float half = std::tan(fieldOfView_ * engine::Maths::degreesToRadians / 2);
  // At 60 degrees, made for 16:9 and shown on 4:3, the stretch is 1.33 and the result about 75
  // degrees. On wider screens the stretch stays 1.
  const float stretch = std::max(aspect / camera_->Aspect(), 1.0f);
  camera_->fieldOfView = widened_ = 2 * std::atan(half * stretch) * engine::Maths::radiansToDegrees;
}

void CameraWidth::Describe(engine::Type& type) { type.Field("aspect", &CameraWidth::aspect); }
ENGINE_TYPE(CameraWidth)

}  // namespace Morvik
