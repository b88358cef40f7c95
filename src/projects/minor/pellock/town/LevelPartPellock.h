#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Morvik::PELLOCK {

// Marks the pieces of a level.
class LevelPartPellock : public engine::Component {
 public:
  // The key of a text that says who hits the cars here. With "_ahead" it is for a car that was out of sight.
  std::string accident;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::PELLOCK
