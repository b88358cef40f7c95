#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Something that stands after each attempt as it did before.
class IRestorable : public virtual engine::Interface {
 public:
  virtual void SaveData() = 0;
  virtual void RestoreData() = 0;
};

}  // namespace Morvik
