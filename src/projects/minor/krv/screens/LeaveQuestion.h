#pragma once

#include <string>

namespace Morvik {
class MessageBoxParams;
}  // namespace Morvik

namespace Morvik::UI::KRV {

// Asks with the text of this key until the player says yes or no, or no by Escape.
MessageBoxParams* LeaveQuestion(const std::string& key);

}  // namespace Morvik::UI::KRV
