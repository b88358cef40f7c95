/*
 * Looks the farm up on the first request and keeps the link for later ones.
 */
#include "projects/farm/board/WindowFarm.h"

#include "engine/objects/Type.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

DataFarm* WindowFarm::Farm() {
  if (!farm_) farm_ = GetDatas<DataFarm>(ReferenceType::Farm);
  return farm_;
}

ENGINE_TYPE(WindowFarm)

}  // namespace Morvik
