/*
 * Checks how pictures become sprites: SVG files drawn at the scale asked for, tables that name
 * sprites by picture, emoji or icon, and palettes that lend them their colours. The cases that
 * need content write a small folder of files and start a client on it; a project's files there
 * take precedence over the common ones. The results are judged by single pixels, and mistakes by
 * the messages they leave, often just one for each. The last cases turn to the fonts behind the
 * glyphs.
 */
#include <gmock/gmock.h>

#include "engine/content/ContentChecker.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/graphics/TextLayout.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/canvas/Image.h"
#include "tests/support/ContentFolder.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Red, green, blue and alpha, at a place in parts of the picture's size.
std::vector<int> PixelAt(const Texture& texture, double x, double y) {
  // Pixels lie row by row with four bytes each. In a picture of 32 x 16 the place (0.5, 0.5) is
  // column 16 of row 8, pixel 272 and byte 1088. Both parts must stay below 1, as 1 is already
  // past the edge.
  auto pixel =
      texture.pixels.begin() + 4 * (int(y * texture.height) * texture.width + int(x * texture.width));
  return {pixel, pixel + 4};
}

// The left half is painted and the right half is clear. The rest tries the reader: a header, a
// comment with a ">" inside, a unit, two kinds of quotes, and a colour by name with white for when
// no palette gives one.
constexpr const char* paintedHalf = R"svg(<?xml version="1.0"?><!-- a > b -->
  <svg stroke-width="1" width="32px" height='16'><g><rect width="16" height="16" fill="var(--top, #fff)"/></g></svg>)svg";

TEST(Svg, IsSharpAtEveryScale) {
  ContentFolder content;
  content.Write("common/Half.svg", paintedHalf);
  Client client(content.Settings());
  const Texture& texture = *Resources::Load<Sprite>("Half")->texture;
  // Sizes are rounded up in steps, so that not every scale needs its own picture: 32 * 0.55 = 17.6
  // becomes 20, and 32 * 7.9 = 252.8 becomes 256. Extreme scales end at 2048 and 4, and zero or no
  // number at all means the natural size.
  struct {
    float scale;
    int32_t width;
  } rows[] = {{1, 32},      {0.5f, 16}, {0.55f, 20}, {7.9f, 256},
              {1e9f, 2048}, {1e-9f, 4}, {0, 32},     {std::nanf(""), 32}};
  for (const auto& row : rows) {
    const Texture& scaled = texture.AtScale(row.scale);
    EXPECT_EQ(scaled.width, row.width) << row.scale;
    EXPECT_EQ(scaled.height, row.width / 2) << row.scale;
    // The two places lie on either side of the painted edge. Full white on one and nothing on the
    // other means that the edge wasn't blurred by stretching.
    EXPECT_THAT(PixelAt(scaled, 0.4999, 0.5), ElementsAre(255, 255, 255, 255)) << row.scale;
    EXPECT_EQ(PixelAt(scaled, 0.5, 0.5)[3], 0) << row.scale;
  }
  // Compares addresses: 7.5 is rounded up to 8, and both must share one texture.
  EXPECT_EQ(&texture.AtScale(7.5f), &texture.AtScale(8));
}

TEST(Svg, SaysInOneLineWhatIsWrong) {
  // The last text is well formed and fails by its size alone, with 2 << 20 spaces inside.
  const std::pair<std::string, const char*> rows[] = {
      {"", "no SVG"},
      {"<html></html>", "no SVG"},
      {R"(<svg width="8" height="8"><rect width="4)", "end is missing"},
      {R"(<svg width="8" height="8"><g>)", "end is missing"},
      {R"(<svg width="8" height="8"><g></svg>)", "out of place"},
      {R"(<svg width="100%" height="8"/>)", "needs a width"},
      {R"(<svg width=></svg>)", "needs a width"},
      {R"(<svg width="900000" height="900000"/>)", "900000 x 900000 pixels"},
      {R"(<svg width="8" height="8"><text>Hi</text></svg>)", "<text> can't be drawn"},
      {R"(<svg width="8" height="8"><linearGradient><stop/></linearGradient></svg>)", "needs two colours"},
      {R"x(<svg width="8" height="8"><rect fill="var(--mauve)"/></svg>)x", "no colour \"mauve\""},
      {R"(<svg width="8" height="8">)" + std::string(2 << 20, ' ') + "</svg>", "larger than 1 MB"}};
  for (const auto& [text, problem] : rows) {
    ContentFolder content;
    content.Write("common/Bad.svg", text);
    Client client(content.Settings());
    LogRecorder log;
    EXPECT_FALSE(Resources::Load<Sprite>("Bad"));
    // The broken file is asked for twice, as a sprite and as a texture, but may complain only
    // once.
    EXPECT_FALSE(Resources::Load<Texture>("Bad"));
    EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr(problem)));
  }
}

TEST(Palette, OfAProjectRecoloursWhatIsCommon) {
  ContentFolder content;
  content.Write("common/palette.json",
                R"({"green-top": "#00ff00", "red-top": "#ff0000", "quiet": "#000000"})");
  content.Write("farm/palette.json", R"({"green-top": "#008040", "quiet": "#0000ff"})");
  content.Write("common/UI/Half.svg", paintedHalf);
  // The paint completes the names in the picture: with "green", its --top is looked up as
  // "green-top".
  content.Write("common/UI/sprites.json", R"({
    "Green": {"picture": "UI/Half", "paint": "green", "border": [1, 2, 3, 4]},
    "Red": {"picture": "UI/Half", "paint": "red", "border": 5}})");
  content.Write("common/Key.json", R"({"Rectangle": {}, "Image": {"sprite": "UI/Green", "color": "quiet"}})");
  Client client(content.Settings("farm"));
  const Image* image = Resources::Load<Image>("Key");
  // Here and in the green sprite the farm's palette wins over the common one. It has no "red-top",
  // so the red sprite further down takes the common colour.
  EXPECT_EQ(image->color, Color::Blue());
  EXPECT_THAT(PixelAt(image->Sprite()->texture->AtScale(2), 0, 0), ElementsAre(0, 0x80, 0x40, 255));
  EXPECT_EQ(image->Sprite()->border, (Vector4{1, 2, 3, 4}));
  EXPECT_THAT(PixelAt(Resources::Load<Sprite>("UI/Red")->texture->AtScale(1), 0, 0),
              ElementsAre(255, 0, 0, 255));
}

TEST(SpriteTable, GivesGlyphsTheirPaths) {
  ContentFolder content;
  content.Write("common/Icons/sprites.json",
                R"({"Ball": "🔵", "Stop": "stop", "Heart": "❤️", "Pilot": "👩‍🚀"})");
  content.Write("farm/Icons/sprites.json", R"({"Ball": "🔴"})");
  Client client(content.Settings("farm"));
  Sprite* ball = Resources::Load<Sprite>("Icons/Ball");
  // The same pointer again: a sprite is made once and then kept.
  EXPECT_EQ(Resources::Load<Sprite>("Icons/Ball"), ball);
  EXPECT_EQ(ball->area, (Rect{0, 0, 128, 128}));
  // The ball is blue in the common table, but the farm's own entry makes it red.
  EXPECT_THAT(PixelAt(*ball->texture, 0.5, 0.5),
              ElementsAre(testing::Gt(200), testing::Lt(99), testing::Lt(99), 255));
  EXPECT_EQ(PixelAt(*ball->texture, 0, 0)[3], 0);

  const Texture& stop = Resources::Load<Sprite>("Icons/Stop")->texture->AtScale(4);
  EXPECT_EQ(stop.width, 512);
  // Probes the icon's square just inside and just outside its edges, along the diagonal.
  for (double place : {0.27, 0.73}) EXPECT_THAT(PixelAt(stop, place, place), ElementsAre(255, 255, 255, 255));
  for (double place : {0.23, 0.77}) EXPECT_EQ(PixelAt(stop, place, place)[3], 0);
  // The farm's ball replaces the common one instead of adding a fifth sprite.
  EXPECT_EQ(Resources::LoadAll<Sprite>("Icons").size(), 4u);
}

TEST(SpriteTable, ShowsAPictureInTheShadesOfOneColour) {
  ContentFolder content;
  content.Write("common/palette.json", R"({"ink": "#0080ff"})");
  content.Write("common/Icons/Drawn.svg",
                R"svg(<svg width="32" height="16"><rect width="16" height="16" fill="#fff"/>
    <rect x="16" width="8" height="16" fill="#400"/></svg>)svg");
  content.Write("common/Icons/sprites.json", R"({"Two": {"picture": "Icons/Drawn", "shades": "ink"}})");
  Client client(content.Settings());
  for (float scale : {1.0f, 2.0f}) {
    const Texture& drawn = Resources::Load<Sprite>("Icons/Two")->texture->AtScale(scale);
    EXPECT_EQ(drawn.width, 32 * scale);
    // White takes on the full ink colour and the dark red only a dark shade of it, whatever its
    // own hue was. The last quarter of the picture is empty and has to stay so.
    EXPECT_THAT(PixelAt(drawn, 0.25, 0.5), ElementsAre(0, 128, 255, 255));
    EXPECT_THAT(PixelAt(drawn, 0.6, 0.5), ElementsAre(0, testing::Lt(60), testing::Lt(120), 255));
    EXPECT_EQ(PixelAt(drawn, 0.9, 0.5)[3], 0);
  }
}

TEST(SpriteTable, MayShowAnotherPictureOnPhones) {
  ContentFolder content;
  content.Write("common/Icons/sprites.json", R"({"Ball": {"picture": "🔵", "phone": "🔴"}})");
  for (const auto& [platform, redAndBlue] : {std::pair{Platform::Linux, std::pair{false, true}},
                                             std::pair{Platform::Android, std::pair{true, false}}}) {
    Client client(content.Settings());
    // Set after the client has started but before the first load, which is when the picture is
    // chosen.
    client.Of<Device>().platform = platform;
    const std::vector<int> middle = PixelAt(*Resources::Load<Sprite>("Icons/Ball")->texture, 0.5, 0.5);
    EXPECT_EQ(std::pair(middle[0] > 200, middle[2] > 200), redAndBlue);
  }
}

TEST(SpriteTable, SaysInOneLineWhatIsWrong) {
  ContentFolder content;
  content.Write("common/UI/Half.svg", paintedHalf);
  content.Write("common/UI/sprites.json", R"({
    "Letter": "Ж", "Two": "🔵🔵", "Icon": "no-such-icon", "File": "UI/Lost",
    "Paint": {"picture": "UI/Half", "paint": "mauve"},
    "Border": {"picture": "UI/Half", "border": [1, 2]}, "Key": {"glyph": "stop"}, "Good": "🔵",
    "Phone": {"picture": "🔵", "phone": "no-such-phone"}, "Shades": {"picture": "🔵", "shades": "mauve"}})");
  EXPECT_THAT(
      ContentChecker::Check(content.Path()),
      ElementsAre(HasSubstr("sprites.json:2:15: There is no emoji \"Ж\""), HasSubstr("no emoji"),
                  HasSubstr("no icon \"no-such-icon\""), HasSubstr("no picture \"UI/Lost\""),
                  HasSubstr("no paint \"mauve\""), HasSubstr("A border is"), HasSubstr("no \"glyph\""),
                  HasSubstr("no icon \"no-such-phone\""), HasSubstr("no colour \"mauve\"")));
}

TEST(SpriteTable, GoesOnWithoutFonts) {
  Client client({.fontFolder = "/nowhere"});
  LogRecorder log;
  for (const char* path : {"UI/Icons/Coin", "UI/Icons/Gem", "UI/Icons/Settings"}) {
    // A missing font must not cost the layout its sizes: the sprites are as wide as ever, and text
    // still takes up room. Three sprites and a text together leave one message.
    EXPECT_EQ(Resources::Load<Sprite>(path)->texture->AtScale(1).width, 128);
  }
  EXPECT_GT(TextLayout("5 🪙", {.font = Resources::Load<Font>("Fonts/Bold")}).Width(), 0);
  EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr("install the fonts")));
}

TEST(Font, ShowsEmojiWholeAndInColour) {
  Client client;
  LogRecorder log;
  // Most of these consist of several code points, such as the pilot, a woman and a rocket with a
  // joiner between them. Each must still become one picture.
  for (std::string emoji : {"🪙", "⚡", "❤️", "👩‍🚀", "👍🏽", "🇧🇷", "1️⃣"}) {
    const TextLayout layout("a " + emoji + " b", {.size = 40});
    // One run for the letters before the emoji, one for the emoji and one for those behind it.
    ASSERT_EQ(layout.Runs().size(), 3u) << emoji;
    const TextLayout::Run& run = layout.Runs()[1];
    // The same text without the emoji, both spaces kept, is taken off, which leaves the emoji's
    // own width.
    EXPECT_NEAR(layout.Width() - TextLayout("a  b", {.size = 40}).Width(), 50, 1) << emoji;
    const GlyphPicture picture = run.font->Draw(run.glyphs[0].number, 40);
    EXPECT_EQ(picture.width, 50) << emoji;
    EXPECT_EQ(picture.colors.size(), 4u * picture.width * picture.height) << emoji;
    EXPECT_EQ(run.font->Draw(run.glyphs[0].number, 40, {}, 2).width, 0) << emoji;
  }
  EXPECT_THAT(log.Texts(), ElementsAre());
  // The character stands in the text twice but is reported once.
  TextLayout("\U00013000 and \U00013000", {});
  EXPECT_THAT(log.Texts(), ElementsAre("Warning: No font has the character U+13000"));
}

}  // namespace
}  // namespace engine
