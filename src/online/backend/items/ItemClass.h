#pragma once

#include <optional>
#include <string_view>

#include "data/references/ReferenceType.h"
#include "engine/objects/Text.h"

namespace Morvik {

// What the class of an item of the catalogue says of it.
class ItemClass {
 public:
  // The type of the record that stands for it, which the class gives by name or by number.
  static std::optional<ReferenceType> RecordType(std::string_view itemClass) {
    if (std::optional<int32_t> number = engine::Text::ParseInt32(itemClass))
      return static_cast<ReferenceType>(*number);
    return engine::FromText<ReferenceType>(itemClass);
  }
  static bool IsGrade(std::string_view itemClass) { return itemClass == "UnitGrade" || itemClass == "Grade"; }
};

}  // namespace Morvik
