/*
 * Adds the grade to the keys that Data gives a workplace.
 */
#include "data/office/DataWorkplace.h"

namespace Morvik {

void DataWorkplace::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("grade", grade_);
}

}  // namespace Morvik
