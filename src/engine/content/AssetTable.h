#pragma once

#include <string_view>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

class JsonNode;

// How assets that need no more than a line each come from one file for their whole folder: a JSON object with
// their names as keys. A project's table adds to the common one, entry by entry.
struct AssetTable : AssetKind {
  std::string_view file;
  // Raises an exception whose text says what is wrong with the entry.
  Asset* (*readEntry)(const JsonNode& entry);

  static const std::vector<AssetTable>& All();
  // The one that stands in files of this name, or none.
  static const AssetTable* Of(std::string_view file);
  static bool Register(const std::type_info& type, std::string_view file,
                       Asset* (*readEntry)(const JsonNode&));
};

}  // namespace engine
