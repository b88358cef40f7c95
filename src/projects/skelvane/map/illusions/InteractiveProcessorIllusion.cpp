/*
 * Ends a fake object in one of two ways: a routine gives it away while someone works on it, or the
 * work is completed. Both lead to Dissolve, which acts only once and fades the materials, and the
 * end of that tween calls Vanish to release the actors and switch the object off.
 */
#include "projects/skelvane/map/illusions/InteractiveProcessorIllusion.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/tweens/ITweenAnimation.h"

namespace Morvik {

void InteractiveProcessorIllusion::WhenStarted() {
  InteractiveSimpleProcessorTimer::WhenStarted();
  Start(Disappear(), &disappearing_);
}

Routine InteractiveProcessorIllusion::Disappear() {
  constexpr float patience = 5;  // seconds of work before it may give itself away
  // Looks every two seconds and goes on waiting unless all three hold: someone is using it,
  // currentTime is below fullTime less 5, and the draw gives 0. With a fullTime of 12, a
  // currentTime of 7 still waits and 6.9 may end it.
  while (!IsBeingUsed(nullptr) || currentTime >= fullTime - patience || ExtensionMethods::GetRnd(5) != 0)
    co_await Seconds(2);
  Dissolve();
}

void InteractiveProcessorIllusion::TimerComplete(bool net) {
  SetAvailable(false);
  if (hideOnComplete) object->SetActive(false);
  // Keeps the routine from waking later for an object that is already done with.
  disappearing_.Stop();
  Dissolve();
  InteractiveSimpleProcessorTimer::TimerComplete(net);
}

void InteractiveProcessorIllusion::Dissolve() {
  // The flag is set in the same step as it is tested, so a second call can't start another tween.
  if (std::exchange(isDissolving_, true)) return;
  if (renderers.empty()) {
    for (engine::MeshRenderer* renderer : object->GetAllBelow<engine::MeshRenderer>(true))
      renderers.emplace_back(renderer);
  }
  ExtensionMethods::SafeSetGOstate(effect, true);

  std::vector<Ref<engine::Material>> materials;
  for (engine::MeshRenderer* renderer : renderers) {
    if (!renderer) continue;
    // Has to come before OwnMaterial, since the material returned there is the one that fades.
    if (dissolveMaterial) renderer->SetSharedMaterial(dissolveMaterial);
    if (engine::Material* material = renderer->OwnMaterial()) materials.emplace_back(material);
  }
  // All fade from the value of the first one. With no materials the tween still runs from 0,
  // because Vanish depends on its end.
  const float from = materials.empty() ? 0 : materials.front()->GetFloat("_Clip");
  // Captures the list by value, as the tween goes on using it after this method has returned.
  const auto clip = [materials](float value) {
    for (engine::Material* material : materials) material->SetFloat("_Clip", value);
  };
  const int32_t tween = TweenEngine()->To(
      this, [from] { return from; }, clip, 1.1f, 1);
  TweenEngine()->OnComplete(tween, {this, &InteractiveProcessorIllusion::Vanish});
}

void InteractiveProcessorIllusion::Vanish() {
  SetAvailable(false);
  // Goes over a copy, in case stopping an actor takes him out of the list.
  for (IActor* actor : std::vector(actors)) ForceStopInteraction(actor);
  if (auto* interactive = As<InteractiveSimpleBehaviour>(behaviour.Get())) {
    interactive->StopInteractions();
    interactive->SetVisible(false);
    interactive->SetInteractable(false);
  }
  object->SetActive(false);
}

void InteractiveProcessorIllusion::Describe(engine::Type& type) {
  using Self = InteractiveProcessorIllusion;
  type.Field("hideOnComplete", &Self::hideOnComplete);
  type.Field("renderers", &Self::renderers);
  type.Field("effect", &Self::effect);
  type.Field("dissolveMaterial", &Self::dissolveMaterial);
}
ENGINE_TYPE(InteractiveProcessorIllusion)

}  // namespace Morvik
