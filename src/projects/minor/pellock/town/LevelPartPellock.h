#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Morvik::PELLOCK {

// Marks the pieces of a level.
class LevelPartPellock : public engine::Component {
 public:
  std::string accident;  // the key of a text that says who hits the cars here

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::PELLOCK
