#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Dictionary.h"

namespace Morvik {

// Reads what comes from the backend or from other players. Whatever is missing or of another kind is none or
// empty; so is all that is asked of no dictionary. What is of another kind gets a line in the log.
class BackendJson {
 public:
  static Dictionary* ObjectIn(std::string_view text);
  static Dictionary* Inner(Dictionary* dictionary, std::string_view key);
  static engine::List* List(Dictionary* dictionary, std::string_view key);
  static std::string Text(Dictionary* dictionary, std::string_view key);
  // The elements of a list that are texts, and not empty.
  static std::vector<std::string> Texts(Dictionary* dictionary, std::string_view key);
  // Also one in a text.
  static std::optional<double> Number(Dictionary* dictionary, std::string_view key);
};

}  // namespace Morvik
