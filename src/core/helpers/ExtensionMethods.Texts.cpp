/*
 * Wraps text in rich-text tags, joins lines and looks up translations. A format string is first
 * parsed into a map by parameter, and the map overload then adds the tags from the inside out.
 * Parts of a format that can't be understood are left out without an error, and a key without a
 * translation comes back as itself.
 */
#include "core/helpers/ExtensionMethods.h"

#include "core/helpers/RichColor.h"
#include "core/services/BehaviourBase.h"
#include "engine/maths/Color.h"
#include "engine/objects/Text.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

using engine::Text;

std::string ExtensionMethods::ToStringColor(RichColor color) { return Text::ToLower(engine::ToText(color)); }

std::string ExtensionMethods::Color(std::string_view need, const engine::Color& color) {
  return Color(need, ToHex(color));
}

std::string ExtensionMethods::Color(std::string_view need, std::string_view color) {
  return Text::Format("<color={0}>{1}</color>", color, need);
}

std::string ExtensionMethods::Size(std::string_view need, float size) {
  return Text::Format("<size={0}>{1}</size>", size, need);
}

std::string ExtensionMethods::FormatString(std::string_view need, std::string_view format) {
  engine::Map<TextParameter, std::string> parameters;
  for (const std::string& item : Text::Split(format, ';')) {
    const size_t colon = item.find(':');
    // This also skips the empty piece that a closing semicolon may leave behind.
    if (colon == item.npos) continue;
    if (const auto* key = engine::EnumOf<TextParameter>().Find(item.substr(0, colon), true)) {
      // Only the first colon divides name from value, so a value may contain more of them.
      parameters.set(static_cast<TextParameter>(key->value), item.substr(colon + 1));
    }
  }
  return FormatString(need, parameters);
}

std::string ExtensionMethods::FormatString(std::string_view need,
                                           const engine::Map<TextParameter, std::string>& format) {
  std::string text(need);
  // The nesting is fixed whatever the order in the format: colour innermost, then size, then the
  // styles around both.
  if (const std::string* color = format.find(TextParameter::Color)) text = Color(text, *color);
  if (const std::string* size = format.find(TextParameter::Size)) {
    // The size is text here and goes into the tag as written, whereas `Size` takes a number.
    text = Text::Format("<size={0}>{1}</size>", *size, text);
  }
  if (const std::string* styles = format.find(TextParameter::Style)) {
    for (const std::string& style : Text::Split(*styles, ',')) {
      text = Text::Format("<{0}>{1}</{0}>", style, text);
    }
  }
  return text;
}

std::string ExtensionMethods::ToHex(const engine::Color& color) {
  // The cast cuts the fraction off: 0.5 gives 127.5, then 127, written 7F. Channels must lie
  // within 0 to 1 to fit two hex digits.
  auto channel = [](float value) { return static_cast<int32_t>(value * 255); };
  return Text::Format("#{0:X2}{1:X2}{2:X2}", channel(color.r), channel(color.g), channel(color.b));
}

std::string ExtensionMethods::Concat(const std::vector<std::string>& value, int32_t startIndex,
                                     int32_t maxCount) {
  const int32_t left = Count(value) - startIndex;
  // With 7 texts and a `startIndex` of 5, `left` is 2, so a larger `maxCount` is cut to 2. A start
  // beyond the end makes the count negative, and the result is empty.
  const int32_t count = maxCount == -1 ? left : std::min(maxCount, left);
  std::string text;
  for (int32_t i = 0; i < count; i++) text += "\n" + value.at(startIndex + i);
  return text;
}

std::string ExtensionMethods::Translate(const std::string& key) {
  ILocalization* localization = Localization();
  // The plain key is tried first, and the first variant only if that fails. Without a localization
  // service the key itself is returned.
  std::string text;
  // Texts with several variants have them as "key.1", "key.2" and so on.
  if (localization && (localization->TryLocalize(key, text) || localization->TryLocalize(key + ".1", text))) {
    return text;
  }
  return key;
}

ILocalization* ExtensionMethods::Localization() { return BehaviourBase::Localizator(); }

}  // namespace Morvik
