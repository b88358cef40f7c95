#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

class UnitControllerSkelvane;

// On a character's model: passes the two animation events of a pickaxe swing to the unit.
class EventsReceiver : public BehaviourBase {
 public:
  // The unit sets itself when its model has loaded.
  UnitControllerSkelvane* Controller();
  void SetController(UnitControllerSkelvane* controller);
  bool CheckController() { return Controller() != nullptr; }
  // The swing begins, and it lands.
  void BeginStrike();
  void DoHit();

  static void Describe(engine::Type& type);

 private:
  Link<UnitControllerSkelvane> controller_;
};

}  // namespace Morvik
