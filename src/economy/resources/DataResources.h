/*
 * Ties the player's resource records to their reference table, and lets each record follow its
 * sources once the base collection is initialised.
 */
#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/resources/DataResource.h"
#include "economy/resources/ReferenceResources.h"

namespace Morvik {

// All resources of the player.
class DataResources : public DataCollectionOf<DataResource, ReferenceType::Resources> {
 public:
  ReferenceResources* Reference() override { return As<ReferenceResources>(DataCollection::Reference()); }
  void Init() override;
};

}  // namespace Morvik
