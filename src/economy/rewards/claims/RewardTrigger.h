#pragma once

#include "economy/rewards/claims/RewardMono.h"

namespace Morvik {

// A reward that is picked up by touching it.
class RewardTrigger : public RewardMono {
 public:
  // Who may take it: by the tag of the topmost object.
  std::vector<std::string> tags = {"Player"};

  // Grants it if the object has one of the tags.
  bool Process(engine::SceneObject* other);

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenCollisionBegan(const engine::Collision& collision) override;

 private:
  void Touch(engine::Collider* other);
};

}  // namespace Morvik
