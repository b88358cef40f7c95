#include "engine/drawing/TextDrawing.h"

#include "engine/graphics/TextLayout.h"
#include "engine/maths/Maths.h"

namespace engine {

namespace {

// So many glyphs fit into some 20 MB at usual sizes. Texts that need more at once are drawn all the same.
constexpr size_t maxGlyphs = 8000;

// Larger ones are drawn at this size and stretched.
constexpr float maxPixels = 400;

}  // namespace

size_t TextDrawing::Hash::operator()(const Key& key) const {
  auto mix = [](size_t hash, size_t value) { return (hash ^ value) * 0x9e3779b97f4a7c15 + (hash >> 29); };
  size_t sizes = static_cast<size_t>(key.size) << 18 | static_cast<size_t>(key.outline) << 2 |
                 static_cast<size_t>(key.style.bold) << 1 | static_cast<size_t>(key.style.italic);
  return mix(mix(mix(0, reinterpret_cast<size_t>(key.font)), key.glyph), sizes);
}

const TextDrawing::Glyph& TextDrawing::Find(const Font& font, uint32_t glyph, int16_t size, FontStyle style,
                                            int16_t outline) {
  Glyph& found = glyphs_[{&font, glyph, size, outline, style}];
  if (found.font == &font) return found;
  GlyphPicture picture = font.Draw(glyph, size / 2.0f, style, outline / 4.0f);
  found.font = const_cast<Font*>(&font);
  found.offset = picture.offset;
  found.picture = nullptr;
  found.hasColors = !picture.colors.empty();
  if (picture.width > 0 && picture.height > 0) {
    Texture* texture = Texture::Create(picture.width, picture.height);
    std::fill(texture->pixels.begin(), texture->pixels.end(), uint8_t{255});
    for (size_t i = 0; i < picture.coverage.size(); i++) texture->pixels[4 * i + 3] = picture.coverage[i];
    if (found.hasColors) texture->pixels = picture.colors;
    found.picture = texture;
  }
  return found;
}

void TextDrawing::Draw(Painter& painter, const TextLayout& text, const Place& place, const Color& color) {
  Draw(painter, text, place, color, 0, false);
}

void TextDrawing::DrawOutline(Painter& painter, const TextLayout& text, const Place& place,
                              const Color& color, float width) {
  Draw(painter, text, place, color, width, true);
}

void TextDrawing::Draw(Painter& painter, const TextLayout& text, const Place& place, const Color& color,
                       float outline, bool isOutline) {
  if (glyphs_.size() > maxGlyphs) glyphs_.clear();
  const bool isUpright = place.right.y == 0 && place.down.x == 0 && place.right.x == place.down.y;
  const float scale = place.down.Length();  // pixels for a unit
  if (!(scale > 0)) return;
  for (const TextLayout::Run& run : text.Runs()) {
    const float pixels = Maths::Clamp(run.size * scale, 0.5f, maxPixels);
    const auto size = static_cast<int16_t>(pixels * 2 + 0.5f);
    const auto width = static_cast<int16_t>(Maths::Clamp(outline * scale * 4, 0.0f, 400.0f) + 0.5f);
    const Color runColor = run.hasColor && !isOutline ? run.color.WithAlpha(run.color.a * color.a) : color;
    // From pixels of the glyph's picture to those on the screen.
    const float stretch = run.size * scale > maxPixels ? run.size * scale / maxPixels : 1;
    const Vector2 across = place.right / scale * stretch, down = place.down / scale * stretch;
    const bool isExact = isUpright && stretch == 1;
    for (const TextLayout::Glyph& glyph : run.glyphs) {
      Vector2 origin = place.corner + place.right * glyph.position.x - place.down * glyph.position.y;
      if (isExact) origin = {std::round(origin.x), std::round(origin.y)};
      const Glyph& found = Find(*run.font, glyph.number, size, run.style, width);
      if (!found.picture) continue;
      const Texture& picture = *found.picture;
      const Rect area = {0, 0, static_cast<float>(picture.width), static_cast<float>(picture.height)};
      const Vector2 corner = origin + across * found.offset.x - down * found.offset.y;
      const Vector2 right = across * area.width, bottom = down * area.height;
      Painter::Fill fill = Painter::Fill::Of(picture, area, corner, right, bottom);
      fill.color = found.hasColors ? Color::White().WithAlpha(runColor.a) : runColor;
      fill.depth = place.depth;
      fill.hides = false;
      const Vector2 corners[] = {corner, corner + right, corner + right + bottom, corner + bottom};
      painter.Draw(corners, fill);
    }
  }
}

}  // namespace engine
