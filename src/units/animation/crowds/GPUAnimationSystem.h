#pragma once

#include <string>
#include <vector>

#include "engine/objects/Map.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/animation/crowds/GPUAnimationClip.h"

namespace engine {
class Renderer;
}  // namespace engine

namespace Morvik::GPUANIMATION {

// The animation of a crowd member without bones: to play a baked clip is to wear its material.
class GPUAnimationSystem : public AnimatorSystemBase {
 public:
  std::string defaultAnimation;  // plays from the start
  std::vector<Ref<GPUAnimationClip>> animations;
  Ref<engine::Renderer> renderer;
  bool lookRotation = true;  // see Turning::InPlace
  float angularSpeed = 3;

  // By name; of two with the same one the later counts.
  engine::Map<std::string, Ref<GPUAnimationClip>>& AnimationsDict();
  // Whether there is such a clip.
  bool Play(const std::string& name);
  // Adds a clip, or gives it another material. Nothing without a material.
  void SetClip(const std::string& name, engine::Material* material);

  // Takes the clips "idle" and "run" in the colours of the unit's team.
  void InitSimple(IUnitController* pController) override;
  void Move(const engine::Vector3& direction, float speed) override;
  // As seen from its unit; nothing without one.
  void Aim(const engine::Vector3& point) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  float oldSpeed_ = 0;
  std::string lastAnimation_;  // that Move has chosen
  engine::Map<std::string, Ref<GPUAnimationClip>> animationsDict_;
};

}  // namespace Morvik::GPUANIMATION
