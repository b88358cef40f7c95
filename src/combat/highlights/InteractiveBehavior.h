#pragma once

#include <string>

#include "combat/highlights/IInteractiveBehaviour.h"
#include "core/messages/Sender.h"
#include "engine/scene/Component.h"

namespace Morvik {

class IHighlightableObject;

// A door, a seat or a weapon on the ground in a shooter. Used, it tells its subscribers Use [player].
class InteractiveBehavior : public engine::Component, public Sender, public virtual IInteractiveBehaviour {
 public:
  Ref<IHighlightableObject> highligter;  // left out, that of its object
  Ref<engine::Transform> usePoint;

  std::string Description() override { return "[InteractiveBehavior] " + Name(); }
  void SetDescription(const std::string& description) override;
  std::string Name() override;
  engine::Transform* Transform() override { return transform; }
  bool Interactable() override { return interactable_; }
  void SetInteractable(bool interactable) override;
  void Use(int32_t playerId) override;
  void SetHighlighted(bool highlighted) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  bool interactable_ = true;
};

}  // namespace Morvik
