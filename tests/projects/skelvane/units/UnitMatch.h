#pragma once

#include <initializer_list>
#include <string>
#include <utility>

#include "data/stats/SettingName.h"
#include "tests/projects/skelvane/HuntMatch.h"

namespace Morvik {

class ICage;
class InteractiveSimpleBehaviour;

// A match on the test field in which a test looks at single units. They begin in a row along its southern
// edge, out of each other's reach, with no stats of a grade and no abilities.
class UnitMatch : public HuntMatch {
 public:
  using Stats = std::initializer_list<std::pair<SettingName, float>>;

  explicit UnitMatch(HuntMatchSetup setup = {});

  static Settings* MakeStats(Stats stats);
  // A live stat of the current client's copy.
  Clamper* Live(int32_t player, SettingName name);
  // These act on all clients.
  void Teach(int32_t player, const std::string& ability);
  // Knocks the survivor down and locks him into a cage, as the hunter's carry would.
  void Imprison(int32_t player, int32_t cageLevel = 0);
  // A lever that takes a second, on the current client only.
  InteractiveSimpleBehaviour* PutLever(const engine::Vector3& place, const std::string& fields = {});

  ICage* CageOf(int32_t player);
  engine::Vector3 PlaceOf(int32_t player) { return Unit(player)->Transform()->Position(); }
  // Whether the own unit shows the buff.
  bool HasBuff(int32_t player, const std::string& id);

 private:
  std::string FreeCage();

  int32_t levers_ = 0;
};

}  // namespace Morvik
