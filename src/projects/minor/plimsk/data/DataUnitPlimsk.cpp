/*
 * Keeps which skins the player owns and which one he wears, and counts the completed boards by
 * which skins are earned. Changes to either are announced with Send.
 */
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/profile/ProfileBase.h"

namespace Morvik {

// The default skin begins both owned and worn.
void DataUnitPlimsk::SetDefaults() { isCurrent_ = isOwn_ = Reference()->IsDefault(); }

void DataUnitPlimsk::SetOwn() {
  isOwn_ = true;
  Send();
}

void DataUnitPlimsk::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("isCurrent", isCurrent_);
  keys("isOwn", isOwn_);
  // Once all were free to choose, and nobody owned what he wore.
  if (keys.IsReading() && isCurrent_) isOwn_ = true;
}

DataUnitPlimsk* DataUnitsPlimsk::Current() {
  for (DataUnitPlimsk* skin : ItemsOf<DataUnitPlimsk>()) {
    if (skin->IsCurrent()) return skin;
  }
  // Callers must expect null, when no skin is worn.
  return nullptr;
}

int64_t DataUnitsPlimsk::PaintedBoards() {
  const auto boards = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->ItemsOf<DataLevel>();
  return std::ranges::count_if(boards, &DataLevel::Completed);
}

void DataUnitsPlimsk::SetCurrent(DataUnitPlimsk* skin) {
  // Goes through all skins, so the former one is taken off; null takes off each. Send follows the
  // loop, when the choice is complete.
  for (DataUnitPlimsk* other : ItemsOf<DataUnitPlimsk>()) other->SetCurrent(other == skin);
  Send();
  ProfileBase::SaveCurrentSoon();
}

}  // namespace Morvik
