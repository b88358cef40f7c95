#pragma once

#include <vector>

#include "engine/maths/Vector3.h"

namespace Morvik {

// Leads the player's crowd like somebody who hasn't learned much yet: he reads what he is told first, then
// runs to the nearest bonus or person, away from stronger crowds, and after much weaker ones. He looks up
// twice a second.
class MediocreLeader {
 public:
  void Update();

 private:
  engine::Vector3 Goal(const engine::Vector3& place);
  engine::Vector3 NearestPerson(const engine::Vector3& place);
  bool IsSafe(const engine::Vector3& place) const;

  float nextLook_ = 0;
  float start_ = -1;
  std::vector<engine::Vector3> stronger_;  // where such crowds are
};

}  // namespace Morvik
