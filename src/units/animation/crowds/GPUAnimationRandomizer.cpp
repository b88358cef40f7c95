/*
 * Writes one random number into the second set of places of a whole mesh at the start. Only y is
 * overwritten; x stays as it is.
 */
#include "units/animation/crowds/GPUAnimationRandomizer.h"

#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "units/animation/crowds/GUIAnimationSampler.h"

namespace Morvik::GPUANIMATION {

void GPUAnimationRandomizer::WhenStarted() {
  if (!meshFilter || !meshFilter->mesh) return;
  engine::Mesh* mesh = meshFilter->OwnMesh();
  // Mesh files have no second set of places.
  if (mesh->uv2.empty()) GUIAnimationSampler::SetUV2(mesh);
  const float lead = engine::Client::Current().random.Float(0.5f, 1);
  // One value for all vertices, so that the body's parts stay in step with each other.
  for (engine::Vector2& place : mesh->uv2) place.y = lead;
}

void GPUAnimationRandomizer::Describe(engine::Type& type) {
  type.Field("meshFilter", &GPUAnimationRandomizer::meshFilter);
}
ENGINE_TYPE(GPUAnimationRandomizer)

}  // namespace Morvik::GPUANIMATION
