#pragma once

#include "media/resources/IResource.h"

namespace Morvik {

// An entry in the list of a ResourcesContainer.
class Resource : public engine::Object, public virtual IResource {
 public:
  int32_t id = 0;
  std::string resource;  // below the container's folder

  int32_t ID() override { return id; }
  std::string Path() override { return resource; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
