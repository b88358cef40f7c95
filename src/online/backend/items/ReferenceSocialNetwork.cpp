#include "online/backend/items/ReferenceSocialNetwork.h"

namespace Morvik {

void ReferenceSocialNetwork::Keys(RecordKeys& keys) {
  ReferenceIcon::Keys(keys);
  keys("url", url);
  keys("reward", reward);
}

void ReferenceSocialNetwork::Describe(engine::Type& type) {
  type.Field("url", &ReferenceSocialNetwork::url);
  type.Field("reward", &ReferenceSocialNetwork::reward);
}
ENGINE_TYPE(ReferenceSocialNetwork)
ENGINE_TYPE(ReferenceSocialNetworks)

}  // namespace Morvik
