#pragma once

#include <string>

#include "data/saves/Saves.h"

namespace Morvik {

// Can also keep them all in one file of its own.
class JSONSaves : public Saves {
 public:
  void Save() override;
  void Load() override;
  static std::string FullPath();
};

}  // namespace Morvik
