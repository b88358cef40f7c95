/*
 * Makes an entry of a palette.json an asset that holds one colour, and finds it by name through
 * Resources.
 */
#include "engine/content/Palette.h"

#include <stdexcept>

#include "engine/content/AssetTable.h"
#include "engine/content/Resources.h"
#include "engine/files/JsonTree.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

struct Swatch : Asset {
  Color color;

  static Asset* ReadEntry(const JsonNode& entry) {
    const std::optional<Color> color = Text::ParseColor(entry.AsText());
    // Resources::LoadEntry catches this and reports it at the entry.
    if (!color) throw std::runtime_error("A colour is written \"#RRGGBB\" or \"#RRGGBBAA\"");
    auto* swatch = New<Swatch>();
    swatch->color = *color;
    return swatch;
  }
};

// The variable exists for its initialiser, which registers the table during static initialisation,
// before main looks anything up.
[[maybe_unused]] const bool hasPalette =
    AssetTable::Register(typeid(Swatch), "palette.json", Swatch::ReadEntry);

}  // namespace

std::optional<Color> Palette::Find(std::string_view name) {
  const auto* swatch = As<Swatch>(Client::Current().Of<Resources>().Find(std::string(name), typeid(Swatch)));
  return swatch ? std::optional(swatch->color) : std::nullopt;
}

}  // namespace engine
