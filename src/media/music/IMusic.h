#pragma once

#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

class IMusic : public virtual IStatic {
 public:
  // A kind of music, such as "menu", "slow" or "fast".
  virtual void Play(const std::string& placement) = 0;
};

}  // namespace Morvik
