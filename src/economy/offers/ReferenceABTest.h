#pragma once

#include "data/references/ReferenceBase.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceGetter.h"

namespace Morvik {

// One variant of a test.
class ABTestItem {
 public:
  int64_t id = 0;
  int64_t weight = 100;
  double value = 1;
  bool isDefault = true;

  int64_t Id() const { return id; }
  int64_t Weight() const { return weight; }
  double Value() const { return value; }
  bool IsDefault() const { return isDefault; }

  static void Describe(engine::Type& type);
};

// Divides new players into groups: each gets the value of one variant in one of his records.
class ReferenceABTest : public ReferenceBase {
 public:
  // The record that gets the value.
  ReferenceGetter dataValue;
  // Otherwise the remote settings may still replace the variant.
  bool enabled = true;
  std::vector<ABTestItem> items;

  ReferenceGetter& DataValue() { return dataValue; }
  bool Enabled() const { return enabled; }
  const std::vector<ABTestItem>& Items() const { return items; }
  // By weight; none when there are no variants.
  const ABTestItem* Pick() const;

  static void Describe(engine::Type& type);

 private:
  void CheckContent(engine::Faults& faults);
};

class ReferenceABTests : public ReferenceCollectionOf<ReferenceABTest, ReferenceType::Tests> {
 public:
  // A record whose amount is still 0 while the profile loads for the first time.
  ReferenceGetter registrationDate;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
