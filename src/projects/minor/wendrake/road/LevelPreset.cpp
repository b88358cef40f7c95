/*
 * Gives a level its look: fog, ground material and the things along the road. The road must be
 * laid before Apply, because SetProps walks the blocks that are already there.
 */
#include "projects/minor/wendrake/road/LevelPreset.h"

#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "projects/minor/wendrake/road/LevelResque.h"

namespace Morvik::WENDRAKE {

void LevelPreset::Apply(engine::Renderer* terrain, LevelResque* level) const {
  // Without an atmosphere or a terrain that part is skipped and the rest still applies.
  if (auto* air = engine::Atmosphere::Current()) air->fogColor = fogColor;
  if (terrain) terrain->SetSharedMaterial(material);
  level->SetProps(randomObjects);
}

void LevelPreset::Describe(engine::Type& type) {
  type.Field("material", &LevelPreset::material);
  type.Field("fogColor", &LevelPreset::fogColor);
  type.Field("randomObjects", &LevelPreset::randomObjects);
}

}  // namespace Morvik::WENDRAKE
