#pragma once

#include <optional>
#include <vector>

#include "tests/projects/skelvane/match/MediocrePlayer.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class IQuestObject;

// Plays a survivor at the mansion like somebody who hasn't learned much yet: he repairs generators, opens the
// gates and leaves through them, and runs away when he sees the hunter.
class MediocreSurvivor : public MediocrePlayer {
 public:
  using MediocrePlayer::MediocrePlayer;

  bool followsArrow = true;  // in all that he does; else he has to find the generators

  void Update() override;

 private:
  void FollowArrow();
  bool Flees();
  IQuestObject* Goal();
  std::vector<Ref<engine::Transform>> Places();

  std::optional<engine::Vector3> refuge_, search_, exit_;
  float fleesUntil_ = 0;
};

}  // namespace Morvik
