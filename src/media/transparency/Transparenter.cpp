/*
 * Casts a ray forward from an eye and swaps the shared material of the renderer it meets.
 * transparent_ holds the one renderer that is changed at the moment, or null.
 */
#include "media/transparency/Transparenter.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void Transparenter::EachStep() {
  constexpr float reach = 400;
  if (++frame_ % 3 != 0) return;
  engine::Transform* eye = origin ? origin.Get() : transform;
  std::optional<engine::RayHit> hit =
      engine::Physics::CastRay({eye->Position(), eye->Forward()}, reach, mask);
  // A collider without a renderer on its object counts as nothing ahead, so the last renderer gets
  // its normal material back.
  engine::Renderer* ahead = hit ? hit->collider->object->Get<engine::Renderer>() : nullptr;
  if (ahead == transparent_) return;
  // Must come before the next line, which overwrites the only record of the old renderer.
  if (transparent_) transparent_->SetSharedMaterial(normalMaterial);
  transparent_ = ahead;
  if (ahead) ahead->SetSharedMaterial(transparentMaterial);
}

void Transparenter::Describe(engine::Type& type) {
  type.Field("mask", &Transparenter::mask);
  type.Field("origin", &Transparenter::origin);
  type.Field("transparentMaterial", &Transparenter::transparentMaterial);
  type.Field("normalMaterial", &Transparenter::normalMaterial);
}
ENGINE_TYPE(Transparenter)

}  // namespace Morvik
