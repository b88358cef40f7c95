#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

// What requirements read of the player's record of a quest.
class IQuestProgress : public virtual engine::Interface {
 public:
  // The grade that it is at, and what has been counted.
  virtual int64_t Level() = 0;
  virtual double Amount() = 0;
  // What a grade asks for; nothing when the quest has no such grade, or no reference.
  virtual std::optional<double> AmountOfGrade(int64_t level) = 0;
};

}  // namespace Morvik
