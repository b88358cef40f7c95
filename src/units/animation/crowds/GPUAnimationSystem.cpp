/*
 * Plays clips by giving the renderer their materials. Clips are found by name through a dictionary
 * built from the list on first use; InitSimple puts the team's materials into it, and Move picks
 * between "idle" and "run" by speed. Aim turns the root by way of Turning.
 */
#include "units/animation/crowds/GPUAnimationSystem.h"

#include <string_view>
#include <utility>

#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "units/animation/Turning.h"
#include "units/controllers/IUnitController.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::GPUANIMATION {

void GPUAnimationSystem::WhenStarted() {
  if (!defaultAnimation.empty()) Play(defaultAnimation);
}

engine::Map<std::string, Ref<GPUAnimationClip>>& GPUAnimationSystem::AnimationsDict() {
  // Once filled it is not rebuilt: a clip put into the list afterwards is found only if it goes in
  // here too, as SetClip does.
  if (animationsDict_.empty()) {
    for (GPUAnimationClip* clip : animations) {
      if (clip) animationsDict_.set(clip->name, clip);
    }
  }
  return animationsDict_;
}

bool GPUAnimationSystem::Play(const std::string& name) {
  const Ref<GPUAnimationClip>* clip = AnimationsDict().find(name);
  if (clip && renderer) renderer->SetSharedMaterial((*clip)->material);
  return clip != nullptr;
}

void GPUAnimationSystem::SetClip(const std::string& name, engine::Material* material) {
  if (!material) return;
  // The list and the dictionary refer to the same clip object, so one change serves both. The
  // renderer shows it only after the next Play.
  if (Ref<GPUAnimationClip>* clip = AnimationsDict().find(name)) {
    (*clip)->material = material;
    return;
  }
  animations.emplace_back(New<GPUAnimationClip>(name, material));
  animationsDict_.set(name, animations.back());
}

void GPUAnimationSystem::InitSimple(IUnitController* pController) {
  IResourcesLoader* loader = ResourcesLoader();
  if (!pController || !loader) return;
  const std::string team = std::to_string(pController->Team());
  SetClip("idle", loader->Load<engine::Material>("Materials/mat_char1_idle_team_" + team));
  SetClip("run", loader->Load<engine::Material>("Materials/mat_char1_run_team_" + team));
  // One that has never moved changes its colours too.
  Play(lastAnimation_.empty() ? defaultAnimation : lastAnimation_);
}

void GPUAnimationSystem::Move(const engine::Vector3&, float speed) {
  // oldSpeed_ starts at 0, so a unit that stands from the beginning keeps the default animation.
  if (std::exchange(oldSpeed_, speed) == speed) return;
  const std::string_view wanted = speed > 0 ? "run" : "idle";
  // Going from speed 3 to 4 gets this far but still wants "run", so the material is not set again.
  if (wanted == lastAnimation_) return;
  lastAnimation_ = wanted;
  Play(lastAnimation_);
}

void GPUAnimationSystem::Aim(const engine::Vector3& point) {
  IUnitController* unit = PController();
  if (!unit) return;
  Turning::InPlace(Root(), Turning::Flat(point - unit->Transform()->Position()), angularSpeed, lookRotation);
}

void GPUAnimationSystem::Describe(engine::Type& type) {
  type.Field("defaultAnimation", &GPUAnimationSystem::defaultAnimation);
  type.Field("animations", &GPUAnimationSystem::animations);
  type.Field("renderer", &GPUAnimationSystem::renderer);
  type.Field("lookRotation", &GPUAnimationSystem::lookRotation);
  type.Field("angularSpeed", &GPUAnimationSystem::angularSpeed);
}
ENGINE_TYPE(GPUAnimationSystem)

}  // namespace Morvik::GPUANIMATION
