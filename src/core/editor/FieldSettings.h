#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/editor/EditorWindowStyle.h"
#include "core/editor/FieldType.h"

namespace Morvik {

// How an editing window shows one column.
struct FieldSettings {
  std::string field;
  int32_t size = 0;
  std::string hint;  // its tooltip
  bool fullInfo = true;
  FieldType fieldType = FieldType::None;
  bool subWindow = false;  // it is edited in a window of its own
  GUIStyle style;
  std::vector<std::string> filters;  // of the values that are offered

  FieldSettings() = default;
  FieldSettings(const std::string& field, FieldType fieldType, int32_t size)
      : field(field), size(size), hint(field), fieldType(fieldType) {}

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
