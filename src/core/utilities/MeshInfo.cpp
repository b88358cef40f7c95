/*
 * Logs one line for each entry of `uv2` when the component starts, or nothing without a mesh.
 */
#include "core/utilities/MeshInfo.h"

#include "engine/graphics/Mesh.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void MeshInfo::WhenStarted() {
  if (!mesh) return;
  // With the default of 279, a u of 0.5 is logged as 139.5.
  for (const engine::Vector2& place : mesh->uv2) {
    engine::Log::Error(engine::Text::Format("{0}, {1}", place.x * static_cast<float>(vertices), place.y));
  }
}

void MeshInfo::Describe(engine::Type& type) {
  type.Field("mesh", &MeshInfo::mesh);
  type.Field("vertices", &MeshInfo::vertices);
}

ENGINE_TYPE(MeshInfo)

}  // namespace Morvik
