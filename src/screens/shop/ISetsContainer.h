#pragma once

#include <vector>

#include "core/services/IStatic.h"

namespace Morvik {

class ICloakSet;

// The sets of a shooter's wardrobe.
class ISetsContainer : public virtual IStatic {
 public:
  virtual std::vector<Ref<ICloakSet>>& Sets() = 0;
};

}  // namespace Morvik
