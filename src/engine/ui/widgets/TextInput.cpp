/*
 * Edits a UTF-8 text with keys, clipboard and pointer. Keys come in through Edit(), and whatever
 * alters the text runs through Replace() and SetText(), which applies the limit, mends the cursor,
 * shows the result and calls `changed`. Moves of the cursor and selection end in Select() instead,
 * which only shows. The cursor is a byte offset that has to stand at the beginning of a character
 * or at the end of the text.
 */
#include "engine/ui/widgets/TextInput.h"

#include <algorithm>
#include <utility>

#include "engine/device/Device.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Focus.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

namespace {

// Three bytes in UTF-8, so offsets in a row of dots differ from those in the text.
constexpr std::string_view dot = "\u2022";

// The byte at which the character before or behind a place begins.
int32_t Before(const std::string& text, int32_t byte) {
  // Steps back over continuation bytes, which look like 10xxxxxx. In "aé", of three bytes, 3 goes
  // to 2 and on to 1, where é begins. 0 stays 0.
  if (byte > 0) byte--;
  while (byte > 0 && (text[static_cast<size_t>(byte)] & 0xC0) == 0x80) byte--;
  return byte;
}
int32_t Behind(const std::string& text, int32_t byte) {
  auto place = static_cast<size_t>(byte);
  if (place < text.size()) engine::Text::Next(text, place);
  return static_cast<int32_t>(place);
}

}  // namespace

void TextInput::SetText(std::string text) {
  if (limit > 0) text = engine::Text::Left(text, static_cast<size_t>(limit));
  if (text_ == text) return;
  text_ = std::move(text);
  isSelected_ = false;
  // The cursor stays where it was, or comes to the end of a shorter text.
  caret_ = std::min(caret_, static_cast<int32_t>(text_.size()));
  // The new text may have a longer character at this place. The cursor then goes on to the end of
  // that character instead of splitting it.
  while (caret_ < static_cast<int32_t>(text_.size()) && (text_[static_cast<size_t>(caret_)] & 0xC0) == 0x80) {
    caret_++;
  }
  Show();
  changed(text_);
}

void TextInput::Insert(std::string_view typed) {
  // A selected text is about to be replaced as a whole, so nothing of it counts against the limit.
  const size_t kept = isSelected_ ? 0 : engine::Text::Length(text_);
  std::string clean;
  for (size_t i = 0; i < typed.size();) {
    char32_t character = engine::Text::Next(typed, i);
    bool isBreak = character == '\n' || character == '\r' || character == '\t';
    // A single line takes breaks and tabs as spaces; with `multiline` only the line feed is kept.
    // Other characters below the space are dropped.
    if (isBreak && !(multiline && character == '\n')) character = ' ';
    if (character >= ' ' || character == '\n') engine::Text::Append(clean, character);
  }
  if (limit > 0) {
    const auto most = static_cast<size_t>(limit);
    // Cuts what is typed, because SetText() would cut the end of the whole text. With a limit of
    // 10 and 8 units there, 2 more go in at the cursor. The comparison keeps the unsigned
    // difference from wrapping.
    clean = engine::Text::Left(clean, most > kept ? most - kept : 0);
  }
  Replace(caret_, caret_, clean);
}

void TextInput::Replace(int32_t from, int32_t to, std::string_view by) {
  // A selection overrides the range asked for, so Backspace, Delete, typing and pasting all act on
  // the whole text.
  if (std::exchange(isSelected_, false)) {
    from = 0;
    to = static_cast<int32_t>(text_.size());
  }
  std::string text = text_;
  text.replace(static_cast<size_t>(from), static_cast<size_t>(to - from), by);
  // Set before SetText(), which shows the cursor and calls the listeners.
  caret_ = from + static_cast<int32_t>(by.size());
  SetText(std::move(text));
}

void TextInput::Edit(const Input::Typed& typed) {
  if (!typed.text.empty()) return Insert(typed.text);
  const auto& input = Client::Current().Of<Input>();
  // While Control is held, no key reaches the switch below.
  if (input.IsHeld(Key::LeftControl) || input.IsHeld(Key::RightControl)) return EditWithControl(typed.key);
  switch (typed.key) {
    case Key::Backspace:
      return Replace(Before(text_, caret_), caret_, {});
    case Key::Delete:
      return Replace(caret_, Behind(text_, caret_), {});
    case Key::Left:
      caret_ = Before(text_, caret_);
      break;
    case Key::Right:
      caret_ = Behind(text_, caret_);
      break;
    case Key::Home:
      caret_ = 0;
      break;
    case Key::End:
      caret_ = static_cast<int32_t>(text_.size());
      break;
    case Key::Enter:
    case Key::KeypadEnter:
      if (multiline) return Insert("\n");
      SetFocused(false);
      return entered(text_);
    case Key::Escape:
      return SetFocused(false);
    default:
      return;
  }
  // Reached only by the keys that move the cursor: they drop the selection and show the new place.
  Select(false);
}

void TextInput::EditWithControl(Key key) {
  if (key == Key::A) Select(true);
  if (key == Key::V) Insert(Client::Current().Of<Device>().Clipboard());
  // A secret text never gets to the clipboard from here, and without a selection there is nothing
  // to copy.
  if ((key != Key::C && key != Key::X) || !isSelected_ || secret) return;
  Client::Current().Of<Device>().SetClipboard(text_);
  // Inserting nothing over the selection removes the text.
  if (key == Key::X) Insert({});
}

void TextInput::Select(bool all) {
  // An empty text is never selected, as the cursor would be hidden with nothing to cover.
  isSelected_ = all && !text_.empty();
  Show();
}

bool TextInput::IsFocused() const { return Client::Current().Of<Focus>().Selected() == object; }

void TextInput::SetFocused(bool focused) {
  // Giving up a focus that it doesn't have does nothing, so disabling this one can't take the
  // focus from another.
  if (focused != IsFocused()) Client::Current().Of<Focus>().Select(focused ? object : nullptr);
}

void TextInput::WhenFocused(bool focused) {
  if (focused) caret_ = static_cast<int32_t>(text_.size());
  Select(focused && selectsAll);
  if (!focused) ended(text_);
}

void TextInput::WhenClicked(const Pointer& pointer) {
  if (!interactable) return;
  const bool wasFocused = IsFocused();
  SetFocused(true);
  // The click that brings the focus leaves the text selected; the next one places the cursor.
  if (selectsAll && !wasFocused) return;
  // The layout of a secret text counts the bytes of the dots, which are no places in the text.
  if (!label || !label->rectangle || secret) return;
  caret_ = label->Layout().ByteAt(label->rectangle->FromScreen(pointer.position) - label->LayoutOrigin());
  Select(false);
}

void TextInput::WhenCreated() { Show(); }

void TextInput::WhenDisabled() { SetFocused(false); }

void TextInput::Show() {
  bool isFocused = IsFocused();
  if (placeholder) placeholder->SetEnabled(text_.empty());
  if (cursor) cursor->SetEnabled(isFocused && !isSelected_);
  if (selection) selection->SetEnabled(isFocused && isSelected_);
  if (!label) return;
  // Otherwise tags that the player types could be taken as markup.
  label->SetMarkup(false);
  std::string shown = text_;
  int32_t caret = caret_;
  if (secret) {
    shown.clear();
    for (size_t i = 0; i < text_.size(); engine::Text::Next(text_, i)) {
      // Translates the cursor to the dots: in "aéb" byte 3 is where b begins, with two dots before
      // it, so it becomes 6.
      if (static_cast<int32_t>(i) == caret_) caret = static_cast<int32_t>(shown.size());
      shown += dot;
    }
    // The loop stops before the end of the text, so a cursor there is handled here.
    if (caret_ == static_cast<int32_t>(text_.size())) caret = static_cast<int32_t>(shown.size());
  }
  // Has to come before the layout is asked below, for sizes and places are those of the shown
  // text.
  label->SetText(shown);
  if (selection && selection->IsEnabled()) {
    const Vector2 from = label->LayoutOrigin() + Vector2{label->Layout().Lines().front().left, 0};
    selection->rectangle->SetSize({label->Layout().Width(), label->Layout().Height()});
    selection->transform->SetPosition(label->transform->PointToWorld(Vector3::From(from)));
  }
  if (!cursor || !isFocused) return;
  Vector2 place = label->LayoutOrigin() + label->Layout().PlaceOf(caret);
  cursor->transform->SetPosition(label->transform->PointToWorld(Vector3::From(place)));
}

void TextInput::Describe(engine::Type& type) {
  type.Field("text", &TextInput::text_);
  type.Field("label", &TextInput::label);
  type.Field("placeholder", &TextInput::placeholder);
  type.Field("cursor", &TextInput::cursor);
  type.Field("selection", &TextInput::selection);
  type.Field("selectsAll", &TextInput::selectsAll);
  type.Field("limit", &TextInput::limit);
  type.Field("multiline", &TextInput::multiline);
  type.Field("secret", &TextInput::secret);
  type.Field("changed", &TextInput::changed);
  type.Field("ended", &TextInput::ended);
  type.Field("entered", &TextInput::entered);
  type.Method("SetText", &TextInput::SetText);
  type.Method("SetFocused", &TextInput::SetFocused);
}
ENGINE_TYPE(TextInput)

}  // namespace engine
