#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/navigation/NavigationPath.h"

namespace Morvik {

// A way for somebody who follows it for a while, about half a second late. It is chosen twice a second. He
// isn't sent back on another one while that which he has begun brings him nearer and isn't twice as long.
class FollowedWay {
 public:
  // The way that somebody who is `here` has to walk now; none without one.
  const engine::NavigationPath* Next(const engine::Vector3& here, const engine::Vector3& goal);
  // What stands in his way then. None if it isn't set.
  std::function<std::vector<engine::Hurdle>()> hurdles;
  // Where to lead him if he runs after somebody: far away, a few steps of his prey don't count.
  engine::Vector3 GoalFor(const engine::Vector3& prey) const;
  // The whole way from where he was then, through that place.
  const engine::NavigationPath& Way() const { return ahead_; }
  // A place some way ahead; none near its end.
  std::optional<engine::Vector3> Begun() const;

 private:
  bool Find(const engine::Vector3& from, const engine::Vector3& to, engine::NavigationPath& path) const;
  float EffortOf(const engine::NavigationPath& path) const { return path.Effort(hurdles_); }
  void PassBy(const engine::Vector3& here);
  bool Lengthen(const engine::Vector3& here);
  bool IsOpen();
  void Choose(const engine::Vector3& here);
  bool IsTurningBack(const engine::Vector3& here);
  void KeepFromCorners();
  void LeadStraightOn(const engine::Vector3& here);

  engine::NavigationPath way_;    // what he still has before him
  engine::NavigationPath ahead_;  // the same, as he can walk it
  engine::Vector3 goal_;
  std::vector<engine::Hurdle> hurdles_;
  uint32_t mesh_ = 0;                     // its version when the way was chosen
  std::optional<engine::Vector3> begun_;  // a place on the way
  engine::NavigationPath other_, rest_;   // reused
  float nextChoice_ = 0;
};

}  // namespace Morvik
