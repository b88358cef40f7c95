#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "media/colors/IColorSchemeItem.h"

namespace Morvik {

// A colour with a name.
class ColorSchemeItem : public engine::Object, public virtual IColorSchemeItem {
 public:
  std::string id = "positive";
  engine::Color color = engine::Color::White();

  ColorSchemeItem() = default;
  ColorSchemeItem(std::string id, const engine::Color& color) : id(std::move(id)), color(color) {}

  // The five that every group begins with.
  static std::vector<Ref<ColorSchemeItem>> BuiltIn();

  const std::string& Id() const { return id; }
  engine::Color Color() override { return color; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
