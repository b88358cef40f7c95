#pragma once

#include <cstdint>

#include "engine/objects/Map.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"

namespace Morvik {

class ISettingsContainer;
class UnitControllerSkelvane;
enum class TrapLogicType : int32_t;

// What the hunter's traps do to a survivor. Several traps of one type act like one: from shortly after he has
// stepped into the first until some time after he has left the last.
class UnitTraps {
 public:
  explicit UnitTraps(UnitControllerSkelvane* unit);

  // The unit has stepped into a trap or out of it. The trap's settings say how late it acts.
  void Touch(TrapLogicType type, bool on, ISettingsContainer* settings);
  // What still waits to act never will.
  void Stop();

 private:
  // What a trap does, as it was when the unit stepped in or out.
  struct TrapSwitch {
    TrapLogicType type;
    bool on;
    float slow;
  };

  void Schedule(TrapSwitch change, float delay);
  Routine TrapCoroutine(TrapSwitch change, float delay);
  void Apply(const TrapSwitch& change);

  Link<UnitControllerSkelvane> unit_;
  engine::Map<TrapLogicType, int32_t> trapsEffects_;  // how many traps of each type hold it
  engine::Map<TrapLogicType, Routine> trapsEffectsCoroutinesIn_, trapsEffectsCoroutinesOut_;
};

}  // namespace Morvik
