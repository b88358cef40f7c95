/*
 * Describes the settings of a plant and the tables shared by all plants to the type system, and
 * checks that the tables fit together. DataPlant uses a level as an index into them, so tables of
 * different lengths would leave some level without its entry. Each failed check adds its own
 * fault, so several can be reported in one pass.
 */
#include "projects/farm/data/plants/ReferencePlant.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "projects/farm/data/plants/PlantRarity.h"

namespace Morvik {

void ReferencePlant::Describe(engine::Type& type) {
  type.Field("plantType", &ReferencePlant::plantType);
  type.Stored("seedsDensity", &ReferencePlant::seedsDensity);
  type.Stored("fenceType", &ReferencePlant::fenceType);
  type.Stored("harvestType", &ReferencePlant::harvestType);
  type.Stored("seedsAnimation", &ReferencePlant::seedsAnimation);
  type.Stored("seedsAnimationSpeed", &ReferencePlant::seedsAnimationSpeed);
  type.Stored("seedsAnimationPower", &ReferencePlant::seedsAnimationPower);
  type.Stored("seedsScale", &ReferencePlant::seedsScale);
  type.Stored("rarity", &ReferencePlant::rarity);
  type.Stored("group", &ReferencePlant::group);
  type.Stored("setup", &ReferencePlant::setup);
  type.Stored("water", &ReferencePlant::water);
  // The mask of parts that a new plant starts with; DataPlant::SetDefaults copies it and may
  // unlock the plant right away.
  type.Stored("unlockState", &ReferencePlant::unlockState);
  type.Stored("soundHarvest", &ReferencePlant::soundHarvest);
}

ENGINE_TYPE(ReferencePlant)

void ReferencePlants::CheckTables(engine::Faults& faults) {
  const size_t levels = plantLevelsPartsCount.size();
  // The tables may be longer than plantLevelsCount but must equal one another: a count of 5 with
  // six entries in each passes. The maximum with 1 rules out empty tables, and keeps a negative
  // count from turning into a huge unsigned number.
  if (levels < static_cast<size_t>(std::max(plantLevelsCount, 1)) ||
      plantLevelsProfitBonuses.size() != levels || plantLevelsIcons.size() != levels) {
    faults.push_back("Each level of a plant needs a number of parts, a bonus and an icon");
  }
  // The parts that are found already have the colour of the next level.
  if (plantLevelsColors.size() != levels + 1 || plantLevelsColorsBorder.size() != levels + 1)
    faults.push_back("The levels of plants need one colour more than there are levels");
  // Counts the entries of the enum itself, so a new rarity calls for a new colour here.
  if (plantRaritiesColors.size() != engine::EnumOf<PlantRarity>().Entries().size())
    faults.push_back("Each rarity of plants needs a colour");
  // Equal neighbours and empty tables pass; only a step down is a fault.
  if (!std::ranges::is_sorted(plantCountProfitMods) || !std::ranges::is_sorted(plantCountIntervalsMods))
    faults.push_back("The numbers of seeds must ascend");
}

void ReferencePlants::Describe(engine::Type& type) {
  type.Field("plantCountProfitMods", &ReferencePlants::plantCountProfitMods);
  type.Field("plantCountIntervalsMods", &ReferencePlants::plantCountIntervalsMods);
  type.Field("plantLevelsCount", &ReferencePlants::plantLevelsCount);
  type.Field("plantLevelsPartsCount", &ReferencePlants::plantLevelsPartsCount);
  type.Field("plantLevelsIcons", &ReferencePlants::plantLevelsIcons);
  type.Field("plantLevelsColors", &ReferencePlants::plantLevelsColors);
  type.Field("plantLevelsColorsBorder", &ReferencePlants::plantLevelsColorsBorder);
  type.Field("plantRaritiesColors", &ReferencePlants::plantRaritiesColors);
  type.Field("fencesSprites", &ReferencePlants::fencesSprites);
  type.Field("plantLevelsProfitBonuses", &ReferencePlants::plantLevelsProfitBonuses);
  // Ties the check to the type, next to the fields that it compares.
  type.Rule<&ReferencePlants::CheckTables>();
}

ENGINE_TYPE(ReferencePlants)

}  // namespace Morvik
