#pragma once

#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

class IPickUpSettings;

class IPickUpStorage : public virtual IStatic {
 public:
  // None for an unknown name.
  virtual IPickUpSettings* GetSettings(const std::string& name) = 0;
};

}  // namespace Morvik
