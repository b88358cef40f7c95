#pragma once

#include <string>

namespace Morvik {

// The text of a key, with the hours for which the ships earn while the game is closed as {0}.
std::string AbsenceText(const std::string& key);

}  // namespace Morvik
