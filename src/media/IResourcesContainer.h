#pragma once

#include <vector>

#include "engine/Object.h"
#include "engine/Ref.h"

namespace Morvik {

class IResource;

// Makes copies of numbered resources: effects, sounds, shells, hideouts.
class IResourcesContainer : public virtual engine::Interface {
 public:
  virtual std::vector<Ref<IResource>> Resources() = 0;
};

}  // namespace Morvik
