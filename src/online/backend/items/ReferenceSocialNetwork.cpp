/*
 * Registers the page type and its collection with the engine, and describes the fields url and
 * reward.
 */
#include "online/backend/items/ReferenceSocialNetwork.h"

namespace Morvik {

void ReferenceSocialNetwork::Describe(engine::Type& type) {
  type.Stored("url", &ReferenceSocialNetwork::url);
  type.Stored("reward", &ReferenceSocialNetwork::reward);
}
ENGINE_TYPE(ReferenceSocialNetwork)
ENGINE_TYPE(ReferenceSocialNetworks)

}  // namespace Morvik
