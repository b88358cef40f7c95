#include "projects/minor/plimsk/data/DataLevelPlimsk.h"

namespace Morvik {

void DataLevelPlimsk::Keys(RecordKeys& keys) {
  DataLevel::Keys(keys);
  keys("perfect", isPerfect_);
}

}  // namespace Morvik
