#pragma once

#include <string>

#include "data/references/ReferenceIcon.h"

namespace Morvik {

// A record with a picture and a name for players.
class ReferenceName : public ReferenceIcon {
 public:
  // A text key.
  std::string name;

  virtual std::string Name() { return name; }
  virtual void SetName(const std::string& key) { name = key; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
