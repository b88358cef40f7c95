/*
 * Dresses a model with one material and the mesh of its look, and shows or hides a crown that is
 * created once and then kept. SetData stores what it is given and then runs Apply and
 * ApplyMaterials, both of which a derived class can replace.
 */
#include "projects/crowd/crowds/CustomizerCrowd.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Type.h"
#include "media/effects/IEffects.h"
#include "media/sound/SoundGetter.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/data/objects/ReferenceUnitCrowd.h"

namespace Morvik {

engine::Material* CustomizerCrowd::Material() const { return material_; }

void CustomizerCrowd::SetData(DataUnitCrowd* dataUnit, engine::Material* material,
                              TopDownPController* controller) {
  // The fields are set before the two virtual calls, which read them.
  dataUnit_ = dataUnit;
  material_ = material;
  pController = controller;
  Apply();
  ApplyMaterials();
}

void CustomizerCrowd::Apply() {
  if (!renderer) return;
  // Every slot gets the same material: three slots get it three times, and a renderer with none
  // still gets one.
  const size_t slots = std::max<size_t>(renderer->SharedMaterials().size(), 1);
  renderer->SetSharedMaterials(std::vector<Ref<engine::Material>>(slots, material_));
  SetQuality(hq_);
}

void CustomizerCrowd::SetQuality(bool hq) {
  // The wish is noted before the checks, so a quality chosen while look or renderer is missing
  // takes effect with a later Apply.
  hq_ = hq;
  ReferenceUnitCrowd* look = dataUnit_ ? dataUnit_->Reference() : nullptr;
  const Ref<engine::Mesh> mesh = !look ? nullptr : hq ? look->MeshHQ() : look->Mesh();
  // If the mesh is already in place, the bones need not be searched again.
  if (!renderer || !look || renderer->mesh == mesh) return;
  renderer->mesh = mesh;
  // Each mesh has its bones in an order of its own.
  if (auto* skinned = As<engine::SkinnedRenderer>(renderer.Get())) {
    skinned->bones.clear();
    skinned->FindBones();
  }
}

void CustomizerCrowd::EnableCrown(bool enable, bool isMine) {
  // The exchange stores the new state and returns the old one. A repeated call with the same state
  // ends here, so the sound is not played twice.
  if (std::exchange(effectCrownEnabled_, enable) == enable) return;
  // Only when it is first needed: of a thousand people a few ever lead.
  if (enable && !effectCrown_ && crownRoot) {
    if (IEffects* effects = Effects()) {
      effectCrown_ = effects->Play(effectCrownId, transform->Position(), engine::Quaternion::Identity());
    }
    if (effectCrown_) ExtensionMethods::SetParentEmpty(effectCrown_, crownRoot);
  }
  ExtensionMethods::SafeSetGOstate(effectCrown_, enable);
  if (isMine) ExtensionMethods::SafePlay(enable ? crownGet : crownLost, {transform, transform->Position()});
}

void CustomizerCrowd::Describe(engine::Type& type) {
  type.Field("renderer", &CustomizerCrowd::renderer);
  type.Field("crownRoot", &CustomizerCrowd::crownRoot);
  type.Field("effectCrownId", &CustomizerCrowd::effectCrownId);
  type.Field("crownGet", &CustomizerCrowd::crownGet);
  type.Field("crownLost", &CustomizerCrowd::crownLost);
}
ENGINE_TYPE(CustomizerCrowd)

}  // namespace Morvik
