/*
 * Adds the workplaces and the bought mark to a room's keys.
 */
#include "data/office/DataRoom.h"

namespace Morvik {

void DataRoom::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  workplaces_->StandUnder("workplaces", keys);
  keys("bought", bought_);
}

}  // namespace Morvik
