/*
 * Opens font files, turns texts into placed glyphs with HarfBuzz and draws single glyphs with
 * FreeType. A font with a file name is opened when it is first needed; if that fails, widths are
 * guessed and pictures stay empty. Measures are for a size of 1, and only drawing deals in pixels.
 * For characters that a font lacks, each client has a list of fallback fonts, which also remembers
 * the warnings already given.
 */
#include "engine/graphics/Font.h"

#include <ft2build.h>
#include <hb-ot.h>
#include <hb.h>

#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <cmath>
#include <filesystem>
#include <set>
#include <stdexcept>

#include "engine/files/FileSystem.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Parts of the font's size: how much bold thickens the strokes, how far italics lean to the right.
constexpr float boldness = 1.0f / 24;
constexpr float slant = 0.2f;

// What packages.txt installs. The first one that has a character is taken.
enum Installed : size_t { DefaultFont, EmojiFont, IconFont };
// The first three must stand in the order of the enum, which is used as an index. The others are
// only reached by FontFor, which goes down the list.
constexpr const char* installedFiles[] = {
    "fonts/truetype/manrope/Manrope-Medium.ttf",
    "fonts/truetype/noto/NotoColorEmoji.ttf",
    "fonts/truetype/materialdesignicons-webfont/materialdesignicons-webfont.ttf",
    "fonts/truetype/dejavu/DejaVuSans.ttf",
    "fonts-droid-fallback/truetype/DroidSansFallback.ttf",
    "fonts/truetype/tlwg/Loma.ttf",
};

// The folder stands for the package: fonts/truetype/manrope for the first file above. Several
// files of one folder thus count as one.
std::string PackageOf(const std::string& file) { return std::filesystem::path(file).parent_path(); }

// The fonts that a client falls back on, and what its log has said about fonts.
struct Fallbacks {
  std::vector<Ref<Font>> fonts;  // as in installedFiles; a missing one isn't real
  std::set<std::string> missingPackages;
  std::set<char32_t> missingCharacters;

  Fallbacks() {
    std::string missing;
    for (const char* name : installedFiles) {
      try {
        fonts.push_back(Font::Read(Client::Current().settings.fontFolder + "/" + name));
      } catch (const std::exception& error) {
        fonts.push_back(New<Font>());
        missingPackages.insert(PackageOf(name));
        missing += std::string(missing.empty() ? "" : ", ") + error.what();
      }
    }
    if (!missing.empty()) Log::Warning("Some texts and icons can't be shown, install the fonts: " + missing);
  }
};

// Moves along one side of a picture of four channels, and gives each new pixel the weighted mean of those
// near. The result is turned over its diagonal, so that a second call does the other side.
std::vector<float> Resampled(const std::vector<float>& from, int32_t length, int32_t rows,
                             int32_t newLength) {
  // `step` is the number of old pixels for a new one. From 128 to 32 it is 4, and pixels up to 4
  // away count; when enlarging, the reach stays 1, which blends the two neighbours.
  const float step = static_cast<float>(length) / static_cast<float>(newLength), reach = std::max(step, 1.0f);
  std::vector<float> to(size_t{4} * newLength * rows);
  for (int32_t x = 0; x < newLength; x++) {
    // Measures from the middles of pixels. With a step of 4 the new pixel 0 lies at 1.5, in the
    // middle of the old pixels 0 to 3.
    const float middle = (static_cast<float>(x) + 0.5f) * step - 0.5f;
    const int32_t first = std::max(0, static_cast<int32_t>(std::ceil(middle - reach)));
    const int32_t last = std::min(length - 1, static_cast<int32_t>(middle + reach));
    auto weight = [&](int32_t at) {
      return std::max(0.0f, reach - std::abs(static_cast<float>(at) - middle));
    };
    // At the edges part of the reach falls outside the picture. Dividing by the sum of the weights
    // that are left keeps the brightness there.
    float all = 0;
    for (int32_t at = first; at <= last; at++) all += weight(at);
    for (int32_t at = first; at <= last; at++) {
      const float share = weight(at) / all;
      const float* source = from.data() + 4 * at;
      // The new column x becomes row x of the result, which is `rows` pixels wide.
      float* target = to.data() + 4 * x * rows;
      for (int32_t row = 0; row < rows; row++, source += 4 * length, target += 4) {
        for (int channel = 0; channel < 4; channel++) target[channel] += source[channel] * share;
      }
    }
  }
  return to;
}

// Of a font that has its glyphs as coloured pictures of one size.
GlyphPicture DrawInColor(FT_Face face, uint32_t glyph, float pixels) {
  GlyphPicture picture;
  // Takes the first of the fixed sizes. FreeType returns 0 for success, so any error leaves the
  // picture empty.
  if (FT_Select_Size(face, 0) || FT_Load_Glyph(face, glyph, FT_LOAD_COLOR)) return picture;
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  const auto width = static_cast<int32_t>(bitmap.width), height = static_cast<int32_t>(bitmap.rows);
  // The pixels are copied below in one piece, so rows with a gap between them or in reverse order
  // are refused.
  if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || bitmap.pitch != 4 * width || width * height == 0)
    return picture;
  // With pictures made for 100 pixels and 25 wanted, this is 0.25, and a glyph 120 wide becomes
  // 30. Offsets shrink by the same factor.
  const float scale = pixels / face->size->metrics.y_ppem;
  auto scaled = [&](int32_t length) { return std::round(static_cast<float>(length) * scale); };
  picture.width = std::max(1, static_cast<int32_t>(scaled(width)));
  picture.height = std::max(1, static_cast<int32_t>(scaled(height)));
  picture.offset = {scaled(face->glyph->bitmap_left), scaled(face->glyph->bitmap_top)};
  picture.colors.assign(bitmap.buffer, bitmap.buffer + 4 * width * height);
  if (picture.width != width || picture.height != height) {
    const std::vector<float> whole(picture.colors.begin(), picture.colors.end());
    // The first call leaves the picture lying on its side, so the height is now the length and the
    // new width the number of rows. The second call sets it upright. Colours are still multiplied
    // by alpha here, so transparent pixels add no colour to the mean.
    const std::vector<float> fitted =
        Resampled(Resampled(whole, width, height, picture.width), height, picture.width, picture.height);
    picture.colors.resize(fitted.size());
    std::ranges::transform(fitted, picture.colors.begin(), [](float value) { return uint8_t(value + 0.5f); });
  }
  // FreeType has blue first, and all three multiplied by alpha.
  for (uint8_t *pixel = picture.colors.data(), *end = pixel + picture.colors.size(); pixel < end;
       pixel += 4) {
    std::swap(pixel[0], pixel[2]);
    if (pixel[3] == 0 || pixel[3] == 255) continue;
    // A colour of 64 at alpha 128 becomes 127. Rounding may leave a colour slightly above its
    // alpha, hence the limit.
    for (int i = 0; i < 3; i++) pixel[i] = static_cast<uint8_t>(std::min(255, pixel[i] * 255 / pixel[3]));
  }
  return picture;
}

bool IsBetween(char32_t character, char32_t first, char32_t last) {
  return character >= first && character <= last;
}

// For a size of 1. A bold font may have a space so narrow that the outline of a small caption closes it.
constexpr float narrowestSpace = 0.3f;

float GuessedAdvance(char32_t character) {
  if (IsBetween(character, 0x300, 0x36F) || character == 0xE31 || IsBetween(character, 0xE34, 0xE3A) ||
      IsBetween(character, 0xE47, 0xE4E)) {
    return 0;  // marks above and below the letter before
  }
  // Hangul letters and everything from the CJK signs on count as square, the rest as 0.6 wide.
  return IsBetween(character, 0x1100, 0x11FF) || character >= 0x2E80 ? 1 : 0.6f;
}

// Where parts of one script begin, and the end. Each script has rules of its own: how Arabic letters join,
// where Thai marks stand. Blanks, digits and the like belong to the letters before them.
std::vector<size_t> ScriptBounds(std::u32string_view text) {
  std::vector<size_t> bounds = {0};
  hb_script_t script = HB_SCRIPT_COMMON;
  for (size_t i = 0; i < text.size(); i++) {
    const hb_script_t next = hb_unicode_script(hb_unicode_funcs_get_default(), text[i]);
    if (next == HB_SCRIPT_COMMON || next == HB_SCRIPT_INHERITED || next == script) continue;
    // The first script found opens no new part, so blanks and digits before it join it. Three
    // Latin letters, a blank and two Greek ones give 0, 4 and 6; an empty text gives 0 and 0, one
    // empty part.
    if (script != HB_SCRIPT_COMMON) bounds.push_back(i);
    script = next;
  }
  bounds.push_back(text.size());
  return bounds;
}

}  // namespace

namespace detail {

struct FontFile {
  explicit FontFile(const std::string& path) : path(path) {
    hb_blob_t* blob = hb_blob_create_from_file_or_fail(path.c_str());
    hb_face_t* face = hb_face_create(blob, 0);
    hb_blob_destroy(blob);
    // HarfBuzz makes an empty face from a missing or unreadable blob, so this one test covers both
    // cases. The face must be released here, as no destructor runs after a constructor that
    // throws.
    if (hb_face_get_glyph_count(face) == 0) {
      hb_face_destroy(face);
      throw std::runtime_error(path + " is " + (blob ? "no font" : "missing"));
    }
    // In a font of 1000 units an advance of 600 becomes 0.6.
    unit = 1 / static_cast<float>(hb_face_get_upem(face));
    font = hb_font_create(face);
    // The font holds its own reference to the face, as the face does to the blob.
    hb_face_destroy(face);
  }
  FontFile(const FontFile&) = delete;
  ~FontFile() {
    hb_font_destroy(font);
    // This releases the face as well.
    if (library) FT_Done_FreeType(library);
  }

  FT_Face Face() {
    // Both are opened at the first call. If the face can't be opened, the library stays, so that
    // later calls return null without another attempt.
    if (!library && !FT_Init_FreeType(&library) && FT_New_Face(library, path.c_str(), 0, &face)) {
      face = nullptr;
    }
    return face;
  }

  const std::string path;
  float unit;  // of the font's measures, for a size of 1
  hb_font_t* font;

 private:
  // Only for pictures of glyphs.
  FT_Library library = nullptr;
  FT_Face face = nullptr;
};

}  // namespace detail

Font::Font() = default;
// Stands here because FontFile must be complete where its owner is destroyed.
Font::~Font() = default;

// Opens the file at once and passes on the exception if that fails, unlike Open, which logs it.
Font* Font::Read(const std::string& file) {
  auto* font = New<Font>();
  font->name = std::filesystem::path(file).stem();
  font->Load(file);
  return font;
}

void Font::Load(const std::string& path) const {
  // Set before anything can throw, so that Open doesn't try the same font again.
  isTried_ = true;
  opened_ = std::make_unique<detail::FontFile>(path);
  hb_font_extents_t extents;
  if (!hb_font_get_h_extents(opened_->font, &extents)) return;
  ascent_ = static_cast<float>(extents.ascender) * opened_->unit;
  // HarfBuzz counts what lies below the line as negative; here it is positive, so -250 of 1000
  // units gives 0.25.
  descent_ = static_cast<float>(-extents.descender) * opened_->unit;
  leading_ = static_cast<float>(extents.line_gap) * opened_->unit;
}

detail::FontFile* Font::Open() const {
  if (isTried_ || file.empty()) return opened_.get();
  isTried_ = true;
  try {
    // The name is appended to the font folder and must not lead out of it.
    if (!FileSystem::IsSafe(file)) throw std::runtime_error(file + " is no path below another");
    Load(Client::Current().settings.fontFolder + "/" + file);
  } catch (const std::exception& error) {
    // `second` is true only for a new entry, so each package is named once per client, including
    // those that Fallbacks has reported.
    if (Client::Current().Of<Fallbacks>().missingPackages.insert(PackageOf(file)).second) {
      Log::Warning(std::string("Texts are only guessed at: ") + error.what());
    }
  }
  return opened_.get();
}

Font* Font::Default() { return Client::Current().Of<Fallbacks>().fonts[DefaultFont]; }
Font* Font::Emoji() { return Client::Current().Of<Fallbacks>().fonts[EmojiFont]; }
Font* Font::Icons() { return Client::Current().Of<Fallbacks>().fonts[IconFont]; }

bool Font::Has(char32_t character) const {
  hb_codepoint_t glyph;
  // A font that can't be opened claims every character, as its widths are guessed anyway.
  return !Open() || hb_font_get_nominal_glyph(opened_->font, character, &glyph);
}

Font* Font::FontFor(char32_t character) {
  if (IsReal() && Has(character)) return this;
  auto& fallbacks = Client::Current().Of<Fallbacks>();
  for (Font* font : fallbacks.fonts) {
    // The emoji have digits and a blank too, which are only good as parts of other glyphs.
    if (character < 0x80 && (font == Emoji() || font == Icons())) continue;
    if (font->IsReal() && font->Has(character)) return font;
  }
  // What is never seen needs no glyph, and a missing package has been named already.
  const auto category = hb_unicode_general_category(hb_unicode_funcs_get_default(), character);
  const bool isUnseen = category == HB_UNICODE_GENERAL_CATEGORY_CONTROL ||
                        category == HB_UNICODE_GENERAL_CATEGORY_FORMAT ||
                        IsBetween(character, 0xFE00, 0xFE0F);
  // The insertion comes last, so a character is only remembered when it is also logged, and each
  // is logged once.
  if (!isUnseen && fallbacks.missingPackages.empty() &&
      fallbacks.missingCharacters.insert(character).second) {
    Log::Warning(Text::Format("No font has the character U+{0:X4}", static_cast<uint32_t>(character)));
  }
  return this;
}

std::optional<Font::Glyph> Font::GlyphNamed(const std::string& name) const {
  hb_codepoint_t number;
  if (!Open() || !hb_font_get_glyph_from_name(opened_->font, name.c_str(), -1, &number)) return std::nullopt;
  // The glyph belongs to no text, so its index is 0.
  return Glyph{
      number, 0, static_cast<float>(hb_font_get_glyph_h_advance(opened_->font, number)) * opened_->unit, {}};
}

// Gives the glyphs from left to right as they are seen, each with the index of its character in
// the whole text.
std::vector<Font::Glyph> Font::Shape(std::u32string_view text, bool rightToLeft, FontStyle style) const {
  std::vector<Glyph> glyphs;
  if (!Open()) {
    for (size_t i = 0; i < text.size(); i++) {
      // Without a font the characters themselves take the place of glyph numbers. Three characters
      // from right to left come out with the indexes 2, 1, 0.
      size_t index = rightToLeft ? text.size() - 1 - i : i;
      glyphs.push_back({text[index], index, GuessedAdvance(text[index]), {}});
    }
    return glyphs;
  }
  std::vector<size_t> bounds = ScriptBounds(text);
  const size_t parts = bounds.size() - 1;
  const bool isHeavy = hb_style_get_value(opened_->font, HB_STYLE_TAG_WEIGHT) >= 700;
  hb_buffer_t* buffer = hb_buffer_create();
  for (size_t i = 0; i < parts; i++) {
    // HarfBuzz returns each part in the order seen from left to right, so for a text from right to
    // left the last part comes first.
    const size_t part = rightToLeft ? parts - 1 - i : i;
    hb_buffer_clear_contents(buffer);
    // The whole text is handed over with the range of the part, so that letters at its edges see
    // their neighbours. It also makes the clusters indexes into the whole text, which the lookup
    // of blanks below relies on.
    hb_buffer_add_codepoints(buffer, reinterpret_cast<const hb_codepoint_t*>(text.data()),
                             static_cast<int>(text.size()), static_cast<unsigned>(bounds[part]),
                             static_cast<int>(bounds[part + 1] - bounds[part]));
    hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string("en", -1));  // not that of the machine
    // Fills in only what isn't set yet, here the script; the direction and the language must
    // therefore be set before.
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(opened_->font, buffer, nullptr, 0);
    unsigned count;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    for (unsigned j = 0; j < count; j++) {
      auto advance = static_cast<float>(places[j].x_advance) * opened_->unit;
      if (isHeavy && text[infos[j].cluster] == ' ') advance = std::max(advance, narrowestSpace);
      // Makes room for the thicker strokes that Draw adds, by the same part of the size. Marks
      // without an advance stay on their letter.
      if (style.bold && advance > 0) advance += boldness;
      const Vector2 offset = {static_cast<float>(places[j].x_offset), static_cast<float>(places[j].y_offset)};
      glyphs.push_back({infos[j].codepoint, infos[j].cluster, advance, offset * opened_->unit});
    }
  }
  hb_buffer_destroy(buffer);
  return glyphs;
}

GlyphPicture Font::Draw(uint32_t glyph, float pixels, FontStyle style, float outline) const {
  GlyphPicture picture;
  FT_Face face = Open() ? opened_->Face() : nullptr;
  // FreeType counts in 64ths of a pixel: 10.5 becomes 672.
  auto fixed = [](float value) { return static_cast<FT_Pos>(value * 64 + 0.5f); };
  // Written this way round, the test also refuses a size that is not a number.
  if (!face || !(pixels > 0)) return picture;
  // Glyphs that are coloured pictures have no contour to stroke, so their outline is empty.
  if (FT_HAS_COLOR(face) && FT_HAS_FIXED_SIZES(face))
    return outline > 0 ? picture : DrawInColor(face, glyph, pixels);
  // At 72 dots per inch a point is a pixel, so the size can be given in pixels.
  if (FT_Set_Char_Size(face, 0, fixed(pixels), 72, 72) ||
      FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) ||
      face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) {
    return picture;
  }
  if (style.bold) FT_Outline_Embolden(&face->glyph->outline, fixed(pixels * boldness));
  if (style.italic) {
    // In units of 1/65536. A point 10 above the base line moves 2 to the right, and the line
    // itself stays in place.
    FT_Matrix lean = {0x10000, static_cast<FT_Fixed>(slant * 0x10000), 0, 0x10000};
    FT_Outline_Transform(&face->glyph->outline, &lean);
  }

  FT_Glyph shape;
  if (FT_Get_Glyph(face->glyph, &shape)) return picture;
  if (outline > 0) {
    FT_Stroker stroker;
    if (!FT_Stroker_New(face->glyph->library, &stroker)) {
      FT_Stroker_Set(stroker, fixed(outline), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
      // Takes the outer border alone, which gives the whole glyph grown by `outline`, not a ring.
      // The last argument releases the shape that is replaced.
      FT_Glyph_StrokeBorder(&shape, stroker, false, true);
      FT_Stroker_Done(stroker);
    }
  }
  // On success `shape` becomes the bitmap and the former outline is released; on failure it stays
  // as it was. Either way one shape is left to release at the end.
  if (!FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true)) {
    auto* bitmap = reinterpret_cast<FT_BitmapGlyph>(shape);
    picture.width = static_cast<int32_t>(bitmap->bitmap.width);
    picture.height = static_cast<int32_t>(bitmap->bitmap.rows);
    picture.offset = {static_cast<float>(bitmap->left), static_cast<float>(bitmap->top)};
    for (int32_t y = 0; y < picture.height; y++) {
      // Rows in the bitmap may be longer than the picture is wide, so they are copied one by one,
      // without the filling.
      const uint8_t* row = bitmap->bitmap.buffer + y * bitmap->bitmap.pitch;
      picture.coverage.insert(picture.coverage.end(), row, row + picture.width);
    }
  }
  FT_Done_Glyph(shape);
  return picture;
}

// The file name is enough, since Open loads the rest from it when needed.
void Font::Describe(engine::Type& type) { type.Field("file", &Font::file); }
ENGINE_TYPE(Font)
ENGINE_ASSET(Font, ".ttf", ".otf")

}  // namespace engine
