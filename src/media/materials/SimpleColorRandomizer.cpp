/*
 * Draws a colour from a list, paints the material with it and returns it, so that the caller can
 * use the same one.
 */
#include "media/materials/SimpleColorRandomizer.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Material.h"
#include "engine/objects/Type.h"

namespace Morvik {

engine::Color SimpleColorRandomizer::Do() {
  engine::Color color = ExtensionMethods::RandomElement(colors);
  // With an empty list the material keeps its colour; without a material the drawn colour is still
  // returned.
  if (material && !colors.empty()) material->SetColor(color);
  return color;
}

void SimpleColorRandomizer::Describe(engine::Type& type) {
  type.Field("colors", &SimpleColorRandomizer::colors);
  type.Field("material", &SimpleColorRandomizer::material);
  type.Method("Do", &SimpleColorRandomizer::Do);
}
ENGINE_TYPE(SimpleColorRandomizer)

}  // namespace Morvik
