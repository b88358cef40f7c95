#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

// A key and the text component that shows it. In content: ["label_play", "Caption"].
struct LocalizationLabel {
  std::string key;
  Ref<engine::TextGraphic> text;

  // Nothing without a component.
  void Localize() const;

  static void Describe(engine::Type& type);
};

// One that is drawn again when the language changes.
struct LocalizationLabelRichText {
  std::string key;
  Ref<engine::TextGraphic> text;

  const std::string& Key() const { return key; }
  engine::TextGraphic* Text() const { return text; }
  // A missing component is logged.
  void Localize() const;

  static void Describe(engine::Type& type);
};

// Texts in the world have the same components as those of the UI.
using LocalizationLabelRichTextNoUI = LocalizationLabelRichText;

}  // namespace Morvik
