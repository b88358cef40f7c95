/*
 * Adds the rooms to the keys that a department's record has from Data.
 */
#include "data/office/DataDepartment.h"

namespace Morvik {

void DataDepartment::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  rooms_->StandUnder("rooms", keys);
}

}  // namespace Morvik
