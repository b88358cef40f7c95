/*
 * Pairs a block's scene object with its flags and tells listeners when its progress changes.
 */
#pragma once

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/scene/Scenes.h"

namespace Morvik {

// A block of the corridor, and how far the player has come in it.
class GeneratedBlock : public engine::Object {
 public:
  // Carries no values, so listeners read Current and Completed back. It fires on every call of the
  // two setters, even if the flag stays the same.
  engine::Event<> OnChanged;
  engine::Event<> OnBlockDestroyed;

  GeneratedBlock(engine::SceneObject* block, bool isBoss, bool isBonus)
      : block_(block), isBoss_(isBoss), isBonus_(isBonus) {}

  engine::SceneObject* Block() const { return block_; }
  engine::Transform* Transform() const { return block_->transform; }
  bool IsBoss() const { return isBoss_; }
  bool IsBonus() const { return isBonus_; }
  bool Current() const { return isCurrent_; }
  // Its enemy is dead.
  bool Completed() const { return isCompleted_; }
  void SetCurrent(bool current) {
    isCurrent_ = current;
    OnChanged();
  }
  void SetCompleted(bool completed) {
    isCompleted_ = completed;
    OnChanged();
  }
  void Destroy() {
    // The object is given up for destruction before the listeners hear of it, so they should not
    // count on using it.
    engine::Scenes::Destroy(block_);
    OnBlockDestroyed();
  }

 private:
  Ref<engine::SceneObject> block_;
  bool isBoss_;
  bool isBonus_;
  bool isCurrent_ = false;
  bool isCompleted_ = false;
};

}  // namespace Morvik
