#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/navigation/NavigationPath.h"
#include "units/bots/AI.h"

namespace Morvik {

class UnitControllerSkelvane;
enum class PlayerState : int32_t;

// Plays a hunter like somebody who hasn't learned much yet: he walks to the last noise that he has heard,
// hits whoever is in reach on the way, and carries to a cage whoever has fallen.
class MediocreHunter : public AI {
 public:
  using AI::AI;
  // In place of the player at the current client.
  static void Install(UnitControllerSkelvane* hunter);

  void Update() override;

 private:
  void Listen();
  void WalkTo(const engine::Vector3& place);
  UnitControllerSkelvane* Nearest(PlayerState state, float within);

  Link<UnitControllerSkelvane> hunter_;
  std::vector<const void*> heard_;  // the alerts to which he listens
  std::optional<engine::Vector3> noise_;
  engine::NavigationPath path_;
  engine::Map<int32_t, float> axes_;
};

}  // namespace Morvik
