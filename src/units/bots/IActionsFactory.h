#pragma once

#include "core/services/IStatic.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class AIActionBase;
class IAI;
class IInteractive;
class IUnitController;

// Makes the actions of bots. Times are seconds; a follow with a negative one goes on until it arrives.
class IActionsFactory : public virtual IStatic {
 public:
  // [AIAction, IAI] and for Rest [time], Movement [point, stop distance], Patrol [Way, start index, reverse],
  // Follow [Transform, time], Search [time, enemy]. None for other kinds.
  virtual AIActionBase* CreateAction(const Params& parameters) = 0;
  virtual AIActionBase* CreateFollow(IUnitController* pController, IAI* ai, float time) = 0;
  virtual AIActionBase* CreateFollow(engine::Transform* transform, IAI* ai, float time, float distance) = 0;
  // Begins to search after the time.
  virtual AIActionBase* CreateSearch(bool enemy, float time, IAI* ai) = 0;
  virtual AIActionBase* CreateUse(IAI* ai, IInteractive* interactive, float time) = 0;
};

}  // namespace Morvik
