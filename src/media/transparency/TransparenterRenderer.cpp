/*
 * Fades a renderer by putting on a second set of materials and changing their alpha frame by
 * frame. The normal set returns once a fade in has ended. The present alpha is read from the first
 * fading material, so a fade that is turned round goes on from there.
 */
#include "media/transparency/TransparenterRenderer.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

void TransparenterRenderer::Init() {
  if (!renderer) return;
  if (normalMaterials.empty()) normalMaterials = renderer->SharedMaterials();
  if (transparentMaterials.empty()) transparentMaterials = renderer->OwnMaterials();
}

void TransparenterRenderer::SetMaterial(engine::Material* material) {
  if (!renderer) return;
  // Read first, because it comes from the fading set that is replaced below.
  const float alpha = Alpha();
  // In a fade the renderer wears the fading set; without this step the new normal set could take
  // in its materials.
  if (!normalMaterials.empty()) renderer->SetSharedMaterials(normalMaterials);
  renderer->SetSharedMaterial(material);
  normalMaterials = renderer->SharedMaterials();
  transparentMaterials = renderer->OwnMaterials();
  if (alpha < 1) {
    SetAlpha(alpha);
  } else {
    renderer->SetSharedMaterials(normalMaterials);
  }
}

void TransparenterRenderer::On(bool on, engine::Component* owner) {
  // Ends the fade under way, so that Show() and Hide() don't pull the same materials in opposite
  // directions.
  fade_.Stop();
  if (!owner || !renderer) return;
  Init();  // the owner may not have started yet
  owner->Start(on ? Show() : Hide(), &fade_);
}

Routine TransparenterRenderer::Hide() {
  renderer->SetSharedMaterials(transparentMaterials);
  for (float alpha = Alpha(); alpha > targetAlpha;) {
    alpha = Approach(alpha, targetAlpha);
    co_await FrameEnd();
  }
  // At a target such as 0.3 the renderer has to go on drawing. It is checked again because frames
  // have passed.
  if (renderer && targetAlpha == 0) renderer->SetEnabled(false);
}

Routine TransparenterRenderer::Show() {
  renderer->SetEnabled(true);
  for (float alpha = Alpha(); alpha < 1;) {
    alpha = Approach(alpha, 1);
    co_await FrameEnd();
  }
  // Only at the end, as the renderer would otherwise stop showing the fading materials halfway.
  if (renderer) renderer->SetSharedMaterials(normalMaterials);
}

float TransparenterRenderer::Alpha() const {
  return !transparentMaterials.empty() && transparentMaterials[0] ? transparentMaterials[0]->Color().a : 1;
}

float TransparenterRenderer::Approach(float alpha, float target) {
  // At 2 per second, a frame of 0.1 seconds takes 1 to 0.8. The step stops at the target, which
  // ends the loops above.
  alpha = engine::Maths::MoveToward(alpha, target, 2 * engine::Client::Current().clock.Delta());
  SetAlpha(alpha);
  return alpha;
}

void TransparenterRenderer::SetAlpha(float alpha) {
  for (engine::Material* material : transparentMaterials) {
    if (!material) continue;
    material->SetColor(material->Color().WithAlpha(alpha));
    // Runs against the alpha: 0.25 gives 0.75, and 1 gives 0.
    material->SetFloat("_Cutoff", 1 - alpha);
  }
}

void TransparenterRenderer::Describe(engine::Type& type) {
  type.Field("renderer", &TransparenterRenderer::renderer);
  type.Field("normalMaterials", &TransparenterRenderer::normalMaterials);
  type.Field("transparentMaterials", &TransparenterRenderer::transparentMaterials);
  type.Field("targetAlpha", &TransparenterRenderer::targetAlpha);
}
ENGINE_TYPE(TransparenterRenderer)

}  // namespace Morvik
