#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

// An entry of a catalogue that has models.
class IPrefabEntity : public virtual engine::Interface {
 public:
  // The names of its templates for the hub and for battle.
  virtual std::string PrefabBase() = 0;
  virtual std::string PrefabBattle() = 0;
  // Where they stand, below the folder of the models.
  virtual std::string Subfolder() = 0;
};

}  // namespace Morvik
