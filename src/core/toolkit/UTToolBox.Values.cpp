/*
 * Serves enumerations, random draws and rounding. The enumeration lists build on each other, from
 * values to names to generic Values, so their order and the empty result for a null type come from
 * the template EnumToObjectList. Integer and float draws share one generator kept per client.
 */
#include "core/toolkit/UTToolBox.h"

#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace Morvik {

using engine::EnumTable;

// Enumerations and lists

int32_t UTToolBox::EnumMath(const EnumTable& type, int32_t enumValue, int32_t shiftValue) {
  // Adding the count brings negative remainders back into range: with 5 entries, place 0 shifted
  // by -1 gives -1, then 4. `enumValue` itself counts as a place, and 64 bits keep the sum from
  // overflowing.
  const int32_t count = EnumSize(type);
  return static_cast<int32_t>(((int64_t{enumValue} + shiftValue) % count + count) % count);
}

std::vector<std::string> UTToolBox::EnumToStringList(const EnumTable* enumType) {
  std::vector<std::string> names;
  for (int64_t value : EnumToObjectList<int64_t>(enumType)) names.push_back(enumType->ToText(value));
  return names;
}

void UTToolBox::EnumToObjectList(std::vector<Value>& list, const EnumTable* enumType) {
  const std::vector<std::string> names = EnumToStringList(enumType);
  list.assign(names.begin(), names.end());
}

int32_t UTToolBox::GetMax(const std::vector<int32_t>& list) {
  return list.empty() ? INT32_MIN : std::ranges::max(list);
}

std::vector<bool> UTToolBox::StringToListOfBool(std::string_view source) {
  std::vector<bool> list;
  for (size_t i = 0; i < source.size();) list.push_back(engine::Text::Next(source, i) == U'1');
  return list;
}

// Random numbers

namespace {

// Seeded when it is created; a seed in the settings makes the draws repeatable, otherwise the
// current millisecond is used.
struct ToolkitRandom {
  engine::Random random{
      engine::Client::Current().settings.seed.value_or(engine::Client::Current().clock.Local().millisecond)};
};

}  // namespace

engine::Random& UTToolBox::InitRandom() { return engine::Client::Current().Of<ToolkitRandom>().random; }

int32_t UTToolBox::GetRandom(int32_t val, bool bothSignes) {
  if (val < 0) throw std::out_of_range("A random number below " + std::to_string(val));
  const int32_t drawn = InitRandom().Int(0, val);
  // The sign takes a second draw, so the flag also changes which numbers follow.
  return bothSignes ? GetNegative_50x50(drawn) : drawn;
}

float UTToolBox::GetRandomF(float val, bool bothSignes) {
  const float drawn = static_cast<float>(InitRandom().Fraction()) * val;
  return bothSignes ? GetNegative_50x50(drawn) : drawn;
}

int32_t UTToolBox::DrawPlace(int32_t count, int32_t minIndex, int32_t maxIndex) {
  // With 5 items, 2 to INT32_MAX becomes 2 to 5 and draws 2, 3 or 4.
  const int32_t from = std::max(minIndex, 0), to = std::min(maxIndex, count);
  return from < to ? GetRandom(from, to) : -1;
}

// Numbers

int32_t UTToolBox::Value10Degree(double value) {
  int32_t degree = 0;
  // 1000 gives 2, as it stops at exactly 10, while 1001 gives 3. Infinity would never shrink,
  // hence isfinite.
  for (; value > 10 && std::isfinite(value); value /= 10) degree++;
  return degree;
}

engine::Vector3 UTToolBox::Round(const engine::Vector3& v) {
  return {engine::Maths::Round(v.x), engine::Maths::Round(v.y), engine::Maths::Round(v.z)};
}

engine::Vector3 UTToolBox::Clamp(const engine::Vector3& v) {
  return {std::trunc(v.x), std::trunc(v.y), std::trunc(v.z)};
}

}  // namespace Morvik
