#pragma once

#include "projects/skelvane/data/profile/ReferenceSceneSkelvane.h"
#include "world/maps/DataScenesBase.h"

namespace Morvik {

// The player's record of a map of the hunt.
class DataSceneSkelvane : public DataSceneBase {
 public:
  ReferenceSceneSkelvane* Reference() override { return As<ReferenceSceneSkelvane>(Data::Reference()); }
};

class DataScenesSkelvane : public DataCollectionOf<DataSceneSkelvane, ReferenceType::Scenes, DataScenesBase> {
 public:
  ReferenceScenesSkelvane* Reference() override {
    return As<ReferenceScenesSkelvane>(DataCollection::Reference());
  }
};

}  // namespace Morvik
