/*
 * Lays out a text for its rectangle and keeps the result until something it depends on changes. A
 * setter that goes through Write forgets the cached layout and preferred width and reports the
 * change. Layout() takes its font size from FittingSize, which relies on PreferredWidth, and makes
 * the text again if size or width differ from the cached ones. Measure and LayoutOrigin build on
 * these results.
 */
#include "engine/ui/canvas/TextGraphic.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

namespace {

// The longest beginning of a line that fits into so much room with three dots behind it.
TextLayout CutOff(const std::string& text, const TextSettings& settings, float room) {
  const auto cutAt = [&](size_t end) { return TextLayout(text.substr(0, end) + "…", settings); };
  std::vector<size_t> ends;
  // Length 0 is in the list but is never tested, so the dots stand alone if no longer beginning
  // fits. The full length is left out.
  for (size_t end = 0; end < text.size(); Text::Next(text, end)) ends.push_back(end);
  // Each is laid out, since in Hebrew or Arabic the beginning stands on the right.
  const auto tooLong = std::partition_point(ends.begin() + 1, ends.end(),
                                            [&](size_t end) { return cutAt(end).Width() <= room; });
  return cutAt(*std::prev(tooLong));
}

}  // namespace

void TextGraphic::SetText(std::string text) { Write(text_, std::move(text)); }
void TextGraphic::SetFont(engine::Font* font) { Write(font_, Ref<engine::Font>(font)); }
void TextGraphic::SetFontSize(float size) { Write(fontSize_, size); }
void TextGraphic::SetLeastFontSize(float size) { Write(leastFontSize_, size); }
void TextGraphic::SetMarkup(bool markup) { Write(markup_, markup); }
void TextGraphic::SetWrapping(bool wrap) { Write(wrap_, wrap); }
void TextGraphic::SetAlign(TextAlign align) { Write(align_, align); }

template <class T>
void TextGraphic::Write(T& field, T value) {
  if (field == value) return;
  field = std::move(value);
  WhenFieldsChanged();
}

void TextGraphic::WhenFieldsChanged() {
  hasLayout_ = false;
  preferredWidth_ = -1;
  LayoutChanged();
}

TextLayout TextGraphic::Make(float width, float size) const {
  // The share of the full font size that is left: 16 of 32 gives 0.5. A font size of 0 must not
  // become a divisor.
  const float scale = fontSize_ > 0 ? size / fontSize_ : 1;
  return TextLayout(text_, {font_, size, align_, markup_, width, scale});
}

float TextGraphic::FittingSize() const {
  if (wrap_ || !rectangle || !(leastFontSize_ > 0) ||
      PreferredWidth() <= std::max(rectangle->Width(), 0.0f)) {
    return fontSize_;
  }
  // Shrinks in proportion and rounds down: size 32 and a preferred width of 150 in a rectangle of
  // 100 give 21. With a least size of 24 the result is 24, and the text is still too wide. The
  // outer minimum keeps a least size above the font size from enlarging the text.
  return std::min(fontSize_,
                  std::max(leastFontSize_, std::floor(fontSize_ * rectangle->Width() / PreferredWidth())));
}

const TextLayout& TextGraphic::Layout() const {
  const float size = FittingSize(), room = rectangle ? std::max(rectangle->Width(), 0.0f) : 0;
  // It can't shrink any more. Markup isn't cut: nobody knows where.
  const bool mayEndEarly = !wrap_ && !markup_ && rectangle && leastFontSize_ > 0 && size <= leastFontSize_;
  // Negative widths stand for lines that never wrap.
  const float width = wrap_ && rectangle ? rectangle->Width() : mayEndEarly ? -1 - room : -1;
  // The width is also the key of the cache. A text that may be cut carries its room in it, so a
  // room of 120 gives -121, and another room makes the layout anew although both widths mean no
  // wrapping.
  if (!hasLayout_ || layoutWidth_ != width || layoutSize_ != size) {
    layout_ = Make(width, size);
    // A text with line breaks of its own is left as it is, since CutOff shortens the string as one
    // line.
    if (mayEndEarly && layout_.Width() > room && layout_.Lines().size() == 1)
      layout_ = CutOff(text_, {font_, size, align_, false, -1}, room);
    layoutSize_ = size;
    layoutWidth_ = width;
    hasLayout_ = true;
  }
  return layout_;
}

Vector2 TextGraphic::LayoutOrigin() const {
  // This comes first because it brings layoutWidth_ up to date, which is read below.
  const TextLayout& layout = Layout();
  Rect area = rectangle ? rectangle->Area() : Rect();
  float left = align_ == TextAlign::Left ? 0 : align_ == TextAlign::Center ? 0.5f : 1;
  float down = anchor_ == TextAnchor::Top ? 0 : anchor_ == TextAnchor::Middle ? 0.5f : 1;
  // A wrapped text counts as wide as the rectangle it was made for, so nothing is left to shift.
  // Otherwise its own width counts: 60 in an area of 100, centred, starts 20 from the left.
  float width = layoutWidth_ >= 0 ? layoutWidth_ : layout.Width();
  return {area.x + (area.width - width) * left, area.Max().y - (area.height - layout.Height()) * down};
}

float TextGraphic::PreferredWidth() const {
  // Measured at the full font size, not the fitting one, because FittingSize itself starts from
  // this width. Below 0 means not known yet.
  if (preferredWidth_ < 0) preferredWidth_ = Make(-1, fontSize_).Width();
  return preferredWidth_;
}

bool TextGraphic::Measure(Axis axis, Extent& extent) {
  // The height comes from Layout(), which reads the rectangle's present width, so the X axis has
  // to be settled before.
  extent.preferred = axis == Axis::X ? PreferredWidth() : PreferredHeight();
  return true;
}

void TextGraphic::Describe(engine::Type& type) {
  type.Field("text", &TextGraphic::text_);
  type.Field("font", &TextGraphic::font_);
  type.Field("fontSize", &TextGraphic::fontSize_);
  type.Field("leastFontSize", &TextGraphic::leastFontSize_);
  type.Field("markup", &TextGraphic::markup_);
  type.Field("wrap", &TextGraphic::wrap_);
  type.Field("align", &TextGraphic::align_);
  type.Field("anchor", &TextGraphic::anchor_);
  type.Method("SetText", &TextGraphic::SetText);
}
ENGINE_TYPE(TextGraphic)

}  // namespace engine
