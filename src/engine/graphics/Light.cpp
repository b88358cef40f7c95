#include "engine/graphics/Light.h"

#include "engine/graphics/Scenery.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

void Light::WhenEnabled() { Client::Current().Of<Scenery>().lights.push_back(this); }

void Light::WhenDisabled() { std::erase(Client::Current().Of<Scenery>().lights, this); }

void Light::Describe(engine::Type& type) {
  type.Field("color", &Light::color);
  type.Field("intensity", &Light::intensity);
  type.Field("shadowDistance", &Light::shadowDistance);
}
ENGINE_TYPE(Light)

}  // namespace engine
