/*
 * Draws one material number at the start and hands it to each skin entry, which draws its own
 * mesh.
 */
#include "units/looks/Customization.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

void Customization::WhenStarted() {
  // Drawn before the loop so that all entries share it. Ten variants give Int(1, 11); zero gives
  // Int(1, 2).
  const int32_t material = engine::Client::Current().random.Int(1, std::max(materialVariants, 1) + 1);
  for (const CustomizeSkin& one : skin) one.Apply(material, meshesPath, materialsPath);
}

void Customization::Describe(engine::Type& type) {
  type.Field("skin", &Customization::skin);
  type.Field("materialVariants", &Customization::materialVariants);
  type.Field("meshesPath", &Customization::meshesPath);
  type.Field("materialsPath", &Customization::materialsPath);
}
ENGINE_TYPE(Customization)

}  // namespace Morvik
