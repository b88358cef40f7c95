#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/maths/Vector2.h"

namespace engine {

namespace detail {
struct FontFile;
}

// How glyphs are varied, the same way for every typeface.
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
  // In place of that, for a glyph with colours of its own: four bytes a pixel, as in a texture.
  std::vector<uint8_t> colors;
};

// A typeface. It measures in its own units, not in pixels, so a text is as long on every machine and at every
// scale. What a font has no glyph for comes from the fonts that the client falls back on.
class Font : public Asset {
 public:
  // Where a package has installed it, below ClientSettings::fontFolder. Fonts in the content folders are
  // files of their own.
  std::string file;

  Font();
  ~Font() override;

  static Font* Read(const std::string& file);
  // For labels that name none: the first of those that the client falls back on.
  static Font* Default();
  // Pictures in colour, and icons in one colour that have names.
  static Font* Emoji();
  static Font* Icons();
  // False when its file is missing or broken: then it guesses how wide its glyphs are.
  bool IsReal() const { return Open(); }

  // Heights for a size of 1, from the baseline: up, down (as a positive number), and between two lines.
  float Ascent() const { return Open(), ascent_; }
  float Descent() const { return Open(), descent_; }
  float Leading() const { return Open(), leading_; }

  bool Has(char32_t character) const;
  // This font if it has the character, else the first one that does. If none does, the log says so once.
  Font* FontFor(char32_t character);

  // A glyph of a text and how far it moves the next one on, for a size of 1.
  struct Glyph {
    uint32_t number;  // in this font
    size_t index;     // of the first character that it stands for
    float advance;
    Vector2 offset;
  };
  // The glyphs of a text in one direction, as they stand from left to right.
  std::vector<Glyph> Shape(std::u32string_view text, bool rightToLeft, FontStyle style) const;
  std::optional<Glyph> GlyphNamed(const std::string& name) const;

  // A glyph by its number, with `pixels` for the size of the font. An outline makes it wider on all sides, by
  // so many pixels; a glyph in colour has neither that nor a style.
  GlyphPicture Draw(uint32_t glyph, float pixels, FontStyle style = {}, float outline = 0) const;

  static void Describe(engine::Type& type);

 private:
  // The file, which is read when it is first needed; none if that can't be.
  detail::FontFile* Open() const;
  void Load(const std::string& path) const;

  mutable std::unique_ptr<detail::FontFile> opened_;
  mutable bool isTried_ = false;
  mutable float ascent_ = 0.93f;
  mutable float descent_ = 0.24f;
  mutable float leading_ = 0;
};

}  // namespace engine
