#pragma once

#include <string>

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Names come from other players: they are shown on one line, and with every character as it was typed. Those
// that nobody has chosen are shortened.
class PlayerNames {
 public:
  // Also cuts what is longer than any name.
  static std::string OneLine(const std::string& name);
  // As labels show it.
  static std::string Shown(const std::string& name);
  // For a sentence that has markup of its own.
  static std::string InMarkup(const std::string& name);
  // The label may be none.
  static void Show(engine::TextGraphic* label, const std::string& name);
};

}  // namespace Morvik
