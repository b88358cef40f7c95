#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class Settings;

// An entry of a catalogue that takes stats into battle.
class IBattleEntity : public virtual engine::Interface {
 public:
  virtual Morvik::Settings* Settings() = 0;
};

}  // namespace Morvik
