/*
 * Looks up what an entry costs in one currency and describes both types to the type system.
 */
#include "economy/resources/Cost.h"

#include <algorithm>

#include "engine/objects/Type.h"

namespace Morvik {

void Valuta::Describe(engine::Type& type) {
  type.Field("name", &Valuta::name);
  type.Field("value", &Valuta::value);
  type.Field("key", &Valuta::key);
}

int32_t Cost::GetCost(ValutaName name) const {
  // If a currency is listed twice, the first entry counts. A listed 0 stays distinct from the -1
  // of a missing one.
  const auto valuta = std::ranges::find(valutas, name, &Valuta::name);
  return valuta != valutas.end() ? valuta->value : -1;
}

std::string Cost::ToString() { return valutas.empty() ? "" : std::to_string(valutas.front().value); }

void Cost::Describe(engine::Type& type) { type.Field("valutas", &Cost::valutas); }
ENGINE_TYPE(Cost)

}  // namespace Morvik
