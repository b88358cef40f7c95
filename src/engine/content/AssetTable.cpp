/*
 * Keeps the list of asset tables, filled by Register and searched by file name; the first one
 * registered for a name wins.
 */
#include "engine/content/AssetTable.h"

namespace engine {

namespace {

std::vector<AssetTable>& Tables() {
  static std::vector<AssetTable> tables;  // filled before main runs
  return tables;
}

}  // namespace

const std::vector<AssetTable>& AssetTable::All() { return Tables(); }

const AssetTable* AssetTable::Of(std::string_view file) {
  for (const AssetTable& table : All()) {
    if (table.file == file) return &table;
  }
  return nullptr;
}

bool AssetTable::Register(const std::type_info& type, std::string_view file,
                          Asset* (*readEntry)(const JsonNode&)) {
  // A table has no extensions and no read function: its assets come through readEntry.
  Tables().push_back({{&type, {}, nullptr}, file, readEntry});
  return true;
}

}  // namespace engine
