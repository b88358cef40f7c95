/*
 * Declares an authored switch, off unless content says otherwise, and the collection that holds
 * such switches under ReferenceType::Bools.
 */
#pragma once

#include "data/references/ReferenceBase.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// A switch.
class ReferenceBool : public ReferenceBase {
 public:
  bool defaultValue = false;

  bool DefaultValue() const { return defaultValue; }

  static void Describe(engine::Type& type);
};

class ReferenceBools : public ReferenceCollectionOf<ReferenceBool, ReferenceType::Bools> {};

}  // namespace Morvik
