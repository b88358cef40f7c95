#pragma once

#include <string>

#include "data/references/ReferenceName.h"

namespace Morvik {

// A record with a picture, a name and a template.
class Reference : public ReferenceName {
 public:
  // A resource path.
  std::string prefab;

  const std::string& Prefab() const { return prefab; }
  void SetPrefab(const std::string& path) { prefab = path; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
