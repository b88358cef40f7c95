#pragma once

#include "engine/objects/Object.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class IDamageProcessor;
class ISettingsContainer;
class IUnitController;

// Who has touched a trap. All but the collider may be none.
struct TrapContact {
  IUnitController* victim = nullptr;
  IDamageProcessor* hitPoints = nullptr;
  engine::Collider* collider = nullptr;
  ISettingsContainer* settings = nullptr;  // of the trap
  IUnitController* owner = nullptr;        // of the trap
};

// One thing that a trap does.
class ITrapLogic : public virtual engine::Interface {
 public:
  virtual void OnEnter(const TrapContact& contact) = 0;
  virtual void OnExit(const TrapContact& contact) = 0;
  // The trap is gone.
  virtual void OnDestroy(ISettingsContainer* settings) = 0;
};

}  // namespace Morvik
