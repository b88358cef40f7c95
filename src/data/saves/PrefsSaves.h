#pragma once

#include "data/saves/Saves.h"

namespace Morvik {

// Keeps them in the device's preferences.
class PrefsSaves : public Saves {
 public:
  void Save() override;
  void Load() override;
};

}  // namespace Morvik
