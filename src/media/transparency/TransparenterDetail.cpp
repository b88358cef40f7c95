/*
 * Sweeps a sphere along the view and hides the marked scenery that it meets. transparents_
 * remembers what was hidden here, so that it can be shown again later.
 */
#include "media/transparency/TransparenterDetail.h"

#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "media/transparency/ITransparenterObject.h"

namespace Morvik {

void TransparenterDetail::EachFrame() {
  constexpr float radius = 1, behind = 10, reach = 100;
  if (++frame_ % 3 != 0) return;
  engine::Transform* eye = origin ? origin.Get() : transform;
  engine::Vector3 forward = eye->Forward();
  // Starting 10 behind the eye with a reach of 100, the sweep ends 90 ahead of it.
  std::vector<engine::RayHit> hits =
      engine::Physics::CastSphere({eye->Position() - forward * behind, forward}, radius, reach, mask);
  for (const engine::RayHit& hit : hits) {
    // Searches upward, so several colliders can lead to one piece of scenery; the check below
    // keeps it from being listed twice.
    auto* scenery = hit.collider->object->GetAbove<ITransparenterObject>();
    if (!scenery || std::find(transparents_.begin(), transparents_.end(), scenery) != transparents_.end())
      continue;
    transparents_.push_back(scenery);
    scenery->SetVisible(false);
  }
  if (!hits.empty()) return;
  // The member is emptied before the loop, so the next hit starts a new list.
  for (ITransparenterObject* scenery : std::exchange(transparents_, {})) {
    if (scenery) scenery->SetVisible(true);
  }
}

void TransparenterDetail::Describe(engine::Type& type) {
  type.Field("mask", &TransparenterDetail::mask);
  type.Field("origin", &TransparenterDetail::origin);
}
ENGINE_TYPE(TransparenterDetail)

}  // namespace Morvik
