#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/stats/Settings.h"

namespace Morvik {

// What an upgrade of a department changes.
class ReferenceUpgrade : public Reference {
 public:
  Ref<Settings> settings;

  static void Describe(engine::Type& type);
};

class ReferenceUpgrades : public ReferenceCollectionOf<ReferenceUpgrade> {};

}  // namespace Morvik
