#include "engine/graphics/MeshRenderer.h"

#include "engine/graphics/Mesh.h"
#include "engine/objects/Type.h"

namespace engine {

Mesh* MeshRenderer::OwnMesh() {
  if (mesh && own_ != mesh) mesh = own_ = New<Mesh>(*mesh);
  return mesh;
}

void MeshRenderer::Describe(engine::Type& type) { type.Field("mesh", &MeshRenderer::mesh); }
ENGINE_TYPE(MeshRenderer)

}  // namespace engine
