#pragma once

#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

class IItemTutorial;

class ITutorial : public virtual IStatic {
 public:
  // Also when there is no tutorial.
  virtual bool IsComplete() = 0;
  // The elements at which steps point.
  virtual void AddTutorialItem(IItemTutorial* item) = 0;
  virtual void RemoveTutorialItem(IItemTutorial* item) = 0;
  virtual IItemTutorial* GetTutorialItem(const std::string& id) = 0;
};

}  // namespace Morvik
