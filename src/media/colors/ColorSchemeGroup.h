/*
 * Holds a named list of colours, which starts with the built-in ones even when only a name is
 * given.
 */
#pragma once

#include "media/colors/ColorSchemeItem.h"

namespace Morvik {

// Colours that are asked for as "group.name".
class ColorSchemeGroup : public engine::Object {
 public:
  std::string id = "common";
  // Each group gets items of its own, as BuiltIn() makes new ones at every call.
  std::vector<Ref<ColorSchemeItem>> colors = ColorSchemeItem::BuiltIn();

  ColorSchemeGroup() = default;
  explicit ColorSchemeGroup(std::string id) : id(std::move(id)) {}

  const std::string& Id() const { return id; }
  const std::vector<Ref<ColorSchemeItem>>& Colors() const { return colors; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
