// The sprites.json of a folder, which gives many sprites their paths. docs/ui.md says how it is written.

#include <cmath>
#include <stdexcept>

#include "engine/content/AssetTable.h"
#include "engine/content/Fields.h"
#include "engine/content/Palette.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/files/Json.h"
#include "engine/files/JsonTree.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Portrait.h"
#include "engine/graphics/Svg.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Color.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

constexpr float glyphSide = 128;  // that of the emoji in their font

// A square as high as the font's line, with the glyph in its middle. One without colours is white.
Texture* GlyphSquare(const Font& font, const Font::Glyph& glyph, float side) {
  const float size = side / (font.Ascent() + font.Descent());
  const GlyphPicture picture = font.Draw(glyph.number, size);
  const auto length = static_cast<int32_t>(side);
  // Centred by the advance, not by the width of the picture. With side 128, advance 1 and size
  // 102.4, 12.8 is free on the left; an offset of 2 makes that 14.8, rounded to 15.
  const auto left = static_cast<int32_t>(std::lround((side - glyph.advance * size) / 2 + picture.offset.x));
  // The baseline lies Ascent() * size below the upper edge, and the offset counts upwards from it,
  // hence the minus.
  const auto top = static_cast<int32_t>(std::lround(font.Ascent() * size - picture.offset.y));
  Texture* texture = Texture::Create(length, length);
  // A glyph may reach beyond the square, so it is cut to what fits. With left -6, width 140 and
  // length 128, columns 6 to 133 are copied, which fills the row. The same is done for rows, and
  // `first < end` keeps a negative count from the copying below.
  const int32_t first = std::max(0, -left), end = std::min(picture.width, length - left);
  for (int32_t y = std::max(0, -top); y < std::min(picture.height, length - top) && first < end; y++) {
    uint8_t* to = &texture->pixels[4 * ((top + y) * length + left + first)];
    const size_t from = y * picture.width + first;
    if (!picture.colors.empty()) {
      std::copy_n(&picture.colors[4 * from], 4 * (end - first), to);
      continue;
    }
    // Without colours there is one byte of coverage a pixel, which becomes the alpha over plain
    // white.
    std::fill_n(to, 4 * (end - first), uint8_t{255});
    for (int32_t x = 0; x < end - first; x++) to[4 * x + 3] = picture.coverage[from + x];
  }
  return texture;
}

// Shapes the whole text at once, so that a sequence the font joins into one glyph counts as one
// emoji.
Texture* EmojiPicture(std::string_view text) {
  std::u32string characters;
  for (size_t i = 0; i < text.size();) characters += Text::Next(text, i);
  const Font& font = *Font::Emoji();
  std::vector<Font::Glyph> glyphs = font.Shape(characters, false, {});
  std::erase_if(glyphs, [](const Font::Glyph& glyph) { return glyph.advance == 0; });  // joiners
  // Two emoji side by side fail here, as does glyph 0, which fonts use for characters they lack. A
  // font that isn't real can't be asked, so then an empty glyph may stand in.
  if (font.IsReal() && (glyphs.size() != 1 || glyphs[0].number == 0)) {
    throw std::runtime_error(Text::Format("There is no emoji \"{0}\"", text));
  }
  return GlyphSquare(font, glyphs.empty() ? Font::Glyph{} : glyphs[0], glyphSide);
}

// Looks the name up now, so that an unknown one fails on reading, but draws for the scale asked
// for: 256 pixels a side at scale 2. The function holds its own Ref to the font and a copy of the
// glyph.
Texture* IconPicture(const std::string& name) {
  const Ref<Font> font = Font::Icons();
  const std::optional<Font::Glyph> glyph = font->GlyphNamed(name);
  if (font->IsReal() && !glyph) throw std::runtime_error(Text::Format("There is no icon \"{0}\"", name));
  return Texture::CreateScalable(
      [=](float scale) { return GlyphSquare(*font, glyph.value_or(Font::Glyph{}), glyphSide * scale); });
}

// Chooses by the look of the text: with paint it must be an SVG, with a slash it is the path of a
// texture, in plain ASCII the name of an icon, and otherwise an emoji.
Texture* PictureOf(const std::string& text, std::string_view paint) {
  auto& resources = Client::Current().Of<Resources>();
  if (!paint.empty()) {
    if (auto* svg = As<Svg>(resources.Find(text, typeid(Svg)))) return svg->Picture(paint);
    throw std::runtime_error(Text::Format("There is no SVG picture \"{0}\" to paint", text));
  }
  if (Text::Contains(text, "/")) {
    if (auto* texture = As<Texture>(resources.Find(text, typeid(Texture)))) return texture;
    throw std::runtime_error(Text::Format("There is no picture \"{0}\"", text));
  }
  // The bytes are taken as unsigned; as signed ones, those of an emoji could be negative and pass
  // for ASCII.
  return std::ranges::all_of(text, [](uint8_t byte) { return byte < 0x80; }) ? IconPicture(text)
                                                                             : EmojiPicture(text);
}

// The same picture, light and dark where it was, in one colour of the palette.
Texture* InShadesOf(std::string_view name, Texture* picture) {
  // Looked up before the texture is made, so a wrong name fails here and not while drawing.
  const std::optional<Color> color = Palette::Find(name);
  if (!color) throw std::runtime_error(Text::Format("There is no colour \"{0}\"", name));
  return Texture::CreateScalable([color = *color, picture = Ref<Texture>(picture)](float scale) {
    const Texture& source = picture->AtScale(scale);
    Texture* shaded = Texture::Create(source.width, source.height);
    for (size_t i = 0; i < source.pixels.size(); i += 4) {
      const uint8_t* from = &source.pixels[i];
      // The weights add up to 1, so light stays within 0 to 255, and shade within 90 to 255. A
      // channel of 0.5 in the colour thus runs from 45 for black to 127.5 for white, before
      // rounding.
      const float light = 0.3f * from[0] + 0.59f * from[1] + 0.11f * from[2];
      const float shade = 90 + light * 165 / 255;  // nothing gets so dark that it is lost on the ground
      const float channels[] = {color.r * shade, color.g * shade, color.b * shade};
      std::ranges::transform(channels, &shaded->pixels[i],
                             [](float channel) { return static_cast<uint8_t>(std::lround(channel)); });
      // The outline comes from the picture; the alpha of the palette's colour isn't used.
      shaded->pixels[i + 3] = from[3];
    }
    return shaded;
  });
}

// Anything but a whole number is passed over, so that the count comes out short and the check
// below refuses it: [4, 4, 4] fails as does a single text.
Vector4 BorderOf(const JsonNode& node) {
  std::vector<float> sides;
  auto add = [&](const JsonNode& one) {
    if (one.Is(JsonNode::Whole)) sides.push_back(static_cast<float>(one.AsWhole()));
  };
  if (node.Is(JsonNode::List)) {
    for (const JsonNode& one : node) add(one);
  } else {
    // One number stands for all four sides: 12 becomes 12, 12, 12, 12.
    for (int i = 0; i < 4; i++) add(node);
  }
  if (sides.size() != 4)
    throw std::runtime_error("A border is one whole number, or four: left, bottom, right, top");
  return {sides[0], sides[1], sides[2], sides[3]};
}

// Writes the entry out as JSON again, since Fields fills an object from text.
Sprite* ReadPortrait(const JsonNode& entry) {
  auto* portrait = New<Portrait>();
  const std::string problems = Fields::FromJson(portrait, Json::Write(Json::ToValue(entry)));
  // Their places count in the text just written, which nobody sees.
  if (!problems.empty()) throw std::runtime_error(problems.substr(problems.find(' ') + 1));
  return Sprite::Create(portrait->MakeTexture());
}

// An entry with a model is a portrait and takes none of the keys below. Otherwise the entry's own
// text is the picture, unless a member named picture replaces it; an unknown key raises an
// exception, so that misspellings show.
Asset* ReadSpriteEntry(const JsonNode& entry) {
  if (entry.Is(JsonNode::Object) && entry.Find("model")) return ReadPortrait(entry);
  std::string_view picture = entry.AsText(), phone, paint, shades;
  Vector4 border;
  for (const JsonNode& member : entry) {
    if (member.Key() == "picture") {
      picture = member.AsText();
    } else if (member.Key() == "phone") {
      phone = member.AsText();
    } else if (member.Key() == "paint") {
      paint = member.AsText();
    } else if (member.Key() == "shades") {
      shades = member.AsText();
    } else if (member.Key() == "border") {
      border = BorderOf(member);
    } else {
      throw std::runtime_error(
          Text::Format("A sprite has no \"{0}\", but: picture, phone, paint, shades, border", member.Key()));
    }
  }
  Texture* texture = PictureOf(std::string(picture), paint);
  if (!phone.empty()) {
    // Made on every device, so that a check of the content finds its faults.
    Texture* onPhone = PictureOf(std::string(phone), paint);
    // The paint applies to both pictures, so with paint the one for phones must be an SVG too.
    if (Client::Current().Of<Device>().IsMobile()) texture = onPhone;
  }
  // Comes after the choice of picture, so the one for phones is shaded as well.
  if (!shades.empty()) texture = InShadesOf(shades, texture);
  Sprite* sprite = Sprite::Create(texture);
  sprite->border = border;
  return sprite;
}

// Its initialiser does the registering as the program starts. Nothing reads the value, hence
// maybe_unused.
[[maybe_unused]] const bool hasSpriteTables =
    AssetTable::Register(typeid(Sprite), "sprites.json", ReadSpriteEntry);

}  // namespace

}  // namespace engine
