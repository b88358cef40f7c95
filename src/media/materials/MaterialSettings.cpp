/*
 * Writes one float into the same property of each listed material, leaving it to the caller to
 * compare materialToSet and decide when.
 */
#include "media/materials/MaterialSettings.h"

#include "engine/graphics/Material.h"
#include "engine/objects/Type.h"

namespace Morvik {

void MaterialSettings::Set() const {
  for (engine::Material* material : materialsToChange) {
    // This changes the material itself, so whatever shares it changes too.
    if (material) material->SetFloat(floatName, floatValue);
  }
}

void MaterialSettings::Describe(engine::Type& type) {
  type.Field("materialToSet", &MaterialSettings::materialToSet);
  type.Field("materialsToChange", &MaterialSettings::materialsToChange);
  type.Field("floatValue", &MaterialSettings::floatValue);
  type.Field("floatName", &MaterialSettings::floatName);
}

}  // namespace Morvik
