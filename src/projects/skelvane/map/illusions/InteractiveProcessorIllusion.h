#pragma once

#include <vector>

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace Morvik {

// A fake object that dissolves in the hands of a drugged player. Its interactive object has no id, so other
// clients never hear of it.
class InteractiveProcessorIllusion : public InteractiveSimpleProcessorTimer {
 public:
  bool hideOnComplete = false;                       // a completed one vanishes at once
  std::vector<Ref<engine::MeshRenderer>> renderers;  // left empty, all on its object and below
  Ref<engine::SceneObject> effect;                   // shown when it dissolves
  Ref<engine::Material> dissolveMaterial;            // with the float "_Clip"

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void TimerComplete(bool net) override;

 private:
  Routine Disappear();
  void Dissolve();
  void Vanish();

  Routine disappearing_;
  bool isDissolving_ = false;
};

}  // namespace Morvik
