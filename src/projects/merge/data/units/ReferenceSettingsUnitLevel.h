#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "projects/merge/data/units/CaseItemGenerationSettings.h"

namespace Morvik {

// How the game is tuned for a player whose best unit has a certain level.
class ReferenceSettingsUnitLevel : public Reference {
 public:
  int64_t maxUnitLevel = 1;                                 // that level
  std::vector<Ref<CaseItemGenerationSettings>> casesUsual;  // what usual and golden boxes hold
  std::vector<Ref<CaseItemGenerationSettings>> casesGold;
  int64_t usualTimer = 20;      // seconds between usual boxes
  int64_t fastBuyLevel = 1;     // of the unit that the button for fast purchases sells
  bool generatorActive = true;  // boxes come at all
  bool randomBonusActive = true;

  int64_t Level() const { return maxUnitLevel; }
  int64_t UsualTimer() const { return usualTimer; }
  int64_t FastBuyLevel() const { return fastBuyLevel; }
  bool GeneratorEnabled() const { return generatorActive; }
  bool RandomBonusEnabled() const { return randomBonusActive; }
  // Draws what a box holds, by weight; null from an empty table.
  CaseItemGenerationSettings* Generate(bool gold);

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceSettingsUnitLevels
    : public ReferenceCollectionOf<ReferenceSettingsUnitLevel, ReferenceType::LevelSettings> {
 public:
  // The entry for this level, else the one for level 1. Of two with the same level the later one counts.
  ReferenceSettingsUnitLevel* OfLevel(int64_t level);
  const engine::Map<int64_t, Ref<ReferenceSettingsUnitLevel>>& ItemsByLevel();

 private:
  engine::Map<int64_t, Ref<ReferenceSettingsUnitLevel>> itemsByLevel_;
};

}  // namespace Morvik
