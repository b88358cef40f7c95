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

}  // namespace Morvik
