/*
 * Hands its mesh to the physics as a hull, and marks itself as changed when it gets another mesh.
 */
#include "engine/physics/MeshCollider.h"

#include "engine/graphics/Mesh.h"
#include "engine/objects/Type.h"

namespace engine {

Mesh* MeshCollider::Mesh() const { return mesh_; }

void MeshCollider::SetMesh(engine::Mesh* mesh) {
  mesh_ = mesh;
  Changed();
}

// Stays a hull while no mesh is set.
Shape MeshCollider::LocalShape() const { return {Shape::Hull, {}, Vector3::One(), mesh_}; }

void MeshCollider::Describe(engine::Type& type) { type.Field("mesh", &MeshCollider::mesh_); }
ENGINE_TYPE(MeshCollider)

}  // namespace engine
