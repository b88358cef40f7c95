#pragma once

#include <string>
#include <vector>

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "engine/maths/Color.h"
#include "projects/farm/data/plants/FenceType.h"
#include "projects/farm/data/plants/HarvestType.h"
#include "projects/farm/data/plants/PlantType.h"
#include "projects/farm/data/plants/SeedsImageAnimation.h"
#include "projects/farm/data/plants/SeedsImageDensity.h"

namespace Morvik {

// A kind of crop or animal.
class ReferencePlant : public Reference {
 public:
  Morvik::PlantType plantType = Morvik::PlantType::None;
  // How its pictures are laid out on a plot, and how they move.
  SeedsImageDensity seedsDensity = SeedsImageDensity::None;
  FenceType fenceType = FenceType::None;
  HarvestType harvestType = HarvestType::None;
  SeedsImageAnimation seedsAnimation = SeedsImageAnimation::None;
  double seedsAnimationSpeed = 1;
  double seedsAnimationPower = 1;
  double seedsScale = 1;
  // A PlantRarity.
  int64_t rarity = 1;
  // Of the plots that offer it.
  int64_t group = 0;
  bool setup = false;
  // It grows in water.
  bool water = false;
  // The parts that the player has from the start, as bits. All four unlock it.
  int64_t unlockState = 0;
  // Played when a plot of it is collected.
  int32_t soundHarvest = -1;

  Morvik::PlantType PlantType() const { return plantType; }
  double SpriteAnimationPower() const { return seedsAnimationPower; }

  static void Describe(engine::Type& type);
};

// All of them, with the tables that they share. The index of a table is the level of a plant, or its rarity.
class ReferencePlants : public ReferenceCollectionOf<ReferencePlant, ReferenceType::Plants> {
 public:
  // Numbers of seeds on a plot, ascending. Each doubles its earnings, or halves its interval.
  std::vector<int32_t> plantCountProfitMods;
  std::vector<int32_t> plantCountIntervalsMods;
  // As many as the crops window shows.
  int32_t plantLevelsCount = 5;
  // What it takes to leave a level.
  std::vector<int32_t> plantLevelsPartsCount;
  std::vector<std::string> plantLevelsIcons;
  std::vector<engine::Color> plantLevelsColors;
  std::vector<engine::Color> plantLevelsColorsBorder;
  std::vector<engine::Color> plantRaritiesColors;
  std::vector<std::string> fencesSprites;
  // 0.5 is half as much again.
  std::vector<float> plantLevelsProfitBonuses;

  const std::vector<float>& PlantLevelsProfitBonuses() const { return plantLevelsProfitBonuses; }

  static void Describe(engine::Type& type);

 private:
  void CheckTables(engine::Faults& faults);
};

}  // namespace Morvik
