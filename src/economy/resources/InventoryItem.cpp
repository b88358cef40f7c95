/*
 * Reads numbers and nested dictionaries out of a backend item, giving nothing where there is no
 * item.
 */
#include "economy/resources/InventoryItem.h"

#include "core/debug/DebugTools.h"
#include "engine/objects/Text.h"

namespace Morvik {

std::optional<double> InventoryItem::Number(std::string_view key) const {
  const Value* value = values_ ? values_->Find(key) : nullptr;
  // A missing key is normal and isn't logged, unlike a bad value below.
  if (!value || value->IsNone()) return {};
  std::optional<double> number = value->Number();
  if (!number) number = engine::Text::ParseDouble(engine::Text::Trim(value->Get<std::string>()));
  // NaN fails both comparisons of IsPlausible, so it's refused like a negative number.
  if (number && IsPlausible(*number)) return number;
  DebugTools::Warning(DebugSubject::DEV1, "Ignored '{0}' of an inventory item: {1}", key, value->ToText());
  return {};
}

Dictionary* InventoryItem::Inner(std::string_view key) const {
  return values_ ? As<Dictionary>(values_->Get<engine::Object>(key)) : nullptr;
}

}  // namespace Morvik
