#include "engine/graphics/MeshRenderer.h"

#include "engine/graphics/Mesh.h"
#include "engine/objects/Type.h"

namespace engine {

Mesh* MeshRenderer::OwnMesh() {
  if (!mesh) return nullptr;
  if (own_ != mesh) {
    mesh->Geometry();  // for the copies to share: those that still look alike are drawn together
    mesh = own_ = New<Mesh>(*mesh);
  }
  mesh->Changed();
  return mesh;
}

void MeshRenderer::Describe(engine::Type& type) { type.Field("mesh", &MeshRenderer::mesh); }
ENGINE_TYPE(MeshRenderer)

}  // namespace engine
