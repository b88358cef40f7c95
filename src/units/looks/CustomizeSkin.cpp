/*
 * Draws a mesh variant for one renderer, then loads the mesh and the material that belong to that
 * number and puts both on.
 */
#include "units/looks/CustomizeSkin.h"

#include <algorithm>

#include "engine/content/Resources.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

void CustomizeSkin::Apply(int32_t material, const std::string& meshesPath,
                          const std::string& materialsPath) const {
  if (!skin) return;
  // The lower limit of one keeps the range from being empty: with no variants set the call is
  // Int(1, 2).
  const int32_t variant = engine::Client::Current().random.Int(1, std::max(meshVariants, 1) + 1);
  const std::string number = std::to_string(variant);
  // Only the mesh name pads its number to two digits. Variant 12 with material 7 loads "head_12"
  // and "head12_7".
  skin->mesh =
      engine::Resources::Load<engine::Mesh>(meshesPath + resourceMesh + (variant < 10 ? "_0" : "_") + number);
  skin->SetSharedMaterial(engine::Resources::Load<engine::Material>(materialsPath + resourceMaterial +
                                                                    number + "_" + std::to_string(material)));
}

void CustomizeSkin::Describe(engine::Type& type) {
  type.Field("resourceMesh", &CustomizeSkin::resourceMesh);
  type.Field("resourceMaterial", &CustomizeSkin::resourceMaterial);
  type.Field("skin", &CustomizeSkin::skin);
  type.Field("meshVariants", &CustomizeSkin::meshVariants);
}

}  // namespace Morvik
