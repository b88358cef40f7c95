#pragma once

#include <optional>
#include <string>

#include "projects/skelvane/screens/markers/ObjectiveFinder.h"

namespace Morvik {

class FlightFromHunter;

// An open exit with the hunter before it. From afar the player goes on towards it, since the hunter may have
// left by then. Nearby he waits out of his sight, and after a while he gives it up. In both cases he isn't
// called back until the hunter has really gone. Whoever waits for anything else takes the same cover.
class GuardedExit {
 public:
  GuardedExit(WayAhead& way, FlightFromHunter& flight, const std::string& waitSign, const float& danger,
              const float& patience)
      : way_(way), flight_(flight), waitSign_(waitSign), danger_(danger), patience_(patience) {}

  // A new match begins.
  void Forget();
  // The way to it is free, and he is led there.
  void Open(IInterestPointAI* exit);
  // He is led to something else, which the last words about it would contradict.
  static void Silence();
  // A hint says that he is to stay where he is, or to follow the arrow to cover.
  static void AskToWait(bool isThere);
  // He doesn't wait any more.
  void LeaveCover();
  // The exit is `way.favourite`. None once it has been given up.
  std::optional<Objective> Approach(const Objective& exit, const engine::Vector3& threat);
  // Where the player waits until the hunter has gone.
  Objective TakeCover(const engine::Vector3& threat, const std::string& quest);
  // Whether the player waits for it or has given it up.
  bool IsLeft(IInterestPointAI* thing) const { return exit_ && exit_ == thing; }
  // He has to run. Then he waits a moment wherever he has got to, before he turns back for something else.
  void ProlongWait();

 private:
  bool IsHidden(const engine::Vector3& place, const engine::Vector3& threat) const;
  engine::Vector3 HideoutFrom(const engine::Vector3& threat);

  WayAhead& way_;
  FlightFromHunter& flight_;
  const std::string& waitSign_;
  const float& danger_;    // metres that the hunter has to run to him
  const float& patience_;  // seconds, until he gives it up
  Link<IInterestPointAI> exit_;
  std::optional<engine::Vector3> hideout_;
  bool hasHidden_ = false;  // and waits wherever he is until he is led on
  float waitsUntil_ = 0;
};

}  // namespace Morvik
