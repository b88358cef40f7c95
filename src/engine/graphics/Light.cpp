/*
 * Works out how bright a light is at the moment, and keeps the client's Scenery list of lights in
 * step with those that are enabled.
 */
#include "engine/graphics/Light.h"

#include <cmath>

#include "engine/graphics/Scenery.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

Color Light::Brightness() const {
  if (flicker == 0) return color * intensity;
  // Waves that never fall into step, shifted by the lamp's place so that no two lamps waver alike.
  const Vector3 place = transform->Position();
  const double time = Client::Current().clock.NowExact() + 0.37 * place.x + 0.53 * place.z;
  // The weights add up to 1, so the wave stays between -1 and 1. A flicker of 0.3 thus keeps the
  // brightness between 70 and 130 percent.
  const double wave = 0.5 * std::sin(time * 7.3) + 0.3 * std::sin(time * 13.1) + 0.2 * std::sin(time * 23.7);
  return color * (intensity * (1 + flicker * static_cast<float>(wave)));
}

void Light::WhenEnabled() { Client::Current().Of<Scenery>().lights.push_back(this); }

// Erases by value, so a light that isn't in the list does no harm.
void Light::WhenDisabled() { std::erase(Client::Current().Of<Scenery>().lights, this); }

void Light::Describe(engine::Type& type) {
  type.Field("color", &Light::color);
  type.Field("intensity", &Light::intensity);
  type.Field("shadowDistance", &Light::shadowDistance);
  type.Field("kind", &Light::kind);
  type.Field("range", &Light::range);
  type.Field("spotAngle", &Light::spotAngle);
  type.Field("flicker", &Light::flicker);
  type.Field("halo", &Light::halo);
}
ENGINE_TYPE(Light)

}  // namespace engine
