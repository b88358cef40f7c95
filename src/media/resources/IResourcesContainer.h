#pragma once

#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class IResource;

// Makes copies of numbered resources: effects, sounds, shells, hideouts.
class IResourcesContainer : public virtual engine::Interface {
 public:
  virtual std::vector<Ref<IResource>> Resources() = 0;
};

}  // namespace Morvik
