/*
 * Reads a plant's level and found parts, either as they are now or as they were before a find.
 */
#include "projects/farm/board/PlantProgress.h"

#include "projects/farm/data/plants/DataPlant.h"
#include "projects/farm/data/plants/FoundPart.h"

namespace Morvik {

PlantProgress PlantProgress::Of(DataPlant* plant) {
  return {plant->Level(), plant->UnlockState(), plant->PartsCount()};
}

PlantProgress PlantProgress::Before(DataPlant* plant, const FoundPart& found) {
  PlantProgress progress{found.levelBefore, found.unlockStateBefore};
  // A locked plant has no level to look up, as -1 is no index, so it keeps the default of 4.
  if (!progress.IsLocked()) progress.partsCount = plant->CRef()->plantLevelsPartsCount.at(found.levelBefore);
  return progress;
}

int32_t PlantProgress::FoundCount() const {
  int32_t count = 0;
  for (int32_t part = 0; part < partsCount; part++) count += HasPart(part);
  return count;
}

}  // namespace Morvik
