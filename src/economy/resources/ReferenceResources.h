#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceCollectionOf.h"
#include "economy/resources/ReferenceResource.h"

namespace Morvik {

// All resources of a game.
class ReferenceResources : public ReferenceCollectionOf<ReferenceResource, ReferenceType::Resources> {
 public:
  // Ids that the player's panel shows; without any, it shows each visible resource.
  std::vector<std::string> defaultFilter;
  // The same while a shop is open.
  std::vector<std::string> filterShops;

  const std::vector<std::string>& DefaultFilter() const { return defaultFilter; }
  const std::vector<std::string>& FilterShops() const { return filterShops; }
  ReferenceResources* Clone() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
