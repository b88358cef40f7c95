#include "core/toolkit/UTToolBox.h"

#include <cmath>

#include "core/services/ExtensionsBase.h"
#include "engine/content/Fields.h"
#include "engine/files/Crypto.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Clock.h"

namespace Morvik {

using engine::Text;

// For logs

std::string UTToolBox::ListText(const std::vector<std::string>& items) {
  std::string text = Text::Format("List({0}): {{", items.size());
  for (const std::string& item : items) text += " " + item;
  return text + "}";
}

std::string UTToolBox::ToStringF(engine::Object* obj) {
  if (!obj) return "Object is null";
  if (auto* list = As<engine::List>(obj)) return ToStringF(list->values);
  const engine::Type& type = obj->ObjectType();
  if (type.Fields().empty()) return obj->ToString();
  std::string text = type.Name() + "\n{";
  for (const engine::Field& field : type.Fields()) {
    // A reference that is null gets no line; other kinds are written whatever they hold.
    const bool isNone = field.kind->shape == engine::FieldKind::Reference && !field.kind->get(field.In(obj));
    if (!isNone) text += "\n   " + field.name + ": " + engine::Fields::ToText(obj, field);
  }
  return text + "\n}\n";
}

// Colours

std::string UTToolBox::ColorToString(const engine::Color& color) {
  return "<color=" + Text::ToLower(ExtensionMethods::ToHex(color)) + ">";
}

// A single pass that opens the colour at a digit and closes it before the next other character
// outside tags. Commas and points change nothing, so "1,500 gold" keeps 1,500 in one run, and
// "<size=20>" is copied as it is.
std::string UTToolBox::ColorText(std::string_view text, const engine::Color& color) {
  std::string colored;
  bool isOpen = false;
  int32_t depth = 0;  // of tags
  for (char character : text) {
    if (character == '<' || character == '>') {
      depth += character == '<' ? 1 : -1;
    } else if (depth == 0 && character != ',' && character != '.') {
      const bool isDigit = character >= '0' && character <= '9';
      if (isDigit != isOpen) colored += isDigit ? ColorToString(color) : "</color>";
      isOpen = isDigit;
    }
    colored += character;
  }
  return isOpen ? colored + "</color>" : colored;
}

engine::Color UTToolBox::GetColor(const std::array<uint8_t, 4>& color) {
  return {color[0] / 255.0f, color[1] / 255.0f, color[2] / 255.0f, color[3] / 255.0f};
}

std::string UTToolBox::GetMD5Hash(std::string_view input) {
  return engine::Crypto::ToHex(engine::Crypto::Md5(input));
}

// Numbers and times

namespace {

// Digits in groups of three; the sign is none of them.
std::string InGroups(int64_t value, char separator) {
  std::string text = std::to_string(value);
  const size_t first = value < 0;
  // From the right, so that places still to come don't shift: 1234567 gets its separators at 4,
  // then at 1.
  for (size_t end = text.size(); end > first + 3; end -= 3) text.insert(end - 3, 1, separator);
  return text;
}

}  // namespace

std::string UTToolBox::CurrencyFormat(int64_t val, bool _short) {
  if (!_short || (val > -1000 && val < 1000)) return InGroups(val, ' ');
  // Cut, not rounded: 1290 gives 1.2k. The remainder of a negative value is negative, hence the
  // abs: -1234 gives -1.2k.
  const int64_t tenths = std::abs(val / 100 % 10);
  return tenths == 0 ? Text::Format("{0}k", val / 1000) : Text::Format("{0}.{1}k", val / 1000, tenths);
}

std::string UTToolBox::ToDottedString(int32_t value) { return InGroups(value, '.'); }

// Example: the local clock falls from two hours ahead of UTC to one at T. Local T+1800 first finds
// 3600, which leads to T-1800, where 7200 holds, so the result is T-5400.
double UTToolBox::GetUnixEpoch(const engine::DateTime& dateTime) {
  const double local = ExtensionsBase::GetTimestamp(dateTime);
  auto offsetAt = [](double utc) {
    return std::round(ExtensionsBase::GetTimestamp(ExtensionsBase::ToDateTime(utc)) - utc);
  };
  // Twice, since the first guess may lie on the other side of a change to summer time.
  return local - offsetAt(local - offsetAt(local));
}

}  // namespace Morvik
