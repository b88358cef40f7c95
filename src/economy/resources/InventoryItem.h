#pragma once

#include <optional>
#include <string_view>

#include "engine/objects/Dictionary.h"
#include "engine/objects/Params.h"

namespace Morvik {

// An item of the backend's inventory, as records get it in Set. It comes from outside: what can't be right is
// logged and counts as missing.
class InventoryItem {
 public:
  // The first dictionary among them.
  explicit InventoryItem(const Params& parameters) : values_(parameters.Get<Dictionary>()) {}

  bool Exists() const { return values_; }
  bool Contains(std::string_view key) const { return values_ && values_->Contains(key); }
  // A number, also in a text, that IsPlausible.
  std::optional<double> Number(std::string_view key) const;
  // None when the key holds no dictionary.
  Dictionary* Inner(std::string_view key) const;

  // Not negative, and small enough to be counted with.
  static bool IsPlausible(double number) { return number >= 0 && number <= 0x1p53; }

 private:
  Dictionary* values_;
};

}  // namespace Morvik
