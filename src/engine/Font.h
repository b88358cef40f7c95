#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/Asset.h"
#include "engine/Vector2.h"

namespace engine {

namespace detail {
struct FontFile;
}

// How a typeface is varied where it has no cut of its own for that.
struct FontStyle {
  bool bold = false;
  bool italic = false;

  friend constexpr bool operator==(const FontStyle&, const FontStyle&) = default;
};

// A picture of one glyph, for drawing: how much of each pixel it covers, in rows from the top.
struct GlyphPicture {
  int32_t width = 0;
  int32_t height = 0;
  // From the glyph's origin on the baseline to the upper left corner of the picture, in pixels, y up.
  Vector2 offset;
  std::vector<uint8_t> coverage;
};

// A typeface. It measures in its own units, not in pixels, so a text is as long on every machine and at every
// scale. What a font has no glyph for comes from the fonts that the client falls back on.
class Font : public Asset {
 public:
  ~Font() override;

  static Font* Read(const std::string& file);
  // For labels that name none: the first of those that the client falls back on.
  static Font* Default();

  // Heights for a size of 1, from the baseline: up, down (as a positive number), and between two lines.
  float Ascent() const { return ascent_; }
  float Descent() const { return descent_; }
  float Leading() const { return leading_; }
  // Whether it comes from a file. Without the packages with fonts there is none, and widths are guessed.
  bool IsReal() const { return file_ != nullptr; }
  bool Has(char32_t character) const;

  // A glyph by its number in this font, with `pixels` for the size of the font. An outline widens it on all
  // sides by that many pixels.
  GlyphPicture Draw(uint32_t glyph, float pixels, FontStyle style = {}, float outline = 0) const;

 private:
  friend class TextLayout;
  friend class Fonts;

  std::unique_ptr<detail::FontFile> file_;
  float ascent_ = 0.93f;
  float descent_ = 0.24f;
  float leading_ = 0;
};

}  // namespace engine
