#include "engine/graphics/Light.h"

#include "engine/objects/Type.h"

namespace engine {

void Light::Describe(engine::Type& type) {
  type.Field("color", &Light::color);
  type.Field("intensity", &Light::intensity);
}
ENGINE_TYPE(Light)

}  // namespace engine
