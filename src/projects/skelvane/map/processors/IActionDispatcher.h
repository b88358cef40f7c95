#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

class IManagedActionObject;
class IManagedDependentActionObject;

// The registry of a map's mini-games.
class IActionDispatcher : public virtual IStatic {
 public:
  // It and the managed processors write debug lines.
  virtual bool DebugEnabled() = 0;
  virtual void AddManagedObject(IManagedActionObject* obj) = 0;
  // Of two with one type the first counts.
  virtual void AddDependentObject(IManagedDependentActionObject* obj) = 0;
};

}  // namespace Morvik
