#pragma once

#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

class ICage;
class IDamageProcessor;

// Knows the cages of the map. Inside a component write `class ICagesDispatcher`, since the getter has its
// name.
class ICagesDispatcher : public virtual IStatic {
 public:
  virtual void AddObject(ICage* cage) = 0;
  virtual void RemoveObject(ICage* cage) = 0;
  // The one that holds this unit, or none.
  virtual ICage* GetMyCage(IDamageProcessor* unit) = 0;
  // A random one, if possible with nobody near; none when all are taken.
  virtual ICage* GetFreeCage() = 0;
  // None for an unknown id.
  virtual ICage* GetByID(const std::string& id) = 0;
};

}  // namespace Morvik
