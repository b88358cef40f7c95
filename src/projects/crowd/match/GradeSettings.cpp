/*
 * Switches the objects of one grade's models on or off together; GradeModel calls it for each
 * grade, with true for one at most.
 */
#include "projects/crowd/match/GradeSettings.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"

namespace Morvik {

void GradeSettings::SetActive(bool active) {
  for (engine::Renderer* model : models) ExtensionMethods::SafeSetGOstate(model, active);
}

void GradeSettings::Describe(engine::Type& type) {
  type.Field("name", &GradeSettings::name);
  type.Field("models", &GradeSettings::models);
}
ENGINE_TYPE(GradeSettings)

}  // namespace Morvik
