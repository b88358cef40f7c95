#pragma once

#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

class IWeaponData;

class IWeaponStorage : public virtual IStatic {
 public:
  // None, and an error, for an unknown name.
  virtual IWeaponData* GetSettings(const std::string& name) = 0;
};

}  // namespace Morvik
