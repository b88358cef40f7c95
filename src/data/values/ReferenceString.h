#pragma once

#include "data/references/ReferenceBase.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// A text that the player keeps, such as a name.
class ReferenceString : public ReferenceBase {
 public:
  // To "Player" the time of the first start is added, so that names differ.
  std::string defaultValue;

  const std::string& DefaultValue() const { return defaultValue; }

  static void Describe(engine::Type& type);
};

class ReferenceStrings : public ReferenceCollectionOf<ReferenceString, ReferenceType::Strings> {};

}  // namespace Morvik
