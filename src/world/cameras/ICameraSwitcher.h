#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

class ICamera;

class ICameraSwitcher : public virtual IStatic {
 public:
  // A main camera also becomes the current one.
  virtual void AddCamera(ICamera* camera) = 0;
  virtual void RemoveCamera(ICamera* camera) = 0;
};

}  // namespace Morvik
