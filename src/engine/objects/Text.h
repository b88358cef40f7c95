#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Enum.h"

namespace engine {

struct Color;
struct Quaternion;
struct Ray;
struct Rect;
struct Vector2;
struct Vector3;
struct Vector4;

// The usual text form of a value. Types of other modules add their own ToText() beside the type; Text::Format
// then takes them as well. Numbers always have a point and no separators, whatever the system's language.
//
// Real numbers: the shortest text that reads back as the same number (0.1f is "0.1", 5.0 is "5"), with an
// exponent only below 0.00001 and from 1e15 on; else "Infinity", "-Infinity" or "NaN".
std::string ToText(float value);
std::string ToText(double value);
// Whole numbers; bools as "True" or "False", characters as themselves.
std::string ToText(std::integral auto value) {
  if constexpr (std::same_as<decltype(value), bool>) return value ? "True" : "False";
  if constexpr (std::same_as<decltype(value), char>) return std::string(1, value);
  return std::to_string(value);
}
// "(1.0, 2.0, 3.0)": one decimal where the unit is a metre or a pixel, three for quaternions and colours.
std::string ToText(const Vector2& value);
std::string ToText(const Vector3& value);
std::string ToText(const Vector4& value);
std::string ToText(const Rect& value);
std::string ToText(const Ray& value);
std::string ToText(const Quaternion& value);
std::string ToText(const Color& value);

template <class T>
concept HasTextForm = std::convertible_to<const T&, std::string_view> || requires(const T& value) {
  ToText(value);
};

// One value for a pattern: a number, bool, text, or anything that has a ToText().
class TextArgument {
 public:
  template <HasTextForm T>
  TextArgument(const T& value) {
    if constexpr (std::same_as<T, bool> || std::same_as<T, char>) {
      own_ = ToText(value);
    } else if constexpr (std::signed_integral<T>) {
      kind_ = Kind::Signed;
      whole_ = static_cast<uint64_t>(int64_t{value});
      bytes_ = sizeof(T);
    } else if constexpr (std::unsigned_integral<T>) {
      kind_ = Kind::Unsigned;
      whole_ = value;
    } else if constexpr (std::same_as<T, float>) {
      kind_ = Kind::Float;
      real_ = value;
    } else if constexpr (std::same_as<T, double>) {
      kind_ = Kind::Double;
      real_ = value;
    } else if constexpr (std::convertible_to<const T&, const char*>) {
      if (const char* characters = value) text_ = characters;
    } else if constexpr (std::convertible_to<const T&, std::string_view>) {
      text_ = value;
    } else {
      own_ = ToText(value);
    }
  }

 private:
  friend class Text;
  enum class Kind : uint8_t { Text, Signed, Unsigned, Float, Double };

  Kind kind_ = Kind::Text;
  uint8_t bytes_ = 8;
  uint64_t whole_ = 0;
  double real_ = 0;
  // One of the two is empty.
  std::string_view text_;
  std::string own_;

  bool AppendTo(std::string& result, std::string_view format) const;
};

// Texts are UTF-8. Bytes that are no valid UTF-8 count as one replacement character (U+FFFD) each.
class Text {
 public:
  // Fills "{0}", "{1}"... with the arguments; "{{" and "}}" give single braces. After a colon a number may
  // have a format: "{0:f2}" fixed decimals, "{0:d2}" at least so many digits, "{0:x2}" or "{0:X2}"
  // hexadecimal. A bad pattern, or one that names a missing argument, comes back as it is.
  static std::string Format(std::string_view pattern, std::span<const TextArgument> arguments);
  template <HasTextForm... Arguments>
  static std::string Format(std::string_view pattern, const Arguments&... arguments) {
    const std::array<TextArgument, sizeof...(arguments)> list = {TextArgument(arguments)...};
    return Format(pattern, std::span<const TextArgument>(list));
  }
  // As Format(), but tells a bad pattern by giving nothing.
  static std::optional<std::string> TryFormat(std::string_view pattern,
                                              std::span<const TextArgument> arguments);

  static std::string Fixed(double value, int decimals);
  // The digits in groups of three: "1,234,567". Negative numbers stay in one piece.
  static std::string Grouped(int64_t value, std::string_view separator);

  // The whole text must be the number: no blanks, separators or units. Nothing for numbers out of range and
  // for infinities.
  static std::optional<int32_t> ParseInt32(std::string_view text);
  static std::optional<int64_t> ParseInt64(std::string_view text);
  static std::optional<float> ParseFloat(std::string_view text);
  static std::optional<double> ParseDouble(std::string_view text);
  // "#RRGGBB" or "#RRGGBBAA".
  static std::optional<Color> ParseColor(std::string_view text);

  // Reads the character that begins at `position` and moves behind it:
  //   for (size_t i = 0; i < text.size();) Draw(Text::Next(text, i));
  static char32_t Next(std::string_view text, size_t& position);
  static void Append(std::string& text, char32_t character);
  static bool IsValid(std::string_view text);
  // The same text with a replacement character for every broken byte.
  static std::string Repair(std::string_view text);

  // Lengths as players and content know them: in UTF-16 units, of which rare characters and emoji take two.
  static size_t Length(std::string_view text);
  // The first `length` units; a character that doesn't fit whole is left out.
  static std::string Left(std::string_view text, size_t length);

  // For Latin and Cyrillic letters; others stay as they are.
  static std::string ToLower(std::string_view text);
  static std::string ToUpper(std::string_view text);
  static bool EqualsIgnoringCase(std::string_view a, std::string_view b);

  static bool Contains(std::string_view text, std::string_view part) {
    return text.find(part) != std::string_view::npos;
  }
  // Keeps empty parts: "a,,b" has three, the empty text has one.
  static std::vector<std::string> Split(std::string_view text, char separator);
  static std::string Join(std::span<const std::string> parts, std::string_view separator);
  static std::string Replace(std::string_view text, std::string_view part, std::string_view by);
  // Without any of the `characters` at its two ends.
  static std::string Trim(std::string_view text, std::string_view characters = " \t\r\n");
};

}  // namespace engine
