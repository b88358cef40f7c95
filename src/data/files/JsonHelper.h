#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Dictionary.h"

namespace Morvik {

// Between texts of JSON and the dictionaries that records read and write.
class JsonHelper {
 public:
  // One member a line; the empty text for none.
  static std::string ToJSON(Dictionary* dictionary);
  template <class K, class V>
  static std::string ToJSON(const engine::Map<K, V>& map) {
    auto* dictionary = New<Dictionary>();
    for (const auto& [key, value] : map) dictionary->Set(Value(key).ToText(), value);
    return ToJSON(dictionary);
  }
  // None for "null". A text that is no JSON, or nested too deeply, is logged and gives none; so does one
  // that holds anything but an object.
  static Dictionary* FromJSON(std::string_view text);
  // The same for any JSON value.
  static Value Deserealize(std::string_view text);

  // Walks down nested dictionaries. At a missing key it logs the way so far and answers the dictionary that
  // lacks it; a value that is no dictionary raises InvalidCast.
  static Dictionary* GetByKeys(Dictionary* dictionary, const std::vector<Value>& keys);
  // One line for logs: "gold: 5; name: NULL; ".
  static std::string GetString(Dictionary* dictionary);
};

}  // namespace Morvik
