#pragma once

#include <string>

#include "core/services/IStatic.h"

namespace engine {
class Dictionary;
}

namespace Morvik {

class IAnalytics : public virtual IStatic {
 public:
  // Values that all events share are added to the dictionary.
  virtual void SendEvent(const std::string& eventName, engine::Dictionary* data) = 0;
  // For those who count adverts apart.
  virtual void SendADS(const std::string& eventName, engine::Dictionary* data) = 0;
  // Delivers what was held back.
  virtual void SendBuffer() = 0;
};

}  // namespace Morvik
