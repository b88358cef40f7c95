#pragma once

#include "engine/objects/Object.h"

namespace engine {
class Dictionary;
}  // namespace engine

namespace Morvik {

// A state that is forced on an interactive object.
class InteractiveState : public engine::Object {
 public:
  explicit InteractiveState(engine::Dictionary* dictionary);

  float Percent() const { return percent_; }
  bool Available() const { return available_; }
  bool Visible() const { return visible_; }
  bool Interactable() const { return interactable_; }

 private:
  float percent_;
  bool available_;
  bool visible_;
  bool interactable_;
};

}  // namespace Morvik
