/*
 * Stops the particles when the input has rested for longer than patience, and plays them again
 * once it no longer has.
 */
#include "projects/hero/world/AirHero.h"

#include <utility>

#include "engine/device/Input.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void AirHero::WhenStarted() { particles_ = object->Get<engine::ParticleSystem>(); }

void AirHero::EachFrame() {
  const bool isCalm = engine::Client::Current().Of<engine::Input>().Rest() > patience;
  // The exchange stores the new state and returns the old one, so Stop and Play are called on a
  // change and not in each frame.
  if (!particles_ || std::exchange(isCalm_, isCalm) == isCalm) return;
  if (isCalm) {
    particles_->Stop();
  } else {
    particles_->prewarm = false;  // they come back one by one
    particles_->Play();
  }
}

void AirHero::Describe(engine::Type& type) { type.Field("patience", &AirHero::patience); }
ENGINE_TYPE(AirHero)

}  // namespace Morvik
