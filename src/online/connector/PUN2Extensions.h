#pragma once

#include <string_view>

#include "engine/objects/Dictionary.h"

namespace Morvik {

// Reads of the properties of rooms and players. Any client may have written them.
class PUN2Extensions {
 public:
  // The default of T when the value is missing or of another type.
  template <class T>
  static Value::Read<T> GetValue(const Dictionary* properties, std::string_view key) {
    return properties ? properties->Get<T>(key) : Value::Read<T>();
  }
  template <class T>
  static bool HasOtherType(const Dictionary* properties, std::string_view key) {
    const Value* value = properties ? properties->Find(key) : nullptr;
    return value && !value->Counts<T>();
  }
};

}  // namespace Morvik
