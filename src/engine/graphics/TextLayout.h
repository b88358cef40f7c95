#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Font.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Ref.h"

namespace engine {

ENGINE_ENUM(TextAlign, int32_t, Left, Center, Right)

struct TextSettings {
  engine::Font* font = nullptr;  // none: the default one
  float size = 32;               // of the font
  TextAlign align = TextAlign::Left;
  bool markup = true;
  // Lines are no longer than this, unless it is negative.
  float width = -1;
  float markupScale = 1;  // of the sizes in the markup, for a text that has shrunk
};

// A text as it is drawn: lines, and in them glyphs with a place each. Places are counted from the upper left
// corner of the text, x to the right and y up, so that they grow negative downward.
//
// Markup: <color=red>, <color=#RRGGBB>, <color=#RRGGBBAA>, <size=40>, <b> and <i>, each up to its </color>
// and so on, and <br>. Whatever else stands between such brackets is text.
class TextLayout {
 public:
  struct Glyph {
    uint32_t number;   // in the font of its run
    Vector2 position;  // of its origin
  };

  // Glyphs of one line that look alike.
  struct Run {
    Ref<engine::Font> font;
    float size;
    FontStyle style;
    bool hasColor;  // otherwise it has that of the label
    engine::Color color;
    int32_t line;
    std::vector<Glyph> glyphs;
  };

  struct Line {
    int32_t first;  // the byte of the text, with its markup, at which the line begins
    float left;     // where it begins, and how long it is without blanks at its end
    float width;
    float top;  // 0 for the first line
    float height;
    float leading;  // from its lower end to the next line
  };

  TextLayout() = default;
  TextLayout(std::string_view text, const TextSettings& settings);

  const std::vector<Run>& Runs() const { return runs_; }
  // At least one, also for an empty text.
  const std::vector<Line>& Lines() const { return lines_; }
  // As long as the longest line, blanks at its end included.
  float Width() const { return width_; }
  float Height() const { return height_; }

  // The upper end of the line just before a character, by its byte in the text: there a cursor stands.
  Vector2 PlaceOf(int32_t byte) const;
  // The character boundary that is nearest to a point.
  int32_t ByteAt(const Vector2& point) const;

  static std::string WithoutMarkup(std::string_view text);

 private:
  friend class TextLayoutBuilder;

  struct Stop {
    int32_t byte;
    int32_t line;
    float x;
  };

  std::vector<Run> runs_;
  std::vector<Line> lines_;
  std::vector<Stop> stops_;  // all character boundaries, in the order of the text
  float width_ = 0;
  float height_ = 0;
};

}  // namespace engine
