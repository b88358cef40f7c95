#pragma once

namespace engine {
class Button;
class TextInput;
}  // namespace engine

namespace Morvik {

// For windows in which the player types something and then confirms it with a button.
class EnterKey {
 public:
  // Enter in the field clicks the button, while that can be clicked. Either may be missing.
  static void Clicks(engine::TextInput* field, engine::Button* button);
};

}  // namespace Morvik
