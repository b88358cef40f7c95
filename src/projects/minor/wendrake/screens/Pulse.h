#pragma once

#include <string>

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::RESQUE {

// Writes a number, and makes it jump so that the player sees that it has changed. Nothing without a text.
void ShowWithPulse(engine::TextGraphic* text, const std::string& value);

}  // namespace Morvik::UI::RESQUE
