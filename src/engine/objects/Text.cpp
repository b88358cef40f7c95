/*
 * Writes numbers and engine values as text, reads them back, fills patterns and works on UTF-8
 * strings. Format() goes through TryFormat(), which cuts the pattern into plain pieces and fields;
 * each field's argument writes itself with AppendTo(), by way of ToText(), Fixed() or
 * AppendDigits(). What looks at single characters decodes them with Next(), and new characters are
 * written with Append(). Next() moves at least one byte even over broken input, so the loops built
 * on it come to an end. Nothing is shared between calls.
 */
#include "engine/objects/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <system_error>

#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Ray.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/maths/Vector4.h"

namespace engine {

namespace {

constexpr char32_t replacement = 0xFFFD;

// The type matters: as a float 0.1f needs one digit, but widened to double it would come out as
// 0.10000000149011612.
template <class Real>
std::string Shortest(Real value) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  // Negative zero compares equal too and so loses its sign here.
  if (value == 0) return "0";

  // "1.2345e+06" gives the digits 12345 and the exponent 6.
  char buffer[40];
  // Without a precision, to_chars gives the fewest digits that read back as the same number. The
  // sign is left out so that the first digit is surely at index 0 and the point, if there is one,
  // at index 1.
  char* end =
      std::to_chars(buffer, buffer + sizeof buffer, std::abs(value), std::chars_format::scientific).ptr;
  char* mark = std::find(buffer, end, 'e');
  std::string digits(1, buffer[0]);
  // A single digit has no point: in "5e+00" the mark is at index 1 and there is nothing more to
  // take.
  if (mark > buffer + 2) digits.append(buffer + 2, mark);
  int exponent = 0;
  // from_chars understands a minus but not a plus, so the plus is stepped over.
  std::from_chars(mark[1] == '+' ? mark + 2 : mark + 1, end, exponent);

  std::string result = value < 0 ? "-" : "";
  const int count = static_cast<int>(digits.size());
  // 0.00001 has the exponent -5 and is still written out; 1e15 is the first large number that
  // isn't.
  if (exponent < -5 || exponent >= 15) {
    result += digits[0];
    if (count > 1) result.append(".").append(digits, 1);
    return result.append("e").append(std::to_string(exponent));
  }
  // 12345 with the exponent -3 gets two zeros behind the point: "0.0012345".
  if (exponent < 0) return result.append("0.").append(-exponent - 1, '0').append(digits);
  // 12345 with the exponent 6 needs seven places, so two zeros follow: "1234500". With the
  // exponent 2 the next line puts the point after three digits: "123.45".
  if (count <= exponent + 1) return result.append(digits).append(exponent + 1 - count, '0');
  return result.append(digits, 0, exponent + 1).append(".").append(digits, exponent + 1);
}

// The result is empty only before the first value, which is how the opening bracket is told from a
// comma.
std::string Tuple(std::initializer_list<float> values, int decimals) {
  std::string result;
  for (const float value : values)
    result.append(result.empty() ? "(" : ", ").append(Text::Fixed(value, decimals));
  return result.append(")");
}

template <class Number>
std::optional<Number> Parse(std::string_view text) {
  // from_chars takes no plus, so one is removed, but not before a minus: "+-5" would otherwise
  // pass as -5.
  if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
  Number result{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), result);
  // Stopping early is a failure as well, so "12px" gives nothing rather than 12.
  if (error != std::errc() || end != text.data() + text.size()) return {};
  // For real numbers from_chars also reads words such as "inf" and "nan".
  if constexpr (std::floating_point<Number>) {
    if (!std::isfinite(result)) return {};
  }
  return result;
}

// Capital letters from `first` to `last` whose small letter stands `distance` further on. With a distance of
// 1 capital and small letters take turns, and the range holds both.
struct Letters {
  char32_t first;
  char32_t last;
  int distance;
};

// Where capital and small letters take turns, a row must begin with a capital, because Lower() and
// Upper() tell them apart by counting from `first`. That is why neighbouring ranges are split
// where the capitals change between even and odd numbers. The signs 0x00D7 and 0x00F7 lie between
// the accented letters and are left out.
constexpr Letters alphabets[] = {
    {'A', 'Z', 32},
    // Latin with accents.
    {0x00C0, 0x00D6, 32},
    {0x00D8, 0x00DE, 32},
    {0x0100, 0x012F, 1},
    {0x0132, 0x0137, 1},
    {0x0139, 0x0148, 1},
    {0x014A, 0x0177, 1},
    {0x0178, 0x0178, 0x00FF - 0x0178},
    {0x0179, 0x017E, 1},
    {0x01A0, 0x01A1, 1},
    {0x01AF, 0x01B0, 1},
    {0x01CD, 0x01DC, 1},
    {0x0218, 0x021B, 1},
    {0x1E00, 0x1E95, 1},
    {0x1EA0, 0x1EFF, 1},
    // Cyrillic.
    {0x0400, 0x040F, 80},
    {0x0410, 0x042F, 32},
    {0x0460, 0x0481, 1},
    {0x048A, 0x04BF, 1},
    {0x04C0, 0x04C0, 15},
    {0x04C1, 0x04CE, 1},
    {0x04D0, 0x052F, 1},
};

char32_t Lower(char32_t c) {
  // This capital is in no row; its small letter is the plain i, one byte instead of two.
  if (c == 0x0130) return 'i';
  for (const auto& [first, last, distance] : alphabets) {
    if (c < first || c > last) continue;
    // In a row of turns an even step from `first` is a capital: 0x0100 becomes 0x0101, while
    // 0x0101 stays. A negative distance works through unsigned wrapping, as from 0x0178 down to
    // 0x00FF.
    return distance != 1 || (c - first) % 2 == 0 ? c + distance : c;
  }
  return c;
}

char32_t Upper(char32_t c) {
  if (c == 0x0131) return 'I';
  for (const auto& [first, last, distance] : alphabets) {
    // Goes back by the distance and asks whether a capital stands there. For a small number this
    // wraps round to a huge one, which lies beyond each row's end.
    const char32_t capital = c - distance;
    if (capital < first || capital > last) continue;
    // An odd step means that `c` was itself a capital of this row, so it isn't changed here.
    if (distance != 1 || (capital - first) % 2 == 0) return capital;
  }
  return c;
}

template <class Change>
std::string ChangeLetters(std::string_view text, Change change) {
  std::string result;
  result.reserve(text.size());
  for (size_t i = 0; i < text.size();) {
    const size_t begin = i;
    const char32_t letter = Text::Next(text, i);
    const char32_t changed = change(letter);
    // Unchanged letters are copied as bytes instead of being encoded again. A broken byte, which
    // Next() reports as a replacement character, therefore stays what it was.
    if (changed == letter) {
      result.append(text, begin, i - begin);
    } else {
      Text::Append(result, changed);
    }
  }
  return result;
}

// At least `least` of them: hexadecimal for x and X, else decimal.
void AppendDigits(std::string& result, uint64_t value, char letter, int32_t least) {
  const bool isHex = letter == 'x' || letter == 'X';
  // The largest 64-bit number has 20 decimal digits, and fewer in hexadecimal.
  char buffer[20];
  const char* end = std::to_chars(buffer, buffer + sizeof buffer, value, isHex ? 16 : 10).ptr;
  const int length = static_cast<int>(end - buffer);
  // Only fills up and never cuts: 7 with at least 3 digits gives "007", 12345 stays whole.
  result.append(std::max(0, least - length), '0');
  if (letter == 'X') {
    std::transform(buffer, buffer + length, buffer,
                   [](char c) { return c >= 'a' ? static_cast<char>(c - 32) : c; });
  }
  result.append(buffer, length);
}

}  // namespace

std::string ToText(float value) { return Shortest(value); }
std::string ToText(double value) { return Shortest(value); }
std::string ToText(const Vector2& v) { return Tuple({v.x, v.y}, 1); }
std::string ToText(const Vector3& v) { return Tuple({v.x, v.y, v.z}, 1); }
std::string ToText(const Vector4& v) { return Tuple({v.x, v.y, v.z, v.w}, 1); }
std::string ToText(const Rect& rect) { return Tuple({rect.x, rect.y, rect.width, rect.height}, 1); }
std::string ToText(const Ray& ray) { return ToText(ray.origin) + " to " + ToText(ray.direction); }
std::string ToText(const Quaternion& q) { return Tuple({q.x, q.y, q.z, q.w}, 3); }
std::string ToText(const Color& color) { return Tuple({color.r, color.g, color.b, color.a}, 3); }

// Gives false for a format that doesn't suit the value, and then has added nothing to the result.
bool TextArgument::AppendTo(std::string& result, std::string_view format) const {
  // Text takes no notice of a format instead of refusing it.
  if (kind_ == Kind::Text) {
    result.append(text_).append(own_);
    return true;
  }
  const bool isReal = kind_ == Kind::Float || kind_ == Kind::Double;
  const bool isNegative = kind_ == Kind::Signed && static_cast<int64_t>(whole_) < 0;
  if (format.empty()) {
    if (kind_ == Kind::Float) {
      // The float was kept as a double; it must be narrowed again to get its own shortest digits.
      result += ToText(static_cast<float>(real_));
    } else if (kind_ == Kind::Double) {
      result += ToText(real_);
    } else {
      result += isNegative ? std::to_string(static_cast<int64_t>(whole_)) : std::to_string(whole_);
    }
    return true;
  }

  std::optional<int32_t> count;
  if (format.size() > 1) {
    // One letter and at most two digits, so the count lies between 0 and 99.
    if (format.size() > 3 ||
        !std::all_of(format.begin() + 1, format.end(), [](char c) { return c >= '0' && c <= '9'; }))
      return false;
    count = Text::ParseInt32(format.substr(1));
  }
  const char letter = format[0];
  if (letter == 'f' || letter == 'F') {
    const double value = isReal       ? real_
                         : isNegative ? static_cast<double>(static_cast<int64_t>(whole_))
                                      : static_cast<double>(whole_);
    result += Text::Fixed(value, count.value_or(2));
    return true;
  }
  const bool isHex = letter == 'x' || letter == 'X';
  if (isReal || (!isHex && letter != 'd' && letter != 'D')) return false;

  // A negative number in hexadecimal shows its bytes; the sign bits above its own width don't belong to it.
  uint64_t value = whole_;
  // An int8_t of -1 is held as 64 set bits; with one byte the mask is 0xFF and the text "ff".
  // Eight bytes need no mask, and shifting by 64 would be undefined.
  if (isHex && bytes_ < 8) value &= (uint64_t{1} << (8 * bytes_)) - 1;
  if (!isHex && isNegative) {
    result += '-';
    // Negating as unsigned also works for the lowest int64_t, whose positive counterpart doesn't
    // fit the signed type. The minus doesn't count as a digit: -5 with "d3" is "-005".
    value = 0 - value;
  }
  AppendDigits(result, value, letter, count.value_or(0));
  return true;
}

std::string Text::Format(std::string_view pattern, std::span<const TextArgument> arguments) {
  std::optional<std::string> result = TryFormat(pattern, arguments);
  return result ? *std::move(result) : std::string(pattern);
}

std::optional<std::string> Text::TryFormat(std::string_view pattern,
                                           std::span<const TextArgument> arguments) {
  std::string result;
  result.reserve(pattern.size() + 16 * arguments.size());
  size_t i = 0;
  while (true) {
    const size_t brace = pattern.find_first_of("{}", i);
    // Without another brace the length is far too large, and append() stops at the end of the
    // pattern.
    result.append(pattern, i, brace - i);
    if (brace == std::string_view::npos) return result;
    i = brace + 1;
    // Doubled braces are looked for before fields, so "{{0}}" gives "{0}" and uses no argument.
    if (i < pattern.size() && pattern[i] == pattern[brace]) {
      result += pattern[i++];
      continue;
    }
    const size_t end = pattern.find('}', i);
    // A single closing brace, or an opening one that is never closed, spoils the whole pattern.
    if (pattern[brace] == '}' || end == std::string_view::npos) return {};
    const std::string_view field = pattern.substr(i, end - i);
    // Without a colon the whole field is the index and the format is empty. "{0:f2}" has its colon
    // at 1, which gives the index 0 and the format "f2".
    const size_t colon = std::min(field.find(':'), field.size());
    size_t index = 0;
    const auto [rest, error] = std::from_chars(field.data(), field.data() + colon, index);
    // Refuses an empty index, blanks and signs, as well as numbers without an argument.
    if (error != std::errc() || rest != field.data() + colon || index >= arguments.size()) return {};
    const std::string_view format = field.substr(std::min(colon + 1, field.size()));
    if (!arguments[index].AppendTo(result, format)) return {};
    i = end + 1;
  }
}

std::string Text::Fixed(double value, int decimals) {
  if (!std::isfinite(value)) return ToText(value);
  // The largest number has 309 digits before the point.
  char buffer[512];
  // With 99 decimals the longest text is a sign, 309 digits, a point and the decimals: 410
  // characters, which fit the buffer. A negative count becomes 0.
  decimals = std::clamp(decimals, 0, 99);
  char* end = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed, decimals).ptr;
  // -0.004 with two decimals arrives here as "-0.00" and leaves as "0.00".
  const std::string result(buffer, end);
  // What rounds to zero has no sign.
  return result.find_first_not_of("-0.") == std::string::npos ? Trim(result, "-") : result;
}

std::string Text::Grouped(int64_t value, std::string_view separator) {
  std::string result = std::to_string(value);
  if (value < 0) return result;
  // Works from the right so that the places still to come don't shift: 1234567 gets separators at
  // 4 and then at 1. Stopping at 3 keeps 123456 from starting with one.
  for (size_t place = result.size(); place > 3;) result.insert(place -= 3, separator);
  return result;
}

std::optional<int32_t> Text::ParseInt32(std::string_view text) { return Parse<int32_t>(text); }
std::optional<int64_t> Text::ParseInt64(std::string_view text) { return Parse<int64_t>(text); }
std::optional<float> Text::ParseFloat(std::string_view text) { return Parse<float>(text); }
std::optional<double> Text::ParseDouble(std::string_view text) { return Parse<double>(text); }

std::optional<Color> Text::ParseColor(std::string_view text) {
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return {};
  // Alpha stays 1 when the text has only six digits.
  float channels[] = {0, 0, 0, 1};
  for (size_t i = 1; i < text.size(); i++) {
    const char digit = text[i];
    int value = 0;
    if (std::from_chars(&digit, &digit + 1, value, 16).ec != std::errc()) return {};
    float& channel = channels[(i - 1) / 2];
    // The first digit of a pair is the high half, the second completes the byte and scales it to
    // 0..1: "80" gives 128, then 128 / 255, about 0.502.
    channel = i % 2 ? static_cast<float>(value * 16) : (channel + static_cast<float>(value)) / 255;
  }
  return Color{channels[0], channels[1], channels[2], channels[3]};
}

char32_t Text::Next(std::string_view text, size_t& position) {
  // Beyond the end this reads 0, which can't continue a character, so one that is cut off counts
  // as broken.
  const auto byte = [&](size_t i) { return i < text.size() ? static_cast<uint8_t>(text[i]) : 0; };
  const uint8_t first = byte(position);
  // Moves one byte for now; the early returns leave it at that, and the bytes after a broken one
  // are read afresh.
  const size_t begin = position++;
  if (first < 0x80) return first;
  const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
  // 0x80 to 0xBF only continue a character, 0xC0 and 0xC1 could only begin needlessly long forms,
  // and bytes above 0xF4 lead past 0x10FFFF.
  if (first < 0xC2 || first > 0xF4) return replacement;
  // Keeps the payload of the first byte: five, four or three bits. E2 82 AC goes from 0x2 over
  // 0x82 to 0x20AC.
  char32_t result = first & (0x3F >> more);
  for (int i = 1; i <= more; ++i) {
    if ((byte(begin + i) & 0xC0) != 0x80) return replacement;
    result = result << 6 | (byte(begin + i) & 0x3F);
  }
  // Needlessly long forms, halves of UTF-16 pairs and numbers beyond the last character.
  constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
  if (result < smallest[more] || (result >= 0xD800 && result < 0xE000) || result > 0x10FFFF)
    return replacement;
  position = begin + more + 1;
  return result;
}

void Text::Append(std::string& text, char32_t character) {
  // Numbers that UTF-8 can't hold are replaced, so what is added is valid in itself.
  if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = replacement;
  if (character < 0x80) {
    text += static_cast<char>(character);
    return;
  }
  const int more = character >= 0x10000 ? 3 : character >= 0x800 ? 2 : 1;
  constexpr uint8_t marks[] = {0, 0xC0, 0xE0, 0xF0};
  // The first byte carries the length mark and the topmost bits, the loop adds six bits a byte:
  // 0x20AC becomes E2, 82, AC.
  text += static_cast<char>(marks[more] | character >> (6 * more));
  for (int i = more - 1; i >= 0; --i) text += static_cast<char>(0x80 | (character >> (6 * i) & 0x3F));
}

// Next() shows a broken byte by a replacement character together with a move of just one byte. The
// empty text is valid.
bool Text::IsValid(std::string_view text) {
  for (size_t i = 0; i < text.size();) {
    const size_t begin = i;
    // A replacement character that stands in the text itself takes three bytes.
    if (Next(text, i) == replacement && i - begin == 1) return false;
  }
  return true;
}

std::string Text::Repair(std::string_view text) {
  std::string result;
  result.reserve(text.size());
  // Each broken byte grows to three, so the result can become longer than the text.
  for (size_t i = 0; i < text.size();) Append(result, Next(text, i));
  return result;
}

size_t Text::Length(std::string_view text) {
  size_t length = 0;
  for (size_t i = 0; i < text.size();) length += Next(text, i) >= 0x10000 ? 2 : 1;
  return length;
}

std::string Text::Left(std::string_view text, size_t length) {
  size_t i = 0;
  while (i < text.size()) {
    size_t next = i;
    // `next` runs ahead while `i` stays before the character, so one that doesn't fit isn't cut.
    // With a length of 2, an "a" followed by an emoji gives just "a".
    const size_t units = Next(text, next) >= 0x10000 ? 2 : 1;
    if (units > length) break;
    length -= units;
    i = next;
  }
  return std::string(text.substr(0, i));
}

std::string Text::ToLower(std::string_view text) { return ChangeLetters(text, Lower); }
std::string Text::ToUpper(std::string_view text) { return ChangeLetters(text, Upper); }

bool Text::EqualsIgnoringCase(std::string_view a, std::string_view b) {
  size_t i = 0;
  size_t k = 0;
  while (i < a.size() && k < b.size()) {
    // Compares decoded letters, so the two may differ in bytes. Broken bytes all read as the
    // replacement character and so equal each other.
    if (Lower(Next(a, i)) != Lower(Next(b, k))) return false;
  }
  return i == a.size() && k == b.size();
}

std::vector<std::string> Text::Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  // Going on at begin == size gives the empty part behind a last separator, and the one part of an
  // empty text.
  for (size_t begin = 0; begin <= text.size();) {
    const size_t end = std::min(text.find(separator, begin), text.size());
    parts.emplace_back(text.substr(begin, end - begin));
    begin = end + 1;
  }
  return parts;
}

std::string Text::Join(std::span<const std::string> parts, std::string_view separator) {
  std::string result;
  // Undoes Split() when given the same separator.
  for (size_t i = 0; i < parts.size(); ++i) result.append(i == 0 ? "" : separator).append(parts[i]);
  return result;
}

std::string Text::Replace(std::string_view text, std::string_view part, std::string_view by) {
  // An empty part would be found at the same place for ever.
  if (part.empty()) return std::string(text);
  std::string result;
  size_t begin = 0;
  // The search goes on behind the match in the old text, so what was put in isn't searched: "a" by
  // "aa" comes to an end.
  for (size_t found; (found = text.find(part, begin)) != std::string_view::npos;
       begin = found + part.size()) {
    result.append(text, begin, found - begin).append(by);
  }
  return result.append(text, begin);
}

std::string Text::Trim(std::string_view text, std::string_view characters) {
  const size_t begin = text.find_first_not_of(characters);
  // Past this line some character stays, so the search from the back surely finds one.
  if (begin == std::string_view::npos) return {};
  return std::string(text.substr(begin, text.find_last_not_of(characters) - begin + 1));
}

}  // namespace engine
