#include "engine/drawing/TextDrawing.h"

#include "engine/drawing/Painter.h"
#include "engine/graphics/TextLayout.h"
#include "engine/maths/Maths.h"

namespace engine {

namespace {

// Larger glyphs are drawn at this size and stretched.
constexpr float maxPixels = 400;

// How the glyphs of a run are drawn into the atlas.
struct GlyphSize {
  uint32_t halfPixels;
  uint32_t outline;  // in quarters of a pixel
  FontStyle style;
};

const Atlas::Entry& FindGlyph(Atlas& atlas, const Font& font, uint32_t glyph, const GlyphSize& size) {
  const uint64_t look = size.halfPixels << 12 | size.outline << 2 | size.style.bold << 1 | size.style.italic;
  const Atlas::Key key = {&font, look << 32 | glyph};
  if (const Atlas::Entry* entry = atlas.Find(key)) return *entry;

  const GlyphPicture picture = font.Draw(glyph, static_cast<float>(size.halfPixels) / 2, size.style,
                                         static_cast<float>(size.outline) / 4);
  if (picture.width < 1 || picture.height < 1) return atlas.Add(key, {});
  const bool isColored = !picture.colors.empty();
  const Bitmap bitmap = isColored ? Bitmap::From(picture.width, picture.height, picture.colors)
                                  : Bitmap::FromCoverage(picture.width, picture.height, picture.coverage);
  // The frame smooths the edges of a glyph that is turned or stretched.
  return atlas.Add(key, bitmap.Framed(), picture.offset + Vector2{-1, 1}, isColored);
}

void DrawGlyphs(Painter& painter, const TextLayout& text, const TextDrawing::Place& place, const Color& color,
                std::optional<float> outline) {
  const bool isInWorld = place.worldScale > 0;
  const bool isUpright = place.right.y == 0 && place.down.x == 0 && place.right.x == place.down.y;
  // Pixels for a unit. In the world a few sizes serve, or each step of the camera would need new glyphs.
  const float scale =
      isInWorld ? std::exp2(std::ceil(std::log2(place.worldScale) * 3) / 3) : place.down.Length();
  if (!(scale > 0)) return;
  for (const TextLayout::Run& run : text.Runs()) {
    const float pixels = Maths::Clamp(run.size * scale, 0.5f, maxPixels);
    const float runScale = run.size * scale > maxPixels ? maxPixels / run.size : scale;
    const GlyphSize size = {
        static_cast<uint32_t>(pixels * 2 + 0.5f),
        static_cast<uint32_t>(Maths::Clamp(outline.value_or(0) * runScale * 4, 0.0f, 400.0f) + 0.5f),
        run.style};
    const Color runColor = run.hasColor && !outline ? run.color.WithAlpha(run.color.a * color.a) : color;
    const uint32_t tinted = Painter::Pack(runColor),
                   plain = Painter::Pack(Color::White().WithAlpha(runColor.a));
    // Where a pixel of a glyph's picture leads.
    const Vector3 across = place.right / runScale, down = place.down / runScale;
    const bool isExact = !isInWorld && isUpright && runScale == scale;
    for (const TextLayout::Glyph& glyph : run.glyphs) {
      const Atlas::Entry& entry = FindGlyph(painter.atlas, *run.font, glyph.number, size);
      if (entry.area.width == 0 || (outline && entry.isColored)) continue;
      Vector3 corner = place.corner + place.right * glyph.position.x - place.down * glyph.position.y +
                       across * entry.offset.x - down * entry.offset.y;
      if (isExact) corner = {std::floor(corner.x + 0.5f), std::floor(corner.y + 0.5f), 0};
      painter.Draw(corner, across * entry.area.width, down * entry.area.height,
                   entry.isColored ? plain : tinted, painter.From(entry));
    }
  }
}

}  // namespace

void TextDrawing::Draw(Painter& painter, const TextLayout& text, const Place& place, const Color& color) {
  DrawGlyphs(painter, text, place, color, std::nullopt);
}

void TextDrawing::DrawOutline(Painter& painter, const TextLayout& text, const Place& place,
                              const Color& color, float width) {
  DrawGlyphs(painter, text, place, color, width);
}

}  // namespace engine
