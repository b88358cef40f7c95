/*
 * Turns an object evenly about its z axis. Scaled by the step's length, 70 degrees a second makes
 * 1.4 degrees in a step of 0.02 seconds.
 */
#include "projects/hero/enemies/MillHero.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void MillHero::EachStep() { transform->Turn({0, 0, speed * engine::Client::Current().clock.StepLength()}); }

void MillHero::Describe(engine::Type& type) { type.Field("speed", &MillHero::speed); }
ENGINE_TYPE(MillHero)

}  // namespace Morvik
