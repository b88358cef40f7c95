/*
 * Dresses a stain in a random variant when it is enabled and moves each vertex of its mesh onto
 * the ground below. The flat vertices are kept from the first time on, since Drape overwrites the
 * mesh in place and casts its rays from wherever the vertices are.
 */
#include "media/effects/Blood.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Device.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"

namespace Morvik {

void Blood::WhenEnabled() {
  if (renderer && !variants.empty()) ExtensionMethods::RandomElement(variants).Apply(renderer->OwnMaterial());
  engine::Mesh* mesh = meshFilter ? meshFilter->OwnMesh() : nullptr;
  if (!mesh) return;
  // A stain that is used again starts flat, not in the shape of the ground where it lay before.
  if (initialVertices_.empty()) initialVertices_ = mesh->vertices;
  Reset();
  Drape(mesh->vertices);
}

void Blood::Reset() {
  if (initialVertices_.empty() || !meshFilter) return;
  engine::Mesh* mesh = meshFilter->OwnMesh();
  mesh->vertices = initialVertices_;
  mesh->Changed();
}

void Blood::Drape(std::vector<engine::Vector3>& vertices) {
  engine::Transform* space = meshFilter->transform;
  engine::Vector3 up = transform->Up();
  for (engine::Vector3& vertex : vertices) {
    // The ray runs against the stain's own up, so a tilted stain searches along its tilt. Vertices
    // are in the space of meshFilter, hence the way to world and back. With height 0.03 a vertex
    // ends 0.03 above its hit.
    if (auto hit = engine::Physics::CastRay({space->PointToWorld(vertex), -up}, distance, mask)) {
      vertex = space->PointToLocal(hit->point + up * height);
    } else if (engine::Client::Current().Of<engine::Device>().isPlaying) {
      engine::Log::Warning("Hit is null!", this);
      // One miss ends the loop, as the whole object goes. When nothing is playing, a missed vertex
      // stays where it was.
      return engine::Scenes::Destroy(object);
    }
  }
}

void Blood::Describe(engine::Type& type) {
  type.Field("renderer", &Blood::renderer);
  type.Field("meshFilter", &Blood::meshFilter);
  type.Field("variants", &Blood::variants);
  type.Field("distance", &Blood::distance);
  type.Field("height", &Blood::height);
  type.Field("mask", &Blood::mask);
}
ENGINE_TYPE(Blood)

}  // namespace Morvik
