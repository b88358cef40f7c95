/*
 * Draws a material, gives it to the renderers and then applies the settings kept under its name to
 * other materials. When no settings bear that name, those called "default" are applied instead.
 */
#include "media/materials/RandomMaterialSetter.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"

namespace Morvik {

void RandomMaterialSetter::Generate() {
  engine::Material* material = ExtensionMethods::RandomElement(randomMaterials);
  // An empty draw leaves the renderers and the other materials as they are.
  if (!material) return;
  for (engine::Renderer* renderer : renderers) {
    if (renderer) renderer->SetSharedMaterial(material);
  }
  if (!Apply(material->name)) SetDefault();
}

bool RandomMaterialSetter::Apply(const std::string& name) {
  // The search runs from the back: of entries named "a", "b" and "a", the third is applied and the
  // first is not reached.
  auto found = std::ranges::find(materialSettings.rbegin(), materialSettings.rend(), name,
                                 &MaterialSettings::materialToSet);
  if (found == materialSettings.rend()) return false;
  found->Set();
  return true;
}

void RandomMaterialSetter::Describe(engine::Type& type) {
  type.Field("randomMaterials", &RandomMaterialSetter::randomMaterials);
  type.Field("renderers", &RandomMaterialSetter::renderers);
  type.Field("materialSettings", &RandomMaterialSetter::materialSettings);
  type.Method("Generate", &RandomMaterialSetter::Generate);
  type.Method("SetDefault", &RandomMaterialSetter::SetDefault);
}
ENGINE_TYPE(RandomMaterialSetter)

}  // namespace Morvik
