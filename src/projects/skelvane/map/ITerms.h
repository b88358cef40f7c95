#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

// Beside something that can be had only on terms that change, such as a price or opening hours.
class ITerms : public virtual engine::Interface {
 public:
  // What the player lacks, as the ending of the texts for that: with ".coins", "quests.funicular.ui.coins"
  // comes before "quests.funicular.ui". Empty while he can have it.
  virtual std::string Lack() = 0;
  // In how many seconds the terms change by themselves.
  virtual float Wait() = 0;
  // Writes the terms into such a text.
  virtual std::string Fill(const std::string& text) = 0;
};

}  // namespace Morvik
