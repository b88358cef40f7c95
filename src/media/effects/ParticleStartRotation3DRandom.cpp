/*
 * Restarts the listed particle systems with a start rotation drawn once, before the loop, between
 * min and max on each axis.
 */
#include "media/effects/ParticleStartRotation3DRandom.h"

#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ParticleStartRotation3DRandom::WhenEnabled() {
  engine::Random& random = engine::Client::Current().random;
  engine::Vector3 degrees{random.Float(min.x, max.x), random.Float(min.y, max.y), random.Float(min.z, max.z)};
  for (engine::ParticleSystem* system : particles) {
    if (!system) continue;
    // Play comes only after the new values are set, so what it emits starts with them.
    system->Stop();
    system->startRotation3D = true;
    // The limits are in degrees and startRotation takes radians: a draw of 180 becomes about 3.14.
    system->startRotation = degrees * engine::Maths::degreesToRadians;
    system->Play();
  }
}

void ParticleStartRotation3DRandom::Describe(engine::Type& type) {
  type.Field("min", &ParticleStartRotation3DRandom::min);
  type.Field("max", &ParticleStartRotation3DRandom::max);
  type.Field("particles", &ParticleStartRotation3DRandom::particles);
}
ENGINE_TYPE(ParticleStartRotation3DRandom)

}  // namespace Morvik
