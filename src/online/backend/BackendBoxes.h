#pragma once

#include <string>

namespace Morvik {

class MessageBoxParams;

// The kinds of message box in which the backend's requests speak to the player.
class BackendBoxes {
 public:
  // Shows a warning with one red button. Both are text keys.
  static void Warn(const std::string& title, const std::string& text);
  // The player has gone on with another device, and only a new start brings that here: the button of this
  // warning. In a match it does nothing, since the next call to the backend finds out again.
  static void TellOfOtherDevice();
  // That warning is open.
  static bool IsTellingOfOtherDevice();
  // For an Alert: its first button is the yes, its second the no.
  static MessageBoxParams* Question(const std::string& title, float seconds);
};

}  // namespace Morvik
