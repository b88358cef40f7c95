/*
 * Keeps the progress of a plant as a level and a mask of the parts found for the next one.
 * UpgradeAt sets a bit, and CheckLevel raises the level and clears the mask once all bits are
 * there. FindPart adds the random choice, a record of the state before, and gems for duplicates.
 */
#include "projects/farm/data/plants/DataPlant.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/IPrice.h"
#include "economy/resources/DataResource.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "projects/farm/data/plants/FoundPart.h"

namespace Morvik {

namespace {

constexpr int32_t partsOfLock = 4;
// With four parts this is 16 - 1 = 15, the four lowest bits.
constexpr int64_t openLock = (1 << partsOfLock) - 1;
// For a part that the plant had already.
constexpr double gemsForDuplicate = 3;

}  // namespace

Morvik::PlantType DataPlant::PlantType() {
  ReferencePlant* reference = Reference();
  return reference ? reference->plantType : Morvik::PlantType::None;
}

int32_t DataPlant::PartsCount() {
  ReferencePlants* tables = CRef();
  if (!Unlocked() || !tables) return partsOfLock;
  return tables->plantLevelsPartsCount.at(level_);
}

bool DataPlant::IsAtLastLevel() {
  ReferencePlants* tables = CRef();
  if (!Unlocked() || !tables) return false;
  // The shorter table sets the end: with six entries in both, level 5 is the last, as 5 + 1 >= 6.
  return level_ + 1 >=
         std::min(std::ssize(tables->plantLevelsPartsCount), std::ssize(tables->plantLevelsProfitBonuses));
}

// Finding parts

int32_t DataPlant::GetRandomUpgradable(bool fromAll, bool& duplicate) {
  const bool isLast = IsAtLastLevel();
  std::vector<int32_t> parts;
  for (int32_t part = 0; part < PartsCount(); part++) {
    // With a mask of 5, binary 0101, and four parts, only parts 1 and 3 are missing.
    if (fromAll || isLast || !(unlockState_ >> part & 1)) parts.push_back(part);
  }
  const int32_t part = ExtensionMethods::GetAtRandom(std::as_const(parts));
  duplicate = isLast || unlockState_ >> part & 1;
  return part;
}

void DataPlant::UpgradeAt(int32_t part) {
  if (IsAtLastLevel() || unlockState_ >> part & 1) return;
  unlockState_ |= int64_t{1} << part;
  // Runs before the event: when the last part is found, listeners of OnPartUnlocked see the new
  // level and an empty mask, and OnLevelUp has already fired.
  CheckLevel();
  OnPartUnlocked();
  Send();
}

void DataPlant::UpgradeNTimes(int64_t count) {
  bool duplicate = false;
  for (int64_t i = 0; i < count && !IsAtLastLevel(); i++) UpgradeAt(GetRandomUpgradable(false, duplicate));
}

FoundPart* DataPlant::FindPart(bool fromAll) {
  auto* found = New<FoundPart>();
  // Must be copied before UpgradeAt, which can raise the level and clear the mask.
  found->levelBefore = level_;
  found->unlockStateBefore = unlockState_;
  found->part = GetRandomUpgradable(fromAll, found->duplicate);
  UpgradeAt(found->part);
  if (found->duplicate) {
    if (auto* gems = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gems"))
      gems->Increment(gemsForDuplicate);
  }
  return found;
}

void DataPlant::ForceUnlock() {
  engine::Log::Info("Force");
  unlockState_ = openLock;
  CheckLevel();
}

bool DataPlant::Reward(IPrice* price, IPayer* payer, int64_t count) {
  const int64_t parts = engine::Maths::ToInt64(price->GetAmount(payer, count));
  // Missing parts come first. At the last level each part is a duplicate, so five of them pay 15
  // gems.
  for (int64_t i = 0; i < parts; i++) FindPart(false);
  return true;
}

// Levels

void DataPlant::CheckLevel() {
  // There may be more than all: a level may have had more parts when it was saved.
  const int64_t all = (int64_t{1} << PartsCount()) - 1;
  // Extra bits are ignored: a mask of 31 is complete for four parts, as 31 & 15 = 15.
  if (IsAtLastLevel() || (unlockState_ & all) != all) return;
  level_++;
  ReferencePlant* reference = Reference();
  engine::Log::Info(engine::Text::Format("levelup {0}", reference ? reference->name : ReferenceId()));
  unlockState_ = 0;
  UpdateProfitsLevelBonus();
  Send();
  OnLevelUp();
}

void DataPlant::UpdateProfitsLevelBonus() {
  ReferencePlants* tables = CRef();
  // The table holds the increase, so an entry of 0.5 gives a factor of 1.5.
  profitsLevelBonus_ = Unlocked() && tables ? tables->plantLevelsProfitBonuses.at(level_) + 1 : 0;
}

void DataPlant::SetDefaults() {
  if (ReferencePlant* reference = Reference()) unlockState_ = reference->unlockState;
  // A plant whose reference starts with all four bits, 15, is unlocked at once.
  CheckLevel();
}

void DataPlant::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("availability", unlockState_);
  keys("level", level_);
  if (!keys.IsReading()) return;
  // The tables may have become shorter since it was saved.
  if (ReferencePlants* tables = CRef()) {
    // Keeps the index within the table of parts: with six entries a saved level 8 becomes 5. The
    // lower bound of -1 lets a locked plant stay locked.
    level_ = std::clamp<int32_t>(level_, -1, static_cast<int32_t>(tables->plantLevelsPartsCount.size()) - 1);
  }
  CheckLevel();
  // Needed even after CheckLevel, which updates the bonus only when the level rises.
  UpdateProfitsLevelBonus();
}

}  // namespace Morvik
