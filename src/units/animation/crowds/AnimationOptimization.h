#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "units/animation/IAnimationController.h"

namespace Morvik {

// Switches every second clip player off while the camera is far away.
class AnimationOptimization : public StaticBehaviour, public virtual IAnimationController {
 public:
  bool enableOptimization = true;

  Morvik::StaticType StaticType() override { return StaticType::AnimationController; }
  void Reaction(Message message, const Params& parameters) override;

  void AddAnimation(engine::ClipPlayer* animation) override;
  void RemoveAnimation(engine::ClipPlayer* animation) override;
  void AddAnimator(engine::Animator*) override {}
  // With true all play, with false only those at even places.
  void EnableHalfAnimatons(bool value);
  // Switches them without changing the mode.
  void EnableAllAnimations(bool value);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  std::vector<Link<engine::ClipPlayer>> animations_;
  bool allAnimationsEnabled_ = true;
};

}  // namespace Morvik
