#include "engine/graphics/renderers/MeshRenderer.h"

#include "engine/graphics/Geometry.h"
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

float MeshRenderer::Reach() const {
  if (!mesh) return 0;
  const Geometry& geometry = *mesh->Geometry();
  const float atRest = geometry.center.Length() + geometry.radius;
  // Room for raised arms: following the bones would cost more than an unseen figure saves.
  return geometry.jointCount > 1 ? 1.5f * atRest : atRest;
}

void MeshRenderer::Describe(engine::Type& type) {
  type.Field("mesh", &MeshRenderer::mesh);
  type.Field("givesWay", &MeshRenderer::givesWay);
}
ENGINE_TYPE(MeshRenderer)

}  // namespace engine
