#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class AnimationClip;
class ClipPlayer;
}  // namespace engine

namespace Morvik {

// Flies a second camera over a new stage, and then starts the run.
class CameraStartAnimation : public BehaviourBase {
 public:
  Ref<engine::ClipPlayer> animation;
  std::vector<Ref<engine::AnimationClip>> clips;
  int32_t animationQueueLength = 3;  // of them are shown
  Ref<engine::Transform> mainCam;
  Ref<engine::Transform> previewCam;
  float maxAnimTime = 4;  // seconds; 0 or less: no limit

  void PlayRandom();
  // Without starting the run.
  void Break();

  static void Describe(engine::Type& type);

 private:
  void ShowPreview(bool on);
  float QueueClips();
  Routine Timer(float seconds);
  Routine Vibrations(float seconds);

  Routine timer_;
  Routine vibrations_;
};

}  // namespace Morvik
