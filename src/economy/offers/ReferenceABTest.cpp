/*
 * Holds a test's variants and draws one by weight. Pick only chooses; DataABTest writes the value
 * and remembers the choice.
 */
#include "economy/offers/ReferenceABTest.h"

#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"

namespace Morvik {

void ABTestItem::Describe(engine::Type& type) {
  type.Field("id", &ABTestItem::id);
  type.Field("weight", &ABTestItem::weight);
  type.Field("value", &ABTestItem::value);
  type.Field("isDefault", &ABTestItem::isDefault);
}

const ABTestItem* ReferenceABTest::Pick() const {
  int64_t total = 0;
  for (const ABTestItem& item : items) total += item.weight;
  // The draw walks down the list, taking off each weight until nothing is left. With weights 2 and
  // 2 a draw of 3 leaves 1 after the first and -1 after the second, so the second wins.
  int64_t rest = engine::Maths::ToInt64(engine::Client::Current().random.Float(0, static_cast<float>(total)));
  for (const ABTestItem& item : items) {
    rest -= item.weight;
    if (rest <= 0) return &item;
  }
  // An empty list gives nullptr, and DataABTest::SetDefaults then leaves the player without a
  // group.
  return items.empty() ? nullptr : &items.front();
}

void ReferenceABTest::CheckContent(engine::Faults& faults) {
  if (items.empty()) faults.emplace_back("A test needs a variant");
}

void ReferenceABTest::Describe(engine::Type& type) {
  type.Field("dataValue", &ReferenceABTest::dataValue);
  type.Field("enabled", &ReferenceABTest::enabled);
  type.Field("items", &ReferenceABTest::items);
  type.Rule<&ReferenceABTest::CheckContent>();
}
ENGINE_TYPE(ReferenceABTest)

void ReferenceABTests::Describe(engine::Type& type) {
  type.Field("registrationDate", &ReferenceABTests::registrationDate);
}
ENGINE_TYPE(ReferenceABTests)

}  // namespace Morvik
