#pragma once

#include <string>

#include "engine/objects/Map.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"

namespace Morvik {

class IBuffInfo;
class SimpleBuff;
class UnitControllerSkelvane;

// The icons that tell the player what works on his unit. Only the own unit has them: on any other, all of
// this does nothing.
class UnitBuffs {
 public:
  explicit UnitBuffs(UnitControllerSkelvane* unit);

  // Finds the buff, or makes and announces it.
  bool TryGetBuff(const std::string& id, bool autoCreate, IBuffInfo*& buff);
  // None when there is no such buff to switch.
  IBuffInfo* ActivateBuff(const std::string& id, bool activate, bool negative);
  // Shows it for so many seconds; a running timer starts again only with `restart`.
  void ActivateBuff(const std::string& id, float duration, bool negative, bool restart);
  // Shows it, filled to that share, for as long as the share is above 0.
  void ShowLevel(const std::string& id, float level, bool negative);
  // The unit leaves, and its icons with it.
  void Drop();

 private:
  Routine BuffCoroutine(std::string id, float duration, bool negative);

  Link<UnitControllerSkelvane> unit_;
  engine::Map<std::string, Ref<SimpleBuff>> buffs_;
  engine::Map<std::string, Routine> buffsCoroutines_;
};

}  // namespace Morvik
