#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"
#include "projects/skelvane/screens/markers/WayAhead.h"

namespace Morvik {

class IInterestPointAI;
class IUnitController;

// Where a beginner should go next, and why.
struct Objective {
  engine::Vector3 place;
  std::string sign;
  float until = 0;  // metres from there, where he needs no arrow any more
  bool isFlight = false;
  std::string quest = {};   // of which that is a part
  bool isAllys = false;     // who has what it takes: the player can only be there in time
  float opensIn = 0;        // seconds, if it is a kiosk that is closed
  std::string reason = {};  // a text: why it comes before what he does for another way out
};

// Knows what the players of one side should do next. The `ObjectivePointer` asks it.
class ObjectiveFinder : public BehaviourBase {
 public:
  virtual std::optional<Objective> Next(IUnitController* unit) = 0;

  // The nearest thing of the first of these objectives that has any.
  static std::optional<Objective> FirstOf(WayAhead& way, const std::vector<std::string>& quests, int32_t team,
                                          float until);
  // For `Objective::until`: until the player can use the thing.
  static float UntilUsable(IInterestPointAI* thing);
  // How long somebody has to work at a thing, in seconds. Gates take none.
  static float WorkLeftAt(IInterestPointAI* thing);

 protected:
  WayAhead way_;

 private:
  static bool IsFetched(IInterestPointAI* thing, int32_t team);
};

}  // namespace Morvik
