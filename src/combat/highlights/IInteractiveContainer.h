#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

class IInteractiveBehaviour;
class IInteractiveReactor;

// Knows a shooter's interactive behaviours and their reactors.
class IInteractiveContainer : public virtual IStatic {
 public:
  // Tells its subscribers UsedReactor [id, player].
  virtual void UsedReactor(int32_t id, int32_t playerId) = 0;
  // Gives it the next number, from 0.
  virtual void AddReactor(IInteractiveReactor* reactor) = 0;
  virtual void RemoveReactor(IInteractiveReactor* reactor) = 0;
  virtual void AddInteractive(IInteractiveBehaviour* interactive) = 0;
  virtual void RemoveInteractive(IInteractiveBehaviour* interactive) = 0;
};

}  // namespace Morvik
