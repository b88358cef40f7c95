#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/IStatic.h"

namespace Morvik {

enum class DeviceLanguage : int32_t;

class ILocalization : public virtual IStatic {
 public:
  // Whether the current language has a text for the key, and that text, which may be empty.
  virtual bool TryLocalize(const std::string& key, std::string& value) = 0;
  // Those that the player may choose.
  virtual std::vector<DeviceLanguage>& GetAvailableLanguages() = 0;
  // Stores it as the player's choice. Whoever has made none follows his device.
  virtual void SetSystemLanguage(DeviceLanguage language) = 0;
  virtual DeviceLanguage CurrentLanguage() = 0;
  // For lists that open at the current language, which isn't a choice.
  void SwitchTo(DeviceLanguage language) {
    if (language != CurrentLanguage()) SetSystemLanguage(language);
  }
};

}  // namespace Morvik
