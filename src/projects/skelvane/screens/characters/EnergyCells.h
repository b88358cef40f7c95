#pragma once

#include <algorithm>
#include <string>

#include "engine/maths/Color.h"

namespace Morvik {

// How a character's energy, from 0 to 1, is shown in a row of cells.
class EnergyCells {
 public:
  EnergyCells(float energy, size_t count) : cells_(energy * static_cast<float>(count)), count_(count) {}

  bool IsFull(size_t cell) const { return static_cast<float>(cell + 1) <= cells_; }
  // From 0 to 1.
  float Fill(size_t cell) const { return std::clamp(cells_ - static_cast<float>(cell), 0.0f, 1.0f); }
  // The colour scheme has one colour for each cell, named by the prefix and the cell's index.
  engine::Color Color(const std::string& prefix, const engine::Color& fallback) const;

 private:
  float cells_;
  size_t count_;
};

}  // namespace Morvik
