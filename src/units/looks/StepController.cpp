/*
 * Plays step sounds from one of two sources, chosen by byMovement: the distance covered each
 * frame, or calls from animation clips.
 */
#include "units/looks/StepController.h"

#include <utility>

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/EffectTarget.h"
#include "media/sound/ISoundSettings.h"

namespace Morvik {

void StepController::WhenStarted() {
  soundSettings_ = object->Get<ISoundSettings>();
  // Without this the first frame would count the way from the default position.
  lastPosition_ = transform->Position();
}

void StepController::EachFrame() {
  if (!byMovement) return;
  const engine::Vector3 position = transform->Position();
  // The exchange stores the new position and returns the old one. From 0.75, three frames of 0.25
  // reach 0, which is no step yet; the fourth is.
  stepDistance->current -= std::exchange(lastPosition_, position).DistanceTo(position);
  if (stepDistance->current >= 0) return;
  Sound();
  stepDistance->Refresh();
}

void StepController::PlayFootStepAudio() {
  // Ignored while movement counts the steps, or both would sound.
  if (!byMovement) Sound();
}

void StepController::Sound() {
  if (soundSettings_) soundSettings_->Play(EffectTarget::Step, transform->Position());
}

void StepController::Describe(engine::Type& type) {
  type.Field("byMovement", &StepController::byMovement);
  type.Field("stepDistance", &StepController::stepDistance);
  type.Method("PlayFootStepAudio", &StepController::PlayFootStepAudio);
}
ENGINE_TYPE(StepController)

}  // namespace Morvik
