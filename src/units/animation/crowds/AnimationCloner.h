#pragma once

#include <cstdint>
#include <vector>

#include "core/routines/IUpdatable.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class ClipPlayer;
class Renderer;
}  // namespace engine

namespace Morvik {

// Lets a model take the pose of another one with the same bones, in place of playing clips itself. It copies
// at every second update, and only while it is visible; when it comes into view it may take a moment.
class AnimationCloner : public BehaviourBase, public virtual IUpdatable {
 public:
  Ref<engine::ClipPlayer> animation;
  Ref<engine::Renderer> renderer;
  std::vector<Ref<engine::Transform>> bones;  // in the order that all such models share

  const std::vector<Ref<engine::Transform>>& Bones() const { return bones; }
  // Others copy from this one, so it poses also while nobody sees it.
  void SetMain();
  // Copies from these from now on.
  void Receive(const std::vector<Ref<engine::Transform>>& receiveBones);
  // Plays its own clips again.
  void Clear();
  // Stays in its last pose.
  void OnDestroyParent() { receiveBones_.clear(); }

  void AddToManager() override;
  void RemoveFromManager() override;
  void Upd(float deltaTime) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override { RemoveFromManager(); }

 private:
  std::vector<Ref<engine::Transform>> receiveBones_;
  int64_t frame_ = 0;
  int64_t restsUntil_ = 0;
};

}  // namespace Morvik
