#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/device/Input.h"
#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "engine/ui/canvas/Focus.h"
#include "engine/ui/canvas/Pointer.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

class Graphic;
class TextGraphic;

// A text that the player writes. With Control he selects all of it (A), copies (C), cuts (X) and pastes (V).
// The events come inside the call that causes them, with the text; `changed` only for a real change, so a
// listener may write the text back.
class TextInput : public Control, public HandlesClick, public HandlesFocus {
 public:
  Ref<TextGraphic> label;    // shows the text, without markup
  Ref<Graphic> placeholder;  // seen while there is no text
  Ref<Graphic> cursor;       // a thin image with its pivot at the top: stands where the player writes
  Ref<Graphic> selection;    // covers the text while it is selected
  bool selectsAll = false;   // whenever it gets the focus, so that what is typed takes the text's place
  int32_t limit = 0;         // in UTF-16 units; 0: none
  bool multiline = false;    // Enter begins a new line; otherwise it ends the editing
  bool secret = false;       // shows a dot for each character
  engine::Event<std::string> changed;
  engine::Event<std::string> ended;    // the focus has gone elsewhere
  engine::Event<std::string> entered;  // by Enter, after it has ended the editing

  const std::string& Text() const { return text_; }
  void SetText(std::string text);
  bool IsFocused() const;
  void SetFocused(bool focused);

  void WhenClicked(const Pointer& pointer) override;
  void WhenFocused(bool focused) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenFieldsChanged() override { Show(); }
  void WhenDisabled() override;

 private:
  friend class Focus;

  void Edit(const Input::Typed& typed);
  void EditWithControl(Key key);
  void Select(bool all);
  void Insert(std::string_view typed);
  void Replace(int32_t from, int32_t to, std::string_view by);
  void Show();

  std::string text_;
  int32_t caret_ = 0;        // a byte of the text
  bool isSelected_ = false;  // as a whole
};

}  // namespace engine
