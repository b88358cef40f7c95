#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/navigation/NavigationPath.h"
#include "engine/objects/Ref.h"
#include "projects/skelvane/screens/markers/FollowedWay.h"

namespace engine {
class Collider;
class Transform;
}  // namespace engine

namespace Morvik {

class IInterestPointAI;
class IQuest;

// The way that the player has to walk from his unit to a place, around whatever stands in between.
class WayAhead {
 public:
  static constexpr float pace = 3.5f;  // of a survivor, in metres a second

  // All of it. None without a unit or a path.
  const engine::NavigationPath* To(const engine::Vector3& place);
  // The same for somebody who follows it for a while, without sending him back at each door and tree.
  const engine::NavigationPath* OnTo(const engine::Vector3& place);
  // The same for a hunter. Far away, a few steps of his prey don't count.
  const engine::NavigationPath* After(const engine::Vector3& prey);
  // A place some way ahead on the way that OnTo or After has chosen; none near its end.
  std::optional<engine::Vector3> Begun() const { return followed_.Begun(); }
  // Whether that door or barricade, or a part of one, stands on the next metres of the same way.
  bool LeadsSoonThrough(const engine::Transform* part) const;
  // Whether it stands right before the player's unit.
  static bool IsFacing(const engine::Transform* part);
  // Whether it belongs to a door or a barricade.
  static bool IsBarrier(const engine::Transform* thing);
  // How a place lies from the player's unit on the screen, whatever stands in between.
  static std::optional<engine::Vector2> Towards(const engine::Vector3& place);
  // A way on the screen as degrees, counted from the right.
  static float AngleOf(const engine::Vector2& way);

  // In metres. Endless without a way.
  float LengthTo(const engine::Vector3& place);
  // Where he is after so many metres of it; the place itself if there is no way.
  engine::Vector3 PlaceOnWay(const engine::Vector3& place, float metres);
  // Where he is after the first metre.
  engine::Vector3 FirstStep(const engine::Vector3& place);
  // By how many degrees that step leads aside from somebody.
  float TurnFrom(const engine::Vector3& threat, const engine::Vector3& place);
  // By how many degrees the way turns within so many metres.
  float BendOn(const engine::Vector3& place, float metres);
  // Where it first turns; the place itself if nothing stands in between. A corner counts as passed once it is
  // that near, in metres: from a little distance, the next one is to be seen.
  engine::Vector3 FirstCorner(const engine::Vector3& place, float passed = 1.5f);
  // The same for somebody who mustn't touch anything there: a step outside the corner, where there is room.
  engine::Vector3 AroundFirstCorner(const engine::Vector3& place, float passed);

  // Whether somebody at `threat` would have less than that to walk, in metres, to meet the player on his way.
  bool LeadsPast(const engine::Vector3& threat, const engine::Vector3& place, float distance);
  // Whether a barricade stands on it: paths lead through it.
  bool IsBarred(const engine::Vector3& place);
  // Whether a closed door does. It opens for survivors.
  bool LeadsThroughDoor(const engine::Vector3& place);
  // Whether one of both stands on its first metres.
  bool IsShutWithin(float metres, const engine::Vector3& place);

  // The nearest thing that is still to be done for an objective, by the length of the way there. Whoever
  // follows that way is never sent back to another one.
  IInterestPointAI* NearestOf(IQuest* quest);
  // The same of any things. None when no way leads to one of them.
  IInterestPointAI* NearestOf(const std::vector<IInterestPointAI*>& things);
  // Of things that are about equally near it stays the nearest, so that a step aside turns no arrow round.
  Link<IInterestPointAI> favourite;
  // If it is set: how many times as far away as it is a thing counts.
  std::function<float(IInterestPointAI*)> effort;
  // If it is set, the things for which it answers false are left out.
  std::function<bool(IInterestPointAI*)> allows;

  // The way from one place to another: its length, endless without one, and where somebody is after so many
  // metres, at its start without one.
  struct Stretch {
    float length;
    engine::Vector3 place;
  };
  static Stretch Between(const engine::Vector3& from, const engine::Vector3& to, float metres);
  static float LengthBetween(const engine::Vector3& from, const engine::Vector3& to) {
    return Between(from, to, 0).length;
  }
  static engine::Vector3 PlaceBetween(const engine::Vector3& from, const engine::Vector3& to, float metres) {
    return Between(from, to, metres).place;
  }

 private:
  struct Search {
    engine::Vector3 from, to;
    uint32_t mesh;  // its version
  };

  bool FindWay(const engine::Vector3& place);
  static std::optional<engine::Vector2> OnScreen(const engine::Vector3& from, const engine::Vector3& to);
  // Whether such a collider stands on the way there, or on its first metres.
  bool Crosses(const engine::Vector3& place, const std::string& layer,
               const std::function<bool(engine::Collider*)>& counts,
               float metres = std::numeric_limits<float>::max());

  engine::NavigationPath path_;  // reused, since ways are looked for in each frame
  std::optional<Search> found_;  // what the path was looked for
  FollowedWay followed_;
};

}  // namespace Morvik
