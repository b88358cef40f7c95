#include "economy/resources/DataResources.h"

namespace Morvik {

void DataResources::Init() {
  DataCollection::Init();
  if (!Reference()) return;
  // Only now all sources are there, wherever they stand in the file.
  for (DataResource* resource : ItemsOf<DataResource>()) resource->FollowSources();
}

}  // namespace Morvik
