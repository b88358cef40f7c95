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

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class IInterestPointAI;
class IQuest;

// Which way on the screen the player has to walk, around whatever stands between his unit and a place.
class WayAhead {
 public:
  static constexpr float pace = 3.5f;  // of a survivor, in metres a second

  // None without a unit, a camera or a path.
  std::optional<engine::Vector2> To(const engine::Vector3& place);
  // The same for somebody who follows it for a while, about half a second late. The way is chosen twice a
  // second. He isn't sent back on another one while that which he has begun brings him nearer and isn't twice
  // as long. It points as far ahead as he can walk straight, and past the next bend to where he is in a
  // second, or he would be called back at each door and tree.
  std::optional<engine::Vector2> OnTo(const engine::Vector3& place);
  // The same for a hunter. Far away, a few steps of his prey don't count.
  std::optional<engine::Vector2> After(const engine::Vector3& prey);
  // A place some way ahead on the way that OnTo or After has chosen; none near its end.
  std::optional<engine::Vector3> Begun() const;
  // Where he is after the first metre of the way there; the place itself if there is none.
  engine::Vector3 FirstStep(const engine::Vector3& place);
  // By how many degrees that step leads aside from somebody.
  float TurnFrom(const engine::Vector3& threat, const engine::Vector3& place);
  // Where he is after so many metres.
  engine::Vector3 PlaceOnWay(const engine::Vector3& place, float metres);
  // By how many degrees the way there turns within so many metres.
  float BendOn(const engine::Vector3& place, float metres);
  // Where the way there first turns; the place itself if nothing stands in between. A corner counts as passed
  // once it is that near, in metres: from a little distance, the next one is to be seen.
  engine::Vector3 FirstCorner(const engine::Vector3& place, float passed = 1.5f);
  // The same for somebody who mustn't touch anything there: a step outside the corner, where there is room.
  engine::Vector3 AroundFirstCorner(const engine::Vector3& place, float passed);
  // How a place lies from the player's unit on the screen.
  static std::optional<engine::Vector2> Towards(const engine::Vector3& place);
  // Of things that are about equally near it stays the nearest, so that a step aside turns no arrow round.
  Link<IInterestPointAI> favourite;
  // If it is set: how many times as far away as it is a thing counts.
  std::function<float(IInterestPointAI*)> effort;
  // If it is set, the things for which it answers false are left out.
  std::function<bool(IInterestPointAI*)> allows;

  // The nearest thing that is still to be done for an objective, by the length of the way there. Whoever
  // follows that way is never sent back to another one.
  IInterestPointAI* NearestOf(IQuest* quest);
  // The same of any things. None when no way leads to one of them.
  IInterestPointAI* NearestOf(const std::vector<IInterestPointAI*>& things);
  // Of the way there, in metres. Endless without one.
  float LengthTo(const engine::Vector3& place);
  // The same from one place to another, and where somebody is after so many metres: at its start without a
  // way.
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
  // Whether somebody at `threat` would have less than that to walk, in metres, to meet the player on his way.
  bool LeadsPast(const engine::Vector3& threat, const engine::Vector3& place, float distance);
  // Whether a barricade stands on the way there: paths lead through it.
  bool IsBarred(const engine::Vector3& place);
  // Whether a closed door does. It opens for survivors.
  bool LeadsThroughDoor(const engine::Vector3& place);
  // Whether one of both stands on the first metres of the way there.
  bool IsShutWithin(float metres, const engine::Vector3& place);
  // A way on the screen as degrees, counted from the right.
  static float AngleOf(const engine::Vector2& way);

 private:
  struct Search {
    engine::Vector3 from, to;
    uint32_t mesh;  // its version
  };

  bool FindWay(const engine::Vector3& place);
  // Where he is, if a way is chosen. It stays until another is clearly shorter.
  std::optional<engine::Vector3> KeepToWay(const engine::Vector3& place);
  // Leads the chosen way on to that place. False if it is no longer a good one.
  bool Lengthen(const engine::Vector3& here, const engine::Vector3& place);
  void ChooseWay(const engine::Vector3& here, const engine::Vector3& place);
  bool LeadsOnBy(const engine::Vector3& begun, const engine::Vector3& here, const engine::Vector3& place);
  static void KeepFromCorners(engine::NavigationPath& path);
  void NoteHeadway(const engine::Vector3& here, float now);
  static std::optional<engine::Vector2> OnScreen(const engine::Vector3& from, const engine::Vector3& to);
  // Where he is after so many metres of the path.
  engine::Vector3 PlaceOnPath(float metres) const { return PlaceOn(path_, metres); }
  static engine::Vector3 PlaceOn(const engine::NavigationPath& path, float metres);
  // Whether such a collider stands on the way there, or on its first metres.
  bool Crosses(const engine::Vector3& place, const std::string& layer,
               const std::function<bool(engine::Collider*)>& counts,
               float metres = std::numeric_limits<float>::max());

  engine::NavigationPath path_;  // reused, since ways are looked for in each frame
  std::optional<Search> found_;  // what the path was looked for; none if it may be another one
  // Of OnTo: the rest of the way that it has chosen, for which place, and a place on it.
  engine::NavigationPath chosen_;
  engine::Vector3 chosenFor_;
  uint32_t chosenOn_ = 0;  // the version of the mesh
  std::optional<engine::Vector3> begun_;
  engine::NavigationPath rest_;  // from there, reused
  float nextChoice_ = 0;
  float headway_ = 0;          // how fast he has been lately, in metres a second, in whatever direction
  engine::Vector3 lastPlace_;  // and where he was at that time
  float lastTime_ = 0;
};

}  // namespace Morvik
