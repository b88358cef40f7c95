#pragma once

#include <string>
#include <vector>

#include "data/records/DataCollectionOf.h"
#include "world/maps/DataSceneBase.h"
#include "world/maps/WeightRotation.h"

namespace Morvik {

// The player's maps, and the choice of the next one.
class DataScenesBase : public DataCollectionOf<DataSceneBase, ReferenceType::Scenes> {
 public:
  // Not saved. A map stays in its rotation even when it is no longer available.
  engine::Map<MapType, WeightRotation> rotations;

  // The next map of a kind; with one of these reference ids, unless the list is empty.
  DataSceneBase* GetRandom(MapType mapType, const std::vector<std::string>& availables = {});
  // Any map at all.
  DataSceneBase* Random();
};

}  // namespace Morvik
