#pragma once

#include "engine/maths/Vector3.h"
#include "engine/navigation/NavigationPath.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/bots/AI.h"

namespace Morvik {

// Moves the current client's own unit in place of its player.
class MediocrePlayer : public AI {
 public:
  using AI::AI;

  template <class Player>
  static Player* Install(UnitControllerSkelvane* unit) {
    auto* player = Create<Player>(unit->GameObject());
    player->own_ = unit;
    unit->SetAI(player);
    return player;
  }

 protected:
  void WalkTo(const engine::Vector3& place);
  void Walk(const engine::Vector3& direction);  // none to stand still
  // No wall is between him and the place, and it isn't far.
  bool Sees(const engine::Vector3& place, float within) const;

  Link<UnitControllerSkelvane> own_;

 private:
  engine::NavigationPath path_;
  engine::Map<int32_t, float> axes_;
};

}  // namespace Morvik
