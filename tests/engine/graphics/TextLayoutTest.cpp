/*
 * Checks how text is broken into lines, measured, styled and placed, and then how fonts and labels
 * behave on top of that. A test lays out a string with its settings and reads back lines, runs,
 * glyphs and byte offsets. Expected values are either fixed widths of the installed fonts or sums
 * of the widths of smaller layouts. A Client comes first in each test, since its settings say
 * where the fonts are.
 */
#include "engine/graphics/TextLayout.h"

#include <gmock/gmock.h>

#include "engine/content/Resources.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Label.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::FloatEq;

constexpr float lineHeight = 43.712f;  // of the default font at its default size

// A negative width sets no limit, so lines then end only where the text itself breaks them.
TextLayout Lay(std::string_view text, float width = -1) {
  TextSettings settings;
  settings.width = width;
  return TextLayout(text, settings);
}

// Gives byte offsets into the source text, with markup counted, not numbers of characters.
std::vector<int32_t> Starts(const TextLayout& layout) {
  std::vector<int32_t> starts;
  for (const TextLayout::Line& line : layout.Lines()) starts.push_back(line.first);
  return starts;
}

// The same on every machine: the fonts come from the packages that the scripts install.
TEST(TextLayout, MeasuresEveryLanguage) {
  Client client;
  struct {
    const char* text;
    float width;
    const char* font;
  } rows[] = {{"Hello", 76.352f, "Manrope-Medium"},
              {"Привет", 112.736f, "Manrope-Medium"},
              {"你好世界", 128, "DroidSansFallback"},
              {"こんにちは", 160, "DroidSansFallback"},
              {"안녕하세요", 160, "DroidSansFallback"},
              {"สวัสดี", 77.8125f, "Loma"},
              {"שלום", 70.8125f, "DejaVuSans"},
              {"   ", 19.2f, "Manrope-Medium"},
              {"", 0, ""}};
  for (const auto& row : rows) {
    TextLayout layout = Lay(row.text);
    EXPECT_FLOAT_EQ(layout.Width(), row.width) << row.text;
    // The height stays that of the default font even where another font supplies the glyphs, so
    // mixed languages keep even line spacing.
    EXPECT_FLOAT_EQ(layout.Height(), lineHeight) << row.text;
    // Empty text still has the height of one line but no run, so there is no font to compare.
    if (layout.Runs().empty()) continue;
    EXPECT_EQ(layout.Runs().size(), 1u) << row.text;
    EXPECT_EQ(layout.Runs()[0].font->name, row.font) << row.text;
  }
}

TEST(TextLayout, JoinsLettersWhereverTheyStand) {
  Client client;
  const float joined = Lay("العربية").Width();
  EXPECT_FLOAT_EQ(joined, 87.453125f);
  EXPECT_FLOAT_EQ(Lay("עברית العربية").Width(), Lay("עברית ").Width() + joined);
  // The space after the Arabic word is as wide as one after a Hebrew letter, not as one after
  // "abc". Subtracting the two Hebrew widths leaves just that space.
  EXPECT_FLOAT_EQ(Lay("abc العربية 12").Width(),
                  Lay("abc ").Width() + Lay("א ").Width() - Lay("א").Width() + joined + Lay("12").Width());
}

TEST(TextLayout, BreaksLinesWhereTheLanguageDoes) {
  Client client;
  // A space belongs to the line it ends: "The quick " is 10 bytes, "brown fox " ends at 20 and
  // "jumps over " at 31.
  EXPECT_THAT(Starts(Lay("The quick brown fox jumps over the lazy dog", 200)), ElementsAre(0, 10, 20, 31));
  // Each character is 32 wide and takes 3 bytes. Three make 96, which fits into 100, so a line
  // begins every 9 bytes.
  EXPECT_THAT(Starts(Lay("你好世界你好世界", 100)), ElementsAre(0, 9, 18));
  // Three characters would fit into 97, but the stop would then begin the next line. So the third
  // goes down with it, and the break falls at byte 6.
  EXPECT_THAT(Starts(Lay("你好世。界", 97)), ElementsAre(0, 6));  // no line begins with the full stop
  // Leaves room for the three words but not for the dash. The last word has to go down with the
  // dash, and it begins at byte 20, as Cyrillic letters take 2 bytes each.
  const float beforeDash = Lay("Победите в ней").Width() + 5;
  EXPECT_THAT(Starts(Lay("Победите в ней — и всё", beforeDash)), ElementsAre(0, 20))
      << "no line begins with the dash";
  // A word too long for the width is cut between letters, into pieces of 5, 7 and 8.
  EXPECT_THAT(Starts(Lay("Supercalifragilistic", 100)), ElementsAre(0, 5, 12));
  // The empty line counts, beginning at byte 2, and the last newline opens one more line at 5, the
  // end of the text.
  EXPECT_THAT(Starts(Lay("a\n\nb\n", 100)), ElementsAre(0, 2, 3, 5));
  // The color tag fills bytes 2 to 12, "b" is byte 13 and the br tag ends at 17, so "c" opens the
  // second line at 18.
  EXPECT_THAT(Starts(Lay("a <color=red>b<br>c</color>")), ElementsAre(0, 18));
}

TEST(TextLayout, GivesLinesFromTheTopDown) {
  Client client;
  TextLayout layout = Lay("one\n<size=64>two</size>\nthree");
  ASSERT_EQ(layout.Lines().size(), 3u);
  // Heights run downwards from 0 at the top. The second line is twice as high, as 64 is twice the
  // default size of 32, so the third begins after 1 + 2 line heights.
  EXPECT_FLOAT_EQ(layout.Lines()[1].top, -lineHeight);
  EXPECT_FLOAT_EQ(layout.Lines()[1].height, 2 * lineHeight);
  EXPECT_FLOAT_EQ(layout.Lines()[2].top, -3 * lineHeight);
  EXPECT_FLOAT_EQ(layout.Height(), 4 * lineHeight);
}

TEST(TextLayout, ReadsMarkup) {
  Client client;
  TextLayout layout = Lay("a<color=#ff000080>b<size=64><b>c</b></size></color>d<i>e</i>");
  // There is one run for each change of style. Nested tags keep what the outer ones set, so "c" is
  // red, large and bold, and closing tags bring back the earlier values for "d".
  ASSERT_EQ(layout.Runs().size(), 5u);
  EXPECT_FALSE(layout.Runs()[0].hasColor);
  EXPECT_EQ(layout.Runs()[1].color, (Color{1, 0, 0, 128 / 255.0f}));
  EXPECT_EQ(layout.Runs()[2].color, layout.Runs()[1].color);
  EXPECT_EQ(layout.Runs()[2].size, 64);
  EXPECT_TRUE(layout.Runs()[2].style.bold);
  EXPECT_FALSE(layout.Runs()[3].hasColor);
  EXPECT_EQ(layout.Runs()[3].size, 32);
  EXPECT_TRUE(layout.Runs()[4].style.italic);
  EXPECT_FLOAT_EQ(Lay("<color=red>Hello</color>").Width(), Lay("Hello").Width());

  // What is no tag stays text, and so does everything where markup is off.
  for (const char* text : {"a < b", "<3", "<unknown>", "<color=nocolour>", "<size=-5>", "<size=nan>", "<"}) {
    EXPECT_EQ(TextLayout::WithoutMarkup(text), text);
  }
  // A known closing tag goes even when nothing opened it.
  EXPECT_EQ(TextLayout::WithoutMarkup("<b>a</b> <size=5>b</size></i>"), "a b");
  TextSettings plain;
  plain.markup = false;
  // With markup off, the tags are drawn too: 8 characters, 8 glyphs.
  EXPECT_EQ(TextLayout("<b>a</b>", plain).Runs()[0].glyphs.size(), 8u);
}

TEST(TextLayout, AlignsLines) {
  Client client;
  TextSettings settings;
  settings.width = 200;
  settings.align = TextAlign::Right;
  TextLayout layout("Hello", settings);
  // Width() stays the width of the text, not of the settings, so the difference is the free space
  // to the left.
  EXPECT_FLOAT_EQ(layout.Lines()[0].left, 200 - layout.Width());
  EXPECT_FLOAT_EQ(layout.Runs()[0].glyphs[0].position.x, 200 - layout.Width());
  settings.width = -1;
  settings.align = TextAlign::Center;
  // Without a width, lines are aligned within the widest one. "Hello" therefore begins at 0, and
  // "Hi" is moved by half of what it is shorter.
  layout = TextLayout("Hello\nHi", settings);
  EXPECT_FLOAT_EQ(layout.Lines()[0].left, 0);
  EXPECT_FLOAT_EQ(layout.Lines()[1].left, (layout.Width() - Lay("Hi").Width()) / 2);
}

TEST(TextLayout, KnowsWhereCharactersStand) {
  Client client;
  TextLayout layout = Lay("ab\n<b>я</b>д");
  const float b = Lay("a").Width(), line = layout.Lines()[1].top;
  EXPECT_EQ(layout.PlaceOf(0), (Vector2{0, 0}));
  EXPECT_EQ(layout.PlaceOf(1), (Vector2{b, 0}));
  // Tags count as bytes but take no room: the b tag fills bytes 3 to 5, so the letter at byte 6
  // stands at the line's left edge.
  EXPECT_EQ(layout.PlaceOf(6), (Vector2{0, line}));
  EXPECT_EQ(layout.ByteAt({b + 2, -5}), 1);
  // Right of a line gives its end, before the newline. Below the text, the last line answers, up
  // to byte 14, the length of the text.
  EXPECT_EQ(layout.ByteAt({1000, -5}), 2);
  EXPECT_EQ(layout.ByteAt({1, -1000}), 6);
  EXPECT_EQ(layout.ByteAt({1000, -1000}), 14);
  // Hebrew runs from right to left.
  EXPECT_GT(Lay("שלום").PlaceOf(0).x, Lay("שלום").PlaceOf(2).x);
}

TEST(TextLayout, GuessesWithoutFonts) {
  ClientSettings settings;
  settings.fontFolder = "/nowhere";
  Client client(settings);
  LogRecorder log;
  // Without a font, a Latin character is guessed at 0.6 of the size, here 12 * 19.2 = 230.4, and a
  // Chinese one at the full size.
  EXPECT_NEAR(Lay("Hello, world").Width(), 12 * 32 * 0.6f, 1);
  EXPECT_NEAR(Lay("你好").Width(), 64, 0.01f);
  EXPECT_GT(Lay("Hello").Height(), 30);
  // Several layouts without fonts leave one message, not one each.
  EXPECT_EQ(log.Lines().size(), 1u);
  EXPECT_EQ(log.Count("DejaVuSans.ttf"), 1);
  EXPECT_EQ(Font::Default()->Draw('A', 20).width, 0);
}

TEST(Font, ComesFromContent) {
  Client client;
  TextSettings settings;
  settings.font = Resources::Load<Font>("Fonts/Bold");
  ASSERT_TRUE(settings.font);
  // Wider than the 76.352 of the default font, which shows that the loaded font was really used.
  EXPECT_FLOAT_EQ(TextLayout("Hello", settings).Width(), 81.952f);
  // What it lacks comes from the others.
  EXPECT_FLOAT_EQ(TextLayout("你好", settings).Width(), 64);
  LogRecorder log;
  auto* missing = New<Font>();
  missing->file = "missing.ttf";
  settings.font = missing;
  // A font whose file is missing must still give text a plausible width, with one message in the
  // log.
  EXPECT_GT(TextLayout("Hello", settings).Width(), 50);
  EXPECT_EQ(log.Lines().size(), 1u);
}

TEST(Font, DrawsGlyphs) {
  Client client;
  Font* font = Font::Default();
  const uint32_t glyph = font->Shape(U"H", false, {})[0].number;
  GlyphPicture plain = font->Draw(glyph, 40);
  // 0.729 * 40 is about 29.2, and the margin allows for whole pixels.
  EXPECT_NEAR(plain.height, 0.729f * 40, 1.5f);
  EXPECT_EQ(plain.offset.y, plain.height);  // stands on the baseline
  EXPECT_EQ(plain.coverage.size(), static_cast<size_t>(plain.width * plain.height));
  // The 3 makes the picture higher by twice as much.
  EXPECT_EQ(font->Draw(glyph, 40, {}, 3).height, plain.height + 6);
  EXPECT_GT(font->Draw(glyph, 40, {.italic = true}).width, plain.width + 4);
  EXPECT_GT(font->Draw(glyph, 40, {.bold = true}).width, plain.width);
  // This source file serves as a file that is no font.
  EXPECT_THROW(Font::Read("tests/engine/graphics/TextLayoutTest.cpp"), std::runtime_error);
}

TEST(Label, MeasuresLongTextsInItsRectangle) {
  Client client;
  SceneObject* object = SceneObject::Create<Rectangle>("Label");
  Label* label = object->Add<Label>();
  label->rectangle->SetSize({200, 500});
  label->SetText("The quick brown fox jumps over the lazy dog");
  // The preferred width ignores the rectangle: it is that of the text on a single line, though the
  // rectangle is only 200 wide.
  EXPECT_FLOAT_EQ(label->PreferredWidth(), Lay(label->Text()).Width());
  // The height does follow the rectangle's width: at 200 this text breaks into four lines, at 2000
  // it stays on one.
  EXPECT_FLOAT_EQ(label->PreferredHeight(), 4 * lineHeight);
  label->rectangle->SetWidth(2000);
  EXPECT_FLOAT_EQ(label->PreferredHeight(), lineHeight);
  label->SetAnchor(TextAnchor::Bottom);
  // The rectangle is 500 high, so its lower edge is at -250, and the top of a single line stands
  // one line height above it.
  EXPECT_FLOAT_EQ(label->LayoutOrigin().y, -250 + lineHeight);
}

}  // namespace
}  // namespace engine
