#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/maths/Color.h"
#include "engine/objects/Map.h"

namespace Morvik {

// The look of an element of an editing window. As it stands here, that of a plain button.
struct GUIStyle {
  std::string name = "button";
  float fontSize = 12;
  engine::Color textColor = engine::Color::White();

  static void Describe(engine::Type& type);
};

struct GUIStyleBinding {
  std::string id;
  GUIStyle style;

  static void Describe(engine::Type& type);
};

// The styles of the editing windows, by id.
class EditorWindowStyle : public engine::Asset {
 public:
  std::vector<GUIStyleBinding> stylesList;

  // Of two with the same id the later counts.
  const engine::Map<std::string, GUIStyleBinding>& Styles();
  // None when there is no such style.
  const GUIStyle* GetStyle(std::string_view name);

  static void Describe(engine::Type& type);

 private:
  engine::Map<std::string, GUIStyleBinding> styles_;
};

}  // namespace Morvik
