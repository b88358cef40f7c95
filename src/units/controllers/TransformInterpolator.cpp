/*
 * Keeps a visible model apart from the object that moves, and brings it closer in each frame. The
 * smoothed pose lives in modelPosition_ and modelRotation_: Snap or the interpolation changes it,
 * then PlaceModel writes it to the model. Without a model nothing happens.
 */
#include "units/controllers/TransformInterpolator.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void TransformInterpolator::WhenStarted() {
  if (!model) return;
  // As a child the model would be carried along by the object's every move, and there would be
  // nothing to smooth.
  model->SetParent(nullptr);
  Snap();
  PlaceModel();
}

void TransformInterpolator::EachFrame() {
  // Compared with a squared length, so the leap begins at about 3.16 units.
  constexpr float leapSquared = 10;
  if (!model) return;
  if ((transform->Position() - modelPosition_).LengthSquared() > leapSquared) {
    Snap();
  } else {
    const float delta = engine::Client::Current().clock.Delta();
    // A frame of 0.02 at speed 25 gives a factor of 0.5, which closes half of the remaining gap.
    modelPosition_ = engine::Maths::Lerp(modelPosition_, transform->Position(), delta * lerpPositionSpeed);
    modelRotation_ = engine::Maths::Lerp(modelRotation_, transform->Rotation(), delta * lerpRotationSpeed);
  }
  PlaceModel();
}

void TransformInterpolator::Snap() {
  modelPosition_ = transform->Position();
  modelRotation_ = transform->Rotation();
}

void TransformInterpolator::PlaceModel() {
  model->SetPosition(modelPosition_);
  model->SetRotation(modelRotation_);
}

void TransformInterpolator::WhenEnabled() {
  // Shows the model again only if WhenDisabled found it active; one hidden by other code stays
  // hidden. The flag is cleared, so each hiding is undone once.
  if (std::exchange(hasHidden_, false) && model) model->object->SetActive(true);
}

void TransformInterpolator::WhenDisabled() {
  if (!model) return;
  // Must be read before SetActive(false), which would make it false.
  hasHidden_ = model->object->IsActiveSelf();
  model->object->SetActive(false);
}

void TransformInterpolator::WhenDestroyed() {
  // The model was detached at the start, so it is destroyed here explicitly.
  if (model) engine::Scenes::Destroy(model->object);
}

void TransformInterpolator::Describe(engine::Type& type) {
  type.Field("model", &TransformInterpolator::model);
  type.Field("lerpPositionSpeed", &TransformInterpolator::lerpPositionSpeed);
  type.Field("lerpRotationSpeed", &TransformInterpolator::lerpRotationSpeed);
}
ENGINE_TYPE(TransformInterpolator)

}  // namespace Morvik
