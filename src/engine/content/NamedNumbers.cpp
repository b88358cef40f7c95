/*
 * Keeps the registered lookups by kind and asks them, in the order of their kinds, until one knows
 * the name.
 */
#include "engine/content/NamedNumbers.h"

#include <map>

namespace engine {

namespace {

// Made on first use, because registrations run before main, in no fixed order among source files.
std::map<std::string, NamedNumbers::Lookup>& Lookups() {
  static std::map<std::string, NamedNumbers::Lookup> lookups;
  return lookups;
}

}  // namespace

bool NamedNumbers::Register(std::string kind, Lookup lookup) {
  // False if the kind is taken; the earlier lookup then stays.
  return Lookups().emplace(std::move(kind), lookup).second;
}

std::optional<int32_t> NamedNumbers::Find(std::string_view name) {
  for (const auto& [kind, lookup] : Lookups()) {
    if (const std::optional<int32_t> number = lookup(name)) return number;
  }
  return {};
}

std::string NamedNumbers::Kinds() {
  std::string kinds;
  for (const auto& [kind, lookup] : Lookups()) kinds += (kinds.empty() ? "" : " or ") + kind;
  return kinds;
}

}  // namespace engine
