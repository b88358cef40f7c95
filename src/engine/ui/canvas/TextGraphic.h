#pragma once

#include <cstdint>
#include <string>

#include "engine/graphics/Font.h"
#include "engine/graphics/TextLayout.h"
#include "engine/objects/Enum.h"
#include "engine/ui/canvas/Graphic.h"

namespace engine {

ENGINE_ENUM(TextAnchor, int32_t, Top, Middle, Bottom)

// What the plain and the rich label have in common.
class TextGraphic : public Graphic {
 public:
  const std::string& Text() const { return text_; }
  void SetText(std::string text);
  // None: the default one.
  engine::Font* Font() const { return font_; }
  void SetFont(engine::Font* font);
  float FontSize() const { return fontSize_; }
  void SetFontSize(float size);
  // Lines that don't wrap shrink to fit, down to this size; then "…" ends those without markup. 0: neither.
  float LeastFontSize() const { return leastFontSize_; }
  void SetLeastFontSize(float size);
  // Off for all that players have written: their texts then show every character.
  bool HasMarkup() const { return markup_; }
  void SetMarkup(bool markup);
  // Whether lines end at the edge of the rectangle or go on beyond it.
  bool IsWrapping() const { return wrap_; }
  void SetWrapping(bool wrap);
  TextAlign Align() const { return align_; }
  void SetAlign(TextAlign align);
  TextAnchor Anchor() const { return anchor_; }
  void SetAnchor(TextAnchor anchor) { anchor_ = anchor; }

  // The text as it is drawn in its rectangle.
  const TextLayout& Layout() const;
  // The upper left corner of that text in the coordinates of its object.
  Vector2 LayoutOrigin() const;
  // How wide the text is in lines that never wrap, and how high in lines that fit the rectangle.
  float PreferredWidth() const;
  float PreferredHeight() const { return Layout().Height(); }

  bool Measure(Axis axis, Extent& extent) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenFieldsChanged() override;

 private:
  template <class T>
  void Write(T& field, T value);
  TextLayout Make(float width, float size) const;
  float FittingSize() const;

  std::string text_;
  Ref<engine::Font> font_;
  float fontSize_ = 32;
  float leastFontSize_ = 0;
  bool markup_ = true;
  bool wrap_ = true;
  TextAlign align_ = TextAlign::Left;
  TextAnchor anchor_ = TextAnchor::Top;

  mutable TextLayout layout_;
  mutable float layoutWidth_ = 0;  // for which it was made
  mutable float layoutSize_ = 0;
  mutable float preferredWidth_ = -1;
  mutable bool hasLayout_ = false;
};

}  // namespace engine
