#pragma once

#include <cstdint>

namespace Morvik {

class DataPlant;
class FoundPart;

// How far a plant is, now or before a part was found.
struct PlantProgress {
  int32_t level = -1;  // -1: locked
  int64_t parts = 0;   // that are found, as bits
  int32_t partsCount = 4;

  static PlantProgress Of(DataPlant* plant);
  static PlantProgress Before(DataPlant* plant, const FoundPart& found);

  bool IsLocked() const { return level < 0; }
  bool IsCompleted() const { return level >= 0 && parts == 0; }
  bool HasPart(int32_t part) const { return (parts >> part & 1) != 0; }
  int32_t FoundCount() const;
};

}  // namespace Morvik
