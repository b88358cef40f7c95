#pragma once

#include <vector>

#include "engine/maths/Vector3.h"

namespace Morvik {

class PlayerCrowd;

// Leads the player's crowd like somebody who hasn't learned much yet: he reads what he is told first, then
// runs to the nearest bonus or person, away from skulls, and after a crowd with a fist. He looks up twice a
// second.
class MediocreLeader {
 public:
  void Update();
  // He runs after this crowd at once, whatever else there is.
  void Hunt(PlayerCrowd* prey) {
    prey_ = prey;
    start_ = 0;
  }

 private:
  engine::Vector3 Goal(const engine::Vector3& place);
  engine::Vector3 NearestPerson(const engine::Vector3& place);
  bool IsSafe(const engine::Vector3& place) const;

  float nextLook_ = 0;
  float start_ = -1;
  Ref<PlayerCrowd> prey_;
  std::vector<engine::Vector3> stronger_;  // where such crowds are
};

}  // namespace Morvik
