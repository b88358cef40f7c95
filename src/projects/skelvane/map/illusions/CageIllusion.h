#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class BoxCollider;
}  // namespace engine

namespace Morvik {

class IUnitController;
class SoundEventsContainerMono;

// A cage that only a drugged player sees. It snaps shut when he steps in; every other one also shuts behind
// his back.
class CageIllusion : public BehaviourBase {
 public:
  Ref<engine::SceneObject> opened;
  Ref<engine::SceneObject> closed;
  Ref<engine::BoxCollider> boxCollider;           // its trigger
  Ref<SoundEventsContainerMono> soundsContainer;  // "cage_close" and "cage_open"

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  Routine AutoClose();
  Routine CloseAndOpen(Link<IUnitController> victim);
  float DistanceToPlayer(float last) const;
  void Show(bool open);

  bool autoClose = false;
  Routine autoClosing_;
  Routine closing_;
};

}  // namespace Morvik
