#include "projects/minor/plimsk/data/DataLevelPlimsk.h"

#include <algorithm>

namespace Morvik {

void DataLevelPlimsk::Keys(RecordKeys& keys) {
  DataLevel::Keys(keys);
  keys("perfect", isPerfect_);
}

DataLevel* DataLevelsPlimsk::FirstUnpainted() {
  const auto levels = ItemsOf<DataLevel>();
  const auto first = std::ranges::find_if_not(levels, &DataLevel::Completed);
  return first != levels.end() ? *first : nullptr;
}

int64_t DataLevelsPlimsk::CountPainted() {
  return std::ranges::count_if(ItemsOf<DataLevel>(), &DataLevel::Completed);
}

// The game may have been closed at the result of the last board, before it went on to an unpainted one.
void DataLevelsPlimsk::Load(engine::Dictionary* dictionary) {
  DataLevels::Load(dictionary);
  DataLevel* unpainted = FirstUnpainted();
  if (unpainted && Current() >= std::ssize(Items())) SetCurrent(unpainted->Reference()->Order());
}

}  // namespace Morvik
