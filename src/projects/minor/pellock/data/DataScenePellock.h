#pragma once

#include "projects/minor/pellock/data/ReferenceScenePellock.h"
#include "world/maps/DataScenesBase.h"

namespace Morvik::PELLOCK {

class DataScenePellock : public DataSceneBase {
 public:
  ReferenceScenePellock* Reference() override { return As<ReferenceScenePellock>(Data::Reference()); }
};

// The towns in the order in which they are played. After the last one, those from the start of the cycle on
// come again.
class DataScenesPellock : public DataCollectionOf<DataScenePellock, ReferenceType::Scenes, DataScenesBase> {
 public:
  int64_t Current = 0;  // how many were played; not saved

  DataScenePellock* CurrentLevel();
};

}  // namespace Morvik::PELLOCK
