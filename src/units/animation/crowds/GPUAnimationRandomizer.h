#pragma once

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {
class MeshRenderer;
}  // namespace engine

namespace Morvik::GPUANIMATION {

// Keeps a crowd out of step: each member's mesh gets its own lead in the baked clips.
class GPUAnimationRandomizer : public engine::Component {
 public:
  Ref<engine::MeshRenderer> meshFilter;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::GPUANIMATION
