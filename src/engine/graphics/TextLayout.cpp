/*
 * Turns a text with markup into lines of placed glyphs, and answers where a cursor stands in them.
 * StyledText takes the tags out and keeps the byte and style of each character. TextLayoutBuilder
 * then goes paragraph by paragraph: it cuts pieces, shapes them, breaks lines and writes runs,
 * lines and stops into the TextLayout. Alignment comes last, because it may need the width of the
 * longest line. PlaceOf and ByteAt read just the lines and stops.
 */
#include "engine/graphics/TextLayout.h"

#include <fribidi.h>
#include <linebreak.h>

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/objects/Text.h"

namespace engine {

namespace {

constexpr struct {
  std::string_view name, value;
} colorNames[] = {
    {"aqua", "#00FFFF"},   {"black", "#000000"},     {"blue", "#0000FF"},   {"brown", "#A52A2A"},
    {"cyan", "#00FFFF"},   {"darkblue", "#00008B"},  {"gray", "#808080"},   {"green", "#008000"},
    {"grey", "#808080"},   {"lightblue", "#ADD8E6"}, {"lime", "#00FF00"},   {"magenta", "#FF00FF"},
    {"maroon", "#800000"}, {"navy", "#000080"},      {"olive", "#808000"},  {"orange", "#FFA500"},
    {"purple", "#800080"}, {"red", "#FF0000"},       {"silver", "#C0C0C0"}, {"teal", "#008080"},
    {"white", "#FFFFFF"},  {"yellow", "#FFFF00"}};

std::optional<Color> ParseColor(std::string_view text) {
  for (const auto& color : colorNames) {
    if (Text::EqualsIgnoringCase(color.name, text)) return Text::ParseColor(color.value);
  }
  return Text::ParseColor(text);
}

struct Style {
  float size;
  FontStyle font;
  std::optional<Color> color;

  bool operator==(const Style&) const = default;
};

// A text without its markup, which has become styles.
struct StyledText {
  // With a bold tag of three bytes before the letter a and a closing one of four behind it, this
  // holds just the a, while bytes holds 3 and 8 and styles 1 and 2. A line break is '\n' here,
  // typed or from the tag br.
  std::u32string characters;
  std::vector<int32_t> bytes;   // where each character stands in the text, and where that ends
  std::vector<int32_t> styles;  // of each character, and behind the last one
  std::vector<Style> allStyles;

  StyledText(std::string_view text, float size, bool markup, float markupScale = 1)
      : allStyles{{size, {}, {}}}, markupScale_(markupScale) {
    // A '<' that opens no known tag becomes text, and reading goes on right behind it, so that a
    // real tag further on is still found.
    for (size_t i = 0; i < text.size();) {
      size_t end;
      if (markup && text[i] == '<' && (end = text.find('>', i)) != text.npos &&
          Read(text.substr(i + 1, end - i - 1), i)) {
        i = end + 1;
        continue;
      }
      auto byte = static_cast<int32_t>(i);
      char32_t character = Text::Next(text, i);
      if (character == '\r') continue;
      Add(character == '\t' ? U' ' : character, byte);
    }
    // The extra entry gives bytes and styles a value behind the last character; AddLine reads them
    // there for an empty line and for the last stop. Only its character is taken back.
    Add(0, static_cast<int32_t>(text.size()));
    characters.pop_back();
  }

 private:
  void Add(char32_t character, int32_t byte) {
    characters.push_back(character);
    bytes.push_back(byte);
    styles.push_back(static_cast<int32_t>(allStyles.size() - 1));
  }

  // What stands between < and >. False if it is text.
  bool Read(std::string_view tag, size_t byte) {
    Style style = allStyles.back();
    if (tag == "br") {
      Add('\n', static_cast<int32_t>(byte));
    } else if (tag.starts_with("color=")) {
      std::optional<Color> color = ParseColor(tag.substr(6));
      if (!color) return false;
      colors_.push_back(std::exchange(style.color, color));
    } else if (tag.starts_with("size=")) {
      std::optional<float> size = Text::ParseFloat(tag.substr(5));
      if (!size || !(*size > 0) || *size > 10000) return false;
      sizes_.push_back(std::exchange(style.size, *size * markupScale_));
    } else if (tag == "b" || tag == "i") {
      // A reference into the copy, so the exchange both sets the flag and keeps what it was. Bold
      // inside bold therefore stays bold after the first closing tag.
      bool& flag = tag == "b" ? style.font.bold : style.font.italic;
      (tag == "b" ? bold_ : italic_).push_back(std::exchange(flag, true));
    } else if (tag == "/color") {
      Close(colors_, style.color);
    } else if (tag == "/size") {
      Close(sizes_, style.size);
    } else if (tag == "/b") {
      Close(bold_, style.font.bold);
    } else if (tag == "/i") {
      Close(italic_, style.font.italic);
    } else {
      return false;
    }
    if (style != allStyles.back()) allStyles.push_back(style);
    return true;
  }

  // Gives back the value from before the latest open tag of this kind. As each kind has a stack of
  // its own, tags may overlap, and a closing tag without an opening one vanishes without effect.
  template <class T, class U>
  static void Close(std::vector<T>& opened, U& value) {
    if (opened.empty()) return;
    value = opened.back();
    opened.pop_back();
  }

  float markupScale_;
  // For each tag that is open, what it has changed.
  std::vector<std::optional<Color>> colors_;
  std::vector<float> sizes_;
  std::vector<char> bold_, italic_;
};

bool IsBlank(char32_t character) { return character == ' ' || character == 0x3000; }

}  // namespace

// Does all its work in the constructor. Character positions count from the start of the whole
// text, except in the paragraph view called text, where first has to be added.
class TextLayoutBuilder {
 public:
  TextLayoutBuilder(TextLayout& layout, std::string_view text, const TextSettings& settings)
      : layout_(layout),
        settings_(settings),
        font_(settings.font ? settings.font : Font::Default()),
        text_(text, settings.size, settings.markup, settings.markupScale) {
    // Running up to and including the size gives an empty text its one line, and a text that ends
    // with a line break an empty line behind it: for "a\n" the paragraphs are 0 to 1 and 2 to 2.
    for (size_t first = 0; first <= text_.characters.size();) {
      size_t end = std::min(text_.characters.find('\n', first), text_.characters.size());
      AddParagraph(first, end);
      first = end + 1;
    }
    AlignLines();
  }

 private:
  // Characters of one style, font and direction.
  struct Piece {
    size_t first, end;
    int32_t style;
    Font* font;
    FriBidiLevel level;
    std::vector<Font::Glyph> glyphs;  // as they stand from left to right
  };

  void AddParagraph(size_t first, size_t end) {
    const std::u32string_view text = std::u32string_view(text_.characters).substr(first, end - first);
    MakePieces(text, first);
    BreakIntoLines(text, first, ShapePieces(text, first));
  }

  // Begins a new piece where the number of the style, the font or the level changes. FontAt takes
  // the font of the character before from the last piece, so characters must come in order, and
  // the list is emptied first to keep paragraphs apart.
  void MakePieces(std::u32string_view text, size_t first) {
    const std::vector<FriBidiLevel> levels = Levels(text);
    pieces_.clear();
    for (size_t i = 0; i < text.size(); i++) {
      int32_t style = text_.styles[first + i];
      Font* font = FontAt(text, i);
      if (pieces_.empty() || pieces_.back().style != style || pieces_.back().font != font ||
          pieces_.back().level != levels[i]) {
        pieces_.push_back({first + i, 0, style, font, levels[i], {}});
      }
      pieces_.back().end = first + i + 1;
    }
  }

  // The widths of the characters.
  std::vector<float> ShapePieces(std::u32string_view text, size_t first) {
    // A character that no glyph points to, such as the second one of a ligature, keeps 0; several
    // glyphs of one character add up. Glyph advances are for a font size of 1.
    std::vector<float> advances(text.size());
    for (Piece& piece : pieces_) {
      const Style& style = text_.allStyles[static_cast<size_t>(piece.style)];
      piece.glyphs = piece.font->Shape(text.substr(piece.first - first, piece.end - piece.first),
                                       piece.level % 2, style.font);
      for (Font::Glyph& glyph : piece.glyphs) {
        glyph.index += piece.first;
        advances[glyph.index - first] += glyph.advance * style.size;
      }
    }
    return advances;
  }

  // With characters 10 wide and a width of 35, "ab cd" reaches 40 at the c. The last break was
  // behind the blank, so "ab " becomes a line, and the length starts again with 10 for the c.
  void BreakIntoLines(std::u32string_view text, size_t first, const std::vector<float>& advances) {
    const std::vector<char> breaks = Breaks(text);
    size_t start = 0, breakAt = 0;
    float length = 0;
    for (size_t i = 0; i < text.size(); i++) {
      length += advances[i];
      // Blanks at the end of a line may stand beyond its end.
      if (settings_.width >= 0 && length > settings_.width + 0.01f && !IsBlank(text[i]) && i > start) {
        // Without a break in this line, the word itself is cut before the character that is too
        // much. As i is beyond start, a wrapped line has at least one character, however small the
        // width.
        size_t next = breakAt > start ? breakAt : i;
        AddLine(first + start, first + next);
        start = next;
        length = 0;
        for (size_t j = start; j <= i; j++) length += advances[j];
      }
      if (breaks[i] == LINEBREAK_ALLOWBREAK) breakAt = i + 1;
    }
    AddLine(first + start, first + text.size());
  }

  // For each character, whether a line may end behind it.
  static std::vector<char> Breaks(std::u32string_view text) {
    std::vector<utf32_t> characters(text.begin(), text.end());
    // The library ends the program at the two halves of a flag. As letters they stay together too.
    std::ranges::replace_if(
        characters, [](utf32_t one) { return one >= 0x1F1E6 && one <= 0x1F1FF; }, 'a');
    // In Russian, no line begins with the dash inside a sentence.
    constexpr utf32_t dash = 0x2014, firmBlank = 0xA0;
    for (size_t i = 1; i < characters.size(); i++) {
      if (characters[i] == dash && characters[i - 1] == ' ') characters[i - 1] = firmBlank;
    }
    std::vector<char> breaks(text.size());
    set_linebreaks_utf32(characters.data(), characters.size(), "", breaks.data());
    return breaks;
  }

  Font* FontAt(std::u32string_view text, size_t i) const {
    constexpr char32_t asEmoji = 0xFE0F, joiner = 0x200D;
    Font* before = pieces_.empty() ? nullptr : pieces_.back().font;
    // A mark stays with its letter, and a blank with its word; all parts of an emoji stay together.
    if (before == Font::Emoji()) {
      if (text[i] == asEmoji || text[i] == joiner || text[i] == 0x20E3 || text[i - 1] == joiner)
        return before;
    } else if (before && (fribidi_get_bidi_type(text[i]) == FRIBIDI_TYPE_NSM || IsBlank(text[i])) &&
               before->Has(text[i])) {
      return before;
    }
    // Such a character is looked for from the emoji font on: the heart U+2764 is when U+FE0F
    // follows, and by itself it takes the usual way.
    if (i + 1 < text.size() && text[i + 1] == asEmoji) return Font::Emoji()->FontFor(text[i]);
    return font_->FontFor(text[i]);
  }

  // Which characters run from right to left: those with an odd level.
  static std::vector<FriBidiLevel> Levels(std::u32string_view text) {
    std::vector<FriBidiLevel> levels(text.size());
    // Nothing before Hebrew does.
    if (std::all_of(text.begin(), text.end(), [](char32_t character) { return character < 0x590; })) {
      return levels;
    }
    auto length = static_cast<FriBidiStrIndex>(text.size());
    std::vector<FriBidiCharType> types(text.size());
    fribidi_get_bidi_types(reinterpret_cast<const FriBidiChar*>(text.data()), length, types.data());
    FriBidiParType direction = FRIBIDI_PAR_ON;
    if (!fribidi_get_par_embedding_levels_ex(types.data(), nullptr, length, &direction, levels.data())) {
      levels.assign(text.size(), 0);  // no memory
    }
    return levels;
  }

  void AddLine(size_t first, size_t end) {
    auto number = static_cast<int32_t>(layout_.lines_.size());
    float ascent = 0, descent = 0, leading = 0;
    // An empty line is as high as a character there would be.
    for (size_t i = first; i < std::max(end, first + 1); i++) {
      // Measured by the font of the settings even where another one stands in, so that a borrowed
      // glyph doesn't shift the line.
      float size = text_.allStyles[static_cast<size_t>(text_.styles[i])].size;
      ascent = std::max(ascent, font_->Ascent() * size);
      descent = std::max(descent, font_->Descent() * size);
      leading = std::max(leading, font_->Leading() * size);
    }
    float top = 0;
    if (number > 0) {
      const TextLayout::Line& above = layout_.lines_.back();
      // With a height of 40 and a leading of 5, the second line has its top at -45 and the third
      // at -90.
      top = above.top - above.height - above.leading;
    }

    std::vector<float> places(end - first + 1);  // of the characters
    float x = 0, width = 0;
    for (const Piece* piece : InVisualOrder(first, end)) {
      const Style& style = text_.allStyles[static_cast<size_t>(piece->style)];
      for (const Font::Glyph& glyph : piece->glyphs) {
        if (glyph.index < first || glyph.index >= end) continue;
        float advance = glyph.advance * style.size;
        // The place before a character that runs from right to left is its right edge: at x 20 and
        // 10 wide, that is 30.
        places[glyph.index - first] = piece->level % 2 ? x + advance : x;
        AddGlyph(*piece, style, number, {glyph.number, Vector2{x, top - ascent} + glyph.offset * style.size});
        x += advance;
        if (!IsBlank(text_.characters[glyph.index])) width = x;
      }
    }
    places.back() = x;
    layout_.width_ = std::max(layout_.width_, x);
    layout_.height_ = ascent + descent - top;
    layout_.lines_.push_back({text_.bytes[first], 0, width, top, ascent + descent, leading});
    // The end of a line is a place of its own only where the text or a paragraph ends.
    bool isLast = end == text_.characters.size() || text_.characters[end] == '\n';
    // In a wrapped line, the place behind the last character has the same byte as the start of the
    // next line, and is left to that one. This keeps the bytes of the stops rising, as the binary
    // search in PlaceOf needs.
    for (size_t i = first; i < end + isLast; i++) {
      layout_.stops_.push_back({text_.bytes[i], number, places[i - first]});
    }
  }

  // The pieces that have a part in a line, from left to right.
  std::vector<const Piece*> InVisualOrder(size_t first, size_t end) const {
    // The pieces are turned as wholes, as their glyphs stand from left to right already. For
    // levels 1, 2, 1 the first round turns the middle one by itself and the second all three,
    // which swaps the outer ones.
    std::vector<const Piece*> order;
    FriBidiLevel highest = 0;
    for (const Piece& piece : pieces_) {
      if (piece.end <= first || piece.first >= end) continue;
      order.push_back(&piece);
      highest = std::max(highest, piece.level);
    }
    // The rule of Unicode: from the highest level down, whatever has it or a higher one is turned round.
    for (; highest > 0; highest--) {
      auto isTurned = [&](const Piece* piece) { return piece->level >= highest; };
      for (auto from = order.begin(); from != order.end();) {
        from = std::find_if(from, order.end(), isTurned);
        auto to = std::find_if_not(from, order.end(), isTurned);
        std::reverse(from, to);
        from = to;
      }
    }
    return order;
  }

  // Joins on to the last run if everything about the look is equal, even across pieces: a bold tag
  // that opens and closes at once splits a piece but not a run.
  void AddGlyph(const Piece& piece, const Style& style, int32_t line, TextLayout::Glyph glyph) {
    auto continues = [&](const TextLayout::Run& run) {
      return run.line == line && run.font.Get() == piece.font && run.size == style.size &&
             run.style == style.font && run.hasColor == style.color.has_value() &&
             run.color == style.color.value_or(Color());
    };
    if (layout_.runs_.empty() || !continues(layout_.runs_.back())) {
      layout_.runs_.push_back({piece.font,
                               style.size,
                               style.font,
                               style.color.has_value(),
                               style.color.value_or(Color()),
                               line,
                               {}});
    }
    layout_.runs_.back().glyphs.push_back(glyph);
  }

  void AlignLines() {
    if (settings_.align == TextAlign::Left) return;
    float part = settings_.align == TextAlign::Center ? 0.5f : 1;
    float room = settings_.width >= 0 ? settings_.width : layout_.width_;
    for (TextLayout::Line& line : layout_.lines_) line.left = (room - line.width) * part;
    auto left = [&](int32_t line) { return layout_.lines_[static_cast<size_t>(line)].left; };
    for (TextLayout::Run& run : layout_.runs_) {
      for (TextLayout::Glyph& glyph : run.glyphs) glyph.position.x += left(run.line);
    }
    for (TextLayout::Stop& stop : layout_.stops_) stop.x += left(stop.line);
  }

  TextLayout& layout_;
  const TextSettings& settings_;
  Font* font_;
  StyledText text_;
  std::vector<Piece> pieces_;  // of the paragraph
};

TextLayout::TextLayout(std::string_view text, const TextSettings& settings) {
  TextLayoutBuilder(*this, text, settings);
}

// A byte inside a tag gives the next boundary, and one beyond the text the last, since the search
// ends one short of the end and so finds a stop in any case. Only a layout made without a text has
// none.
Vector2 TextLayout::PlaceOf(int32_t byte) const {
  if (stops_.empty()) return {};
  auto stop = std::lower_bound(stops_.begin(), stops_.end() - 1, byte,
                               [](const Stop& stop, int32_t byte) { return stop.byte < byte; });
  return {stop->x, lines_[static_cast<size_t>(stop->line)].top};
}

// Finds the line first: the gap below a line belongs to it, and points above or below all lines go
// to the first or last. Of two boundaries equally near, the earlier in the text wins.
int32_t TextLayout::ByteAt(const Vector2& point) const {
  int32_t line = 0;
  while (line + 1 < static_cast<int32_t>(lines_.size()) &&
         point.y < lines_[static_cast<size_t>(line) + 1].top) {
    line++;
  }
  const Stop* nearest = nullptr;
  for (const Stop& stop : stops_) {
    if (stop.line != line) continue;
    if (!nearest || std::abs(stop.x - point.x) < std::abs(nearest->x - point.x)) nearest = &stop;
  }
  return nearest ? nearest->byte : 0;
}

std::string TextLayout::WithoutMarkup(std::string_view text) {
  std::string plain;
  for (char32_t character : StyledText(text, 1, true).characters) Text::Append(plain, character);
  return plain;
}

}  // namespace engine
