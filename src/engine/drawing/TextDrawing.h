#pragma once

#include <cstdint>
#include <unordered_map>

#include "engine/drawing/Painter.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Ref.h"

namespace engine {

class TextLayout;

// Draws texts, and keeps the pictures of their glyphs.
class TextDrawing {
 public:
  // Where a text stands on a picture, in its pixels: its upper left corner, and where a unit of its layout
  // leads to the right and down.
  struct Place {
    Vector2 corner;
    Vector2 right;
    Vector2 down;
    const Painter::Plane* depth = nullptr;  // as in Painter::Fill
  };

  void Draw(Painter& painter, const TextLayout& text, const Place& place, const Color& color);
  // A seam round all its glyphs, that wide in units of the layout. To be drawn before the text.
  void DrawOutline(Painter& painter, const TextLayout& text, const Place& place, const Color& color,
                   float width);

 private:
  struct Key {
    const void* font;
    uint32_t glyph;
    int16_t size;     // in half pixels
    int16_t outline;  // in quarters of a pixel
    FontStyle style;

    friend bool operator==(const Key&, const Key&) = default;
  };
  struct Hash {
    size_t operator()(const Key& key) const;
  };
  struct Glyph {
    Link<engine::Font> font;  // the number of a font that is gone may be another's by now
    Ref<Texture> picture;     // none for a blank
    Vector2 offset;
    bool hasColors;
  };

  void Draw(Painter& painter, const TextLayout& text, const Place& place, const Color& color, float outline,
            bool isOutline);
  const Glyph& Find(const Font& font, uint32_t glyph, int16_t size, FontStyle style, int16_t outline);

  std::unordered_map<Key, Glyph, Hash> glyphs_;
};

}  // namespace engine
