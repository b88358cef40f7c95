/*
 * Keeps a farm's level under the key "level" and calls Send after each SetLevel.
 */
#include "projects/minor/wendrake/farm/DataFarmResque.h"

namespace Morvik::WENDRAKE {

void DataFarmResque::SetLevel(int64_t level) {
  level_ = level;
  Send();
}

void DataFarmResque::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("level", level_);
}

}  // namespace Morvik::WENDRAKE
