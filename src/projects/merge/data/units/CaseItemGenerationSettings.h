#pragma once

#include "data/references/Reference.h"

namespace Morvik {

// A row of a table of what boxes hold.
class CaseItemGenerationSettings : public Reference {
 public:
  int64_t level = 1;   // of the unit
  int64_t weight = 1;  // its chance, relative to the other rows

  int64_t Level() const { return level; }
  int64_t Weight() const { return weight; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

}  // namespace Morvik
