/*
 * Sets the rate of all flashes anew in each frame, depending on how long the input has rested.
 */
#include "projects/traffic/launch/stages/Spectators.h"

#include "engine/device/Input.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

void Spectators::EachFrame() {
  constexpr float patience = 10;  // seconds
  // At exactly 10 seconds the full rate still holds; beyond that calmRate applies.
  const bool isCalm = engine::Client::Current().Of<engine::Input>().Rest() > patience;
  for (engine::ParticleSystem* flash : flashes) flash->rate = isCalm ? calmRate : rate;
}

void Spectators::Describe(engine::Type& type) {
  type.Field("flashes", &Spectators::flashes);
  type.Field("rate", &Spectators::rate);
  type.Field("calmRate", &Spectators::calmRate);
}
ENGINE_TYPE(Spectators)

}  // namespace Morvik
